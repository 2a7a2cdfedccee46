/*
 * Shows a hero's picture fitted to its place and lets it speak when tapped. Show changes the
 * picture only for another hero or costume, forgets the last line and calls OnResize, since the
 * new picture may have another size. A tap picks a line, then gives voice, face and bubble the
 * same moment to begin.
 */
#include "menus/shared/heroes/portrait/HeroPortrait.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Private.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/base/Random.h"
#include "engine/motion/PortraitPart.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Graphic.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "menus/shared/heroes/portrait/HeroSpeech.h"
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"
#include "state/hero/HeroData.h"
#include "util/HeroSpine.h"
#include "util/hero/HeroVoice.h"

COMPONENT(HeroPortrait, Component)
FIELDS(heroSpineBase, heroSpeech) HANDLERS(OnClickHeroSpine) NEEDS(heroSpineBase);

void HeroPortrait::Show(const Ptr<HeroData>& hero) {
    int heroID = hero ? hero->HeroID : 0, costume = hero ? hero->HeroCostume : 0;
    if (heroID == m_heroID && costume == m_costume) return;
    m_heroID = heroID;
    m_costume = costume;
    m_lastLine = -1;
    if (heroSpeech) heroSpeech->Stop_StoryText();
    UtilFunction::FindHeroSpine(heroSpineBase, hero);
    OnResize();
}

void HeroPortrait::OnResize() {
    // The greatest width and height among the pictures that are enabled; they may come from
    // different ones.
    glm::vec2 size{0};
    for (auto& picture : heroSpineBase->FindAllIn<Graphic>())
        if (picture->IsEnabled()) size = glm::max(size, picture->NativeSize());
    // A picture 1200 high in a place of 600 gets scale 0.5. Without any picture the scale is 1,
    // which avoids dividing by zero.
    float scale = size.y > 0 ? heroSpineBase->Parent()->Size().y / size.y : 1;
    heroSpineBase->SetScale({scale, scale, 1});
    // Many stand at the side of their picture: the head comes most of the way to the middle.
    constexpr float TOWARDS_MIDDLE = 0.7f;
    Ref<Object> head = heroSpineBase->Find("Head");
    // A head at 0.3 of the width is -0.2 aside: with a width of 1000 and scale 0.5 the picture
    // moves 70 to the right.
    float aside = head ? head->Get<PortraitPart>()->center.x - 0.5f : 0;
    heroSpineBase->SetPosition({-aside * size.x * scale * TOWARDS_MIDDLE, 0, 0});
}

Ref<ZP_Spine_Emotion_new> HeroPortrait::Face() const {
    return heroSpineBase->FindIn<ZP_Spine_Emotion_new>();
}

void HeroPortrait::OnClickHeroSpine() {
    constexpr int NOTHING_TO_SAY = 80000;
    constexpr float LEAST_SECONDS = 4, AFTER_VOICE = 0.5f;
    if (!heroSpeech || m_heroID == 0) return;
    AudioController::StopLastVoice();
    auto row = FindRowOf<DataMain_Private>(m_heroID);
    int lines = row ? static_cast<int>(row->listSpeech.size()) : 0;
    if (lines == 0)
        return heroSpeech->Update_StoryText(ResManagerMessage::GetMsg(NOTHING_TO_SAY), LEAST_SECONDS);

    // The step of at least 1 and less than the number of lines keeps a line from coming twice
    // running: of 3 lines, 2 and a step of 1 give 0. A single line always gives 0.
    m_lastLine = m_lastLine < 0 ? Random::Range(0, lines) : (m_lastLine + Random::Range(1, lines)) % lines;
    // There are three faces, so the third line and those after it share the last kind.
    int kind = std::min(m_lastLine, 2);
    std::string voice =
        UtilFunction::GetHeroVoiceAudioID(m_heroID, m_costume, DataVoice_HeroVoice::lobby01 + kind);
    Ptr<Sound> sound = voice.empty() ? nullptr : UtilFunction::PlayHeroVoice(voice);
    float seconds = std::max(LEAST_SECONDS, sound ? sound->Length() + AFTER_VOICE : 0);
    auto& columns = row->excelData;
    const std::string faces[] = {columns.speech0_face, columns.speech1_face, columns.speech2_face};
    if (auto face = Face()) face->React(faces[kind], seconds);
    heroSpeech->Update_StoryText(row->listSpeech[m_lastLine], seconds);
}
