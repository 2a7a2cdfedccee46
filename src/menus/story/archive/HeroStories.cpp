/*
 * Two popups tell a hero's story and lead on to the longer one from its past through StoryArchive.
 * The first draws the hero in heroShowData, merges its story and sayings into one message, and
 * plays a voice line on each draw and each tap. The second gets the id of a hero kind, and OnSet
 * keeps its History for the button. Both show that button only if the story exists.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Private.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/effects/GradientEffect.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/heroes/detail/HeroPopup.h"
#include "menus/story/archive/StoryArchive.h"
#include "util/hero/HeroVoice.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// Who a hero is and what it says, and the way to the story of its past.
class ZiVuriPopup_HeroBook_Story : public HeroPopup {
public:
    void OnDisable() override;

protected:
    void DrawHero() override;
    void OnClickHeroSpine();
    void OnButtonHistory();

    Ref<Label> uiStoryDesc;
    Ref<GradientEffect> uiBGGradient;
    Ref<Object> m_StoryButton;
};

COMPONENT(ZiVuriPopup_HeroBook_Story, HeroPopup)
FIELDS(uiStoryDesc, uiBGGradient, m_StoryButton)
HANDLERS(OnClickHeroSpine, OnButtonHistory) NEEDS(uiBGGradient);

static Color GroundOfElement(int element) {
    constexpr glm::vec3 BYTES[] = {{28, 67, 97}, {101, 33, 31}, {34, 92, 76}, {127, 88, 41}, {78, 53, 95}};
    // Elements count from 1 and the table from 0, so element 3 takes entry 2, {34, 92, 76}. A
    // number outside 1 to 5 falls back to the first entry.
    glm::vec3 shares = BYTES[element >= 1 && element <= std::ssize(BYTES) ? element - 1 : 0] / 255.f;
    return {shares.r, shares.g, shares.b, 1};
}

void ZiVuriPopup_HeroBook_Story::DrawHero() {
    constexpr int PROFILE = 20738, ITS_PLACES = 5;
    HeroPopup::DrawHero();
    auto& row = heroShowData->heroBaseData->excelData;
    // The top colour is read back and passed on unchanged, so only the other one follows the
    // element.
    uiBGGradient->SetColors(uiBGGradient->Top(), GroundOfElement(row.elenemt));
    SetUI_ActiveSelf(m_StoryButton, StoryArchive::Exists(row.History));

    std::vector<std::string> lines{row.story};
    if (auto sayings = FindRowOf<DataMain_Private>(row.id))
        lines.insert(lines.end(), sayings->listSpeech.begin(), sayings->listSpeech.end());
    // The message gets exactly five values: the story, then up to four sayings. A hero with one
    // saying is padded with three empty strings, and a fifth saying would be cut off.
    lines.resize(ITS_PLACES);
    SetUI_Text(uiStoryDesc, GetMsg(PROFILE, ResManagerMessage::Params(lines.begin(), lines.end())));
    OnClickHeroSpine();
}

void ZiVuriPopup_HeroBook_Story::OnClickHeroSpine() {
    std::string voice = GetHeroVoiceAudioID_RandomLobby(heroShowData->HeroID, heroShowData->HeroCostume);
    if (!voice.empty()) PlayHeroVoice(voice);
}

void ZiVuriPopup_HeroBook_Story::OnButtonHistory() {
    // The voice is stopped here so that the hero does not talk over the story.
    StoryArchive::Play(heroShowData->heroBaseData->excelData.History);
    AudioController::StopLastVoice();
}

void ZiVuriPopup_HeroBook_Story::OnDisable() {
    HeroPopup::OnDisable();
    // A line begun by the last draw or tap may still be running when the popup goes away.
    AudioController::StopLastVoice();
}

/// The same in short, opened with the kind of hero.
class ZiVuriPopup_History : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void OnButtonStory();

    Ref<Label> m_NameText, m_DescText;
    Ref<Object> m_StoryButton;

private:
    int m_history = 0;
};

COMPONENT(ZiVuriPopup_History, MenuScene)
FIELDS(m_NameText, m_DescText, m_StoryButton) HANDLERS(OnButtonStory);

void ZiVuriPopup_History::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The popup's first value is the hero kind, or 0 if none was given. Without a row the texts
    // are empty and m_history is 0, which Exists turns down, so the button is hidden too.
    auto kind = RowOf<DataHero_HeroBase>(Param(data, 0, 0));
    m_history = kind ? kind->excelData.History : 0;
    SetUI_Text(m_NameText, kind ? kind->excelData.name : "");
    SetUI_Text(m_DescText, kind ? kind->excelData.story : "");
    SetUI_ActiveSelf(m_StoryButton, StoryArchive::Exists(m_history));
}

void ZiVuriPopup_History::OnButtonStory() {
    StoryArchive::Play(m_history);
    Close();
}
