/*
 * Runs the first week's page: quests sorted by day behind tabs, and milestones on a track filled
 * by points. MakeList splits the event's quests into these two groups and redraws the hero panel,
 * the days and the track. It is also bound as a handler, so the page can be rebuilt while it is
 * open; m_shownDay carries the chosen day from one build to the next.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/quests/lists/SlotQuestCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotQuestGaugeCard.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/stage/BattleEntry.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "ui/choices/UITabControl.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/event/EventDays.h"
#include "util/event/EventDots.h"
#include "util/quest/QuestGates.h"

/// A new player's first week: each day opens quests of its own, and their points lead to a hero.
class ZiVuriPopup_Event_GrowUp : public EventPage {
public:
    void OnEnable() override { NetworkManager::SetHeroLevelQuest(); }

protected:
    void MakeList() override;
    void OnButtonPreview();
    void OnButtonTabLock();

    Ref<UITabControl> m_Days;
    // Both lists, and m_lDayText too, need one entry per day. The length of m_lRedDot sets the
    // number of days.
    std::vector<Ref<Object>> m_lRedDot, m_lNoticeButton;  // by day
    std::vector<Ref<Label>> m_lDayText;
    Ref<CardList> m_QuestList;
    Ref<RewardTrack> m_Track;
    Ref<Label> m_GrowUpPointCount, m_HeroNameText;
    Ref<Image> m_HeroGrade;
    Ref<Object> m_HeroInfoPanel;

private:
    static constexpr int EVENT = static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP);

    void SetLeftPanel();
    void ShowDays(const EventQuests::Quests& quests);
    void MakeRewardList(const EventQuests::Quests& milestones);

    // 0 until the first build, afterwards the day whose quests were listed last.
    int m_shownDay = 0;
};

COMPONENT(ZiVuriPopup_Event_GrowUp, EventPage)
FIELDS(m_Days, m_lRedDot, m_lNoticeButton, m_lDayText, m_QuestList, m_Track, m_GrowUpPointCount,
       m_HeroNameText, m_HeroGrade, m_HeroInfoPanel)
HANDLERS(MakeList, OnButtonPreview, OnButtonTabLock)
NEEDS(m_Days, m_QuestList, m_Track, m_GrowUpPointCount, m_HeroNameText, m_HeroInfoPanel);

void ZiVuriPopup_Event_GrowUp::MakeList() {
    EventQuests::Quests ofDays, milestones;
    // Only the category tells a milestone from a day's quest, as both belong to the same event.
    for (auto& quest : EventQuests::OfEvent(EVENT))
        (quest->Category() == _tagQUESTCATEGORY::QUEST_CLEAR_GROWUP ? milestones : ofDays).push_back(quest);
    SetLeftPanel();
    ShowDays(ofDays);
    MakeRewardList(milestones);
}

void ZiVuriPopup_Event_GrowUp::SetLeftPanel() {
    auto hero = RowOf<DataHero_HeroBase>(m_nHeroID);
    m_HeroInfoPanel->SetActive(hero != nullptr);
    if (!hero) return;
    m_HeroNameText->SetText(hero->excelData.name);
    UtilFunction::SetUI_SetImage(m_HeroGrade, Format("i_star{0}", hero->excelData.stargrade));
}

void ZiVuriPopup_Event_GrowUp::ShowDays(const EventQuests::Quests& quests) {
    int today = UtilFunction::GetEventGrowUpDayNum(), days = static_cast<int>(m_lRedDot.size());
    if (m_shownDay == 0) {
        // The first build opens today's tab, kept within the tabs there are: with seven days, day
        // 9 opens tab 7. The day is stored before the tab is selected, so if the selection runs
        // MakeList again, this block is not entered twice.
        m_shownDay = std::clamp(today, 1, days);
        m_Days->OnSelectTab(m_shownDay - 1);
    }
    for (int day = 1; day <= days; ++day) {
        m_lDayText.at(day - 1)->SetText(EventQuests::DayText(day));
        // Covers the days that are still to come.
        m_lNoticeButton.at(day - 1)->SetActive(today < day);
        // Each dot starts dark, and the loop over the quests lights it again where a reward waits.
        m_lRedDot[day - 1]->SetActive(false);
    }

    int chosen = m_Days->Selected() + 1;
    std::vector<Ptr<QuestData>> rows;
    for (auto& quest : quests) {
        int day = quest->excelData.mission_tap;
        // Quests for the player's level are measured against the account's current level, not
        // against the progress of the quest.
        auto state = quest->Category() == _tagQUESTCATEGORY::PLAYER_LEVEL
                         ? EventQuests::StateOf(quest, UserData::sCharacterData->GetPlayerLevel())
                         : EventQuests::StateOf(quest);
        // A day that is not open yet gets no dot, even if one of its quests is already fulfilled.
        // On day 3 a finished quest of day 4 stays unmarked.
        if (state->eStatus == _tagQUESTSTATUS::CLEAR && day >= 1 && day <= std::min(today, days))
            m_lRedDot[day - 1]->SetActive(true);
        // A quest is listed only after its precondition is met. The dot above does not wait for
        // that.
        if (day == chosen && NetworkManager::FinishPreCondition(state->QuestIndex)) rows.push_back(state);
    }
    m_QuestList->Show<SlotQuestCard>(rows, &SlotQuestCard::SetQuest);
    // The list jumps to the top only when another day was chosen, so a rebuild of the same day
    // keeps its place.
    if (std::exchange(m_shownDay, chosen) != chosen) m_QuestList->ScrollToTop();
}

/// Each milestone has an equal share of the gauge, however many points lie between them.
void ZiVuriPopup_Event_GrowUp::MakeRewardList(const EventQuests::Quests& milestones) {
    constexpr int SHARE = 1000;
    auto value = UserData::mEventValueDatas->GetData(EVENT);
    // Without a value entry for the event the player counts as having 0 points.
    int points = value ? value->nParam2 : 0, before = 0, filled = 0;
    std::vector<RewardTrack::Step> steps;
    for (auto& quest : milestones) {
        // Needs the milestones in ascending order of points. The lower bound of 1 prevents a
        // division by zero when two of them require the same.
        int require = quest->excelData.require, stretch = std::max(require - before, 1);
        // With milestones at 10, 30 and 60 and 20 points, the first adds 1000, the second 10 *
        // 1000 / 20 = 500 and the third 0, so the gauge stands at 1500 of 3000.
        filled += std::clamp(points - before, 0, stretch) * SHARE / stretch;
        before = require;
        // The size is read before the step is added, so the first step stands at 1000 and the
        // second at 2000.
        steps.push_back(
            {quest->excelData.index, static_cast<int>(steps.size() + 1) * SHARE, StatusOf(*quest, points)});
    }
    m_GrowUpPointCount->SetText(std::to_string(points));
    m_Track->Show<SlotQuestGaugeCard>(steps, filled,
                                      [](SlotQuestGaugeCard& card, const RewardTrack::Step& step) {
                                          card.SetCardData(step.id, step.status);
                                      });
}

void ZiVuriPopup_Event_GrowUp::OnButtonTabLock() {
    constexpr int NOT_YET_OPEN = 22623;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(NOT_YET_OPEN));
}

void ZiVuriPopup_Event_GrowUp::OnButtonPreview() {
    constexpr int JOURNEY_IS_OVER = 22627;
    if (NetworkManager::CheckEvent_GrowUpVisible() < 1)
        return UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(JOURNEY_IS_OVER));

    // The callback captures nothing, so it does not need this page to exist after the trial. It
    // stores the tab before it opens the event popup, so that the choice is there when the popup
    // starts.
    BattleEntry::StartTrial(m_nHeroID, 0, [](SSController&) {
        ScreenChoices::m_SelectEventTabMenu = static_cast<int>(_tagEVENT_TYPE::EVENT_GROWUP);
        SSSceneManager::PopUp("ZiVuriPopup_Event");
    });
}
