/*
 * Presents one hero: Show fills the card, Greet adds the face and the voice, and Hush ends them.
 * Show has to come first, because it stores the hero that the voice and both buttons use, and lets
 * ChooseSpeech pick the line together with the face that Greet puts on. The voice runs as a
 * routine of the card, which is how Hush can cancel one that is still waiting.
 */
#include "menus/shared/items/NewHeroCard.h"
#include "menus/shared/HeroKindMarks.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Private.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/StageChecks.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "util/hero/HeroVoice.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(NewHeroCard, Component)
FIELDS(m_Title, m_Portrait, m_HeroMix, m_ButtonTalk, m_HeroStarGrade, m_HeroElement, m_HeroClass, m_HeroName,
       m_HeroElementText, m_HeroClassText, m_HeroSpeech, m_lSlotSkillCards)
HANDLERS(OnButtonHeroMix, OnButtonHeroTalk) NEEDS(m_Portrait);

/// A summon has marked the hero itself; one that comes as a reward is with the player already.
static bool IsFirstOfKind(const HeroData& hero) {
    if (hero.HSN > 0) return hero.isNewGet > 0;
    auto isOfKind = [&](auto& entry) { return entry.second->HeroID == hero.HeroID; };
    auto count = [&](auto& heroes) { return std::ranges::count_if(heroes->Datas, isOfKind); };
    using namespace UserData;
    // The hero's own entry is among those counted, so 1 still means the first of its kind and 2
    // means there was one before. Heroes in storage and in training count as well.
    return count(dHeroDatas) + count(dHeroStorageDatas) + count(dHeroTrainningDatas) <= 1;
}

void NewHeroCard::Show(const Ptr<HeroData>& hero) {
    constexpr int ELEMENT_NAMES = 100, CLASS_NAMES = 110;
    m_hero = hero;
    m_Portrait->Show(hero);
    auto kind = FindRowOf<DataHero_HeroBase>(hero->HeroID);
    // By now the hero and the portrait are already the new ones; the texts, marks and skills below
    // need the row.
    if (!kind) return;
    auto& row = kind->excelData;
    SetUI_Text(m_HeroName, row.name);
    SetUI_Text(m_Title, GetMsg(IsFirstOfKind(*hero) ? "NewHero_Title" : "NewHero_Again"));
    SetUI_ImageSizeEnabled(
        m_HeroStarGrade,
        hero->StarGrade > 0 ? ResManager::GetResSprite(Format("i_star{0}", hero->StarGrade)) : nullptr);
    bool hasElement = row.elenemt > 0;  // a fairy has none, nor a class
    SetUI_ImageEnabled(m_HeroElement,
                       hasElement ? ResManager::GetResSprite(Format("i_pro_{0}", row.elenemt)) : nullptr);
    // Names are messages numbered from a base: element 3 is message 103, and class 2 is message
    // 112. With 0 the label is emptied, so that nothing remains of a hero shown earlier.
    SetUI_Text(m_HeroElementText, hasElement ? GetMsg(ELEMENT_NAMES + row.elenemt) : "");
    ShowHeroKindMarks({}, m_HeroClass, row.id);
    SetUI_Text(m_HeroClassText, row.classtype > 0 ? GetMsg(CLASS_NAMES + row.classtype) : "");
    ChooseSpeech();

    const std::array skills{row.skill1, row.skill2, row.skill3, row.skill4};
    for (size_t i = 0; i < m_lSlotSkillCards.size(); ++i) {
        // The row has four skills, and at() throws if the kit lists more cards than that. A skill
        // without a row hides its card, and the unchecked index below is covered by this check.
        bool hasSkill = static_cast<bool>(FindRowOf<DataHero_SkillBase>(skills.at(i)));
        SetUI_ActiveSelf(m_lSlotSkillCards[i], hasSkill);
        if (hasSkill) m_lSlotSkillCards[i]->SetSkill(skills[i]);
    }
    bool canTalk = CheckGame_StageClear(Tuning("c_button_lobby_summon_open"), 0);
    SetUI_ActiveSelf(m_ButtonTalk, canTalk);
    // Mixing asks for more than talking: the talk condition, a second cleared stage and a mix
    // group other than 0.
    SetUI_ActiveSelf(m_HeroMix, canTalk && IsStageCleared(_tagDEFAULT::OPEN_HERO_MIX) && MixGroupOf(row.id));
}

void NewHeroCard::ChooseSpeech() {
    constexpr int ANYBODYS_LINE = 80000;
    // Cleared before the early return, so a hero without lines of its own does not greet with the
    // face of the one before.
    heroStoryFace.clear();
    auto lines = FindRowOf<DataMain_Private>(m_hero->HeroID);
    if (!lines || lines->listSpeech.empty()) return SetUI_Text(m_HeroSpeech, GetMsg(ANYBODYS_LINE));
    SetUI_Text(m_HeroSpeech, lines->listSpeech.front());  // the others answer who touches them
    heroStoryFace = lines->excelData.speech0_face;
}

void NewHeroCard::Greet(float voiceDelay) {
    if (auto face = m_Portrait->Face()) face->SetFaceMotion(ZP_Spine_Emotion_new::MotionOf(heroStoryFace));
    // The face changes at once, while the voice waits in its routine and does not hold up the
    // caller.
    StartRoutine(Speak(voiceDelay));
}

Routine NewHeroCard::Speak(float delay) {
    co_await Seconds(delay);
    // The hero is read after the wait, so if Show has changed it meanwhile, the voice is that of
    // the new one.
    PlayHeroVoice(GetHeroVoiceAudioID_RandomLobby(m_hero->HeroID, 0));
}

void NewHeroCard::Hush() {
    // Stopping the routine cancels a voice that still waits for its delay; one that already sounds
    // needs the call below.
    StopAllRoutines();
    AudioController::StopLastVoice();
}

void NewHeroCard::OnButtonHeroMix() {
    if (int group = MixGroupOf(m_hero->HeroID)) SSSceneManager::PopUp("ZiVuriPopup_HeroMixInfo", group);
}

void NewHeroCard::OnButtonHeroTalk() {
    // The popup is opened from here only when the call returns false.
    if (!NetworkManager::SendPacket_Hero_Stats(m_hero->HeroID, UserData::sOptionData->Language))
        SSSceneManager::PopUp("ZiVuriPopup_HeroStats", New<HeroShowData>(m_hero));
}
