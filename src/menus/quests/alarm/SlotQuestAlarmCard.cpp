/*
 * Fills a notice about a quest or a hero's latent ability, moves it and removes it after a while.
 * SetCardData picks title and art and starts two routines. DestroyCard waits until the time is up
 * or IsClaimed reports that the quest is settled, then fades the panel and destroys the card. The
 * two share m_quest, which is 0 on a card for a hero.
 */
#include "menus/quests/alarm/SlotQuestAlarmCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/QuestStatus.h"
#include "state/event/GMEventType.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestRequire.h"
#include "util/quest/QuestRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotQuestAlarmCard, Component)
FIELDS(m_Panel, m_PanelBG, m_CheckMark, m_TitleText, m_DescText) NEEDS(m_Panel);

void SlotQuestAlarmCard::SetCardData(int nQuestIndex, int nLatentAbilityHeroID) {
    constexpr int SEASON_PASS = 21703, GROW_UP = 22620, SO_FAR = 21798, LATENT_OF = 40225, CAN_LEARN = 40237;
    constexpr float SLIDE = 48, STAYS = 4;
    m_quest = nLatentAbilityHeroID > 0 ? 0 : nQuestIndex;
    auto quest = FindRowOf<DataQuest_Achievement>(nQuestIndex);
    int require = GetQuestRequire(quest);
    std::string title = quest ? NetworkManager::GetQuestTitle(quest->Type()) : "";
    // A quest without a row is drawn as a hero's card as well, so the branches below can use the
    // row without a test.
    if (!quest || nLatentAbilityHeroID > 0) {
        auto hero = FindRowOf<DataHero_HeroBase>(nLatentAbilityHeroID);
        title = GetMsg(LATENT_OF, {hero ? hero->excelData.name : ""});
        SetArt("bg_latent_complete", "latent_complete_check");
    } else if (QuestRules::IsOfSeasonPass(*quest)) {
        title = GetMsg(SEASON_PASS);
        SetArt("bg_quest_complete_vpass", "quest_complete_check_vpass");
    } else if (quest->excelData.event_check == static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP)) {
        // No art is set here, nor for a quest that fits no branch: the card keeps the pictures it
        // came with.
        title = GetMsg(GROW_UP);
    } else if (quest->Type() == _tagQUESTTYPE::CHALLENGE_MISSION && ProgressOf(*quest) < require) {
        // Only a mission short of its goal shows its count, such as 3 of 5. Once the goal is
        // reached, the title of the quest type stays.
        title = GetMsg(SO_FAR, {ProgressOf(*quest), require});
        SetArt("bg_quest_complete_cm", "quest_complete_check_cm");
    }
    SetUI_Text(m_TitleText, title);
    SetUI_Text(m_DescText, quest ? quest->GetChallengeMissionName(require) : GetMsg(CAN_LEARN));

    AudioController::PlayEffect("QUEST_achieve");
    StartRoutine(MoveRoutine(0, 0.5f, m_Panel, 0, -SLIDE, 0, SLIDE));
    StartRoutine(DestroyCard(STAYS));
}

void SlotQuestAlarmCard::SetArt(std::string_view ground, std::string_view mark) {
    SetUI_ImageEnabled(m_PanelBG, ResManager::GetResSprite(ground));
    SetUI_ImageEnabled(m_CheckMark, ResManager::GetResSprite(mark));
}

Routine SlotQuestAlarmCard::DestroyCard(float delay) {
    constexpr float STEP = 0.1f;
    Ref<CanvasGroup> place = GetObject().Parent()->Get<CanvasGroup>();
    // Time counts only as far as the parent can be seen. At an alpha of 1 the 4 seconds take about
    // 40 steps, at 0.5 about 80, and at 0 the clock stands still. A claim is noticed at the next
    // step.
    for (float seen = 0; seen < delay && !IsClaimed(); seen += place->Alpha() * STEP)
        co_await RealSeconds(STEP);
    // The fade is awaited, since destroying the card at once would cut it off.
    co_await FadeOutRoutine(0, 0.5f, m_Panel);
    GetObject().Destroy();
}

bool SlotQuestAlarmCard::IsClaimed() const {
    auto quest = FindRowOf<DataQuest_Achievement>(m_quest);
    // With no quest to follow, the card stays for its full time.
    if (!quest) return false;
    if (quest->Type() != _tagQUESTTYPE::CHALLENGE_MISSION) return StatusOf(*quest) == _tagQUESTSTATUS::FINISH;
    auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(m_quest);  // it can be dealt again
    // A mission that is no longer in the store counts as claimed, just like one with a completion
    // date.
    return !mission || mission->nCompleteDate != 0;
}
