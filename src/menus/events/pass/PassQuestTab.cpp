/*
 * Shows the quests of the season pass in two tabs, one for the whole season and one by week, over
 * a shared base. Each Draw marks the locked sub-tabs, lets ChooseQuests set the red dots and pick
 * the quests of the selected sub-tab, and hands them to ShowQuests, which leaves out steps of a
 * chain that are passed or not yet reached. Choosing another sub-tab scrolls the list up and marks
 * the card as due for a new Draw.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventQuests.h"
#include "menus/events/pass/PassQuests.h"
#include "menus/events/pass/PassTab.h"
#include "menus/quests/lists/SlotQuestCard.h"
#include "menus/shared/CardList.h"
#include "net/requests/quest/QuestRewards.h"
#include "ui/choices/UITabControl.h"
#include "ui/popups/Ask.h"
#include "util/event/EventDays.h"
#include "util/event/SeasonPassRules.h"
#include "util/quest/QuestGates.h"
#include "util/stage/StageQueries.h"

/// Base of the two tabs of the season pass that list quests, under five tabs of their own.
class PassQuestTab : public PassTab {
protected:
    /// Sets the red dots; answers with the quests of the chosen tab.
    EventQuests::Quests ChooseQuests(PassQuests::Page page) {
        EventQuests::Quests chosen;
        for (auto& dot : m_lRedDot) dot->SetActive(false);
        for (auto& quest : PassQuests::Of(page)) {
            // mission_tap counts from 1, the tabs from 0. A value of 0 gives -1 and lights no dot.
            int tab = quest->excelData.mission_tap - 1;
            if (tab == m_Tabs->Selected()) chosen.push_back(quest);
            if (tab >= 0 && tab < std::ssize(m_lRedDot) && PassQuests::IsWorthClaiming(quest))
                m_lRedDot[tab]->SetActive(true);
        }
        return chosen;
    }

    /// Of a chain only the step at which it stands.
    void ShowQuests(const EventQuests::Quests& quests) {
        std::vector<Ptr<QuestData>> rows;
        for (auto& quest : quests) {
            auto& row = quest->excelData;
            // In a chain of three, step 1 vanishes once claimed, step 2 shows while it is open,
            // and step 3 waits for its precondition. The last step has flow equal to view_max_flow
            // and stays on view after it is claimed.
            bool isPassed = EventQuests::IsClaimed(quest) && row.view_max_flow != row.flow;
            if (!isPassed && NetworkManager::FinishPreCondition(row.index))
                rows.push_back(EventQuests::StateOf(quest));
        }
        m_QuestList->Show<SlotQuestCard>(rows, [](SlotQuestCard& card, const Ptr<QuestData>& row) {
            // Agrees with IsWorthClaiming, which is false for all quests at the last level.
            card.SetShowRedDot(!SeasonPassRules::IsAtLastLevel());
            card.SetQuest(row);
        });
    }

    void OnTabValueChanged() {
        m_QuestList->ScrollToTop();
        MarkDue();
    }

    Ref<UITabControl> m_Tabs;
    std::vector<Ref<Object>> m_lRedDot, m_lNoticeButton;  // the second lie on the tabs that are locked
    Ref<CardList> m_QuestList;
};

COMPONENT(PassQuestTab, Card)
FIELDS(m_Tabs, m_lRedDot, m_lNoticeButton, m_QuestList)
HANDLERS(OnTabValueChanged) NEEDS(m_Tabs, m_QuestList);

/// The quests of the whole season, by the part of the game in which they are done.
class ZiVuriPopup_Event_TarrowPass_Season : public PassQuestTab {
protected:
    void Draw() override {
        constexpr int SO_MANY_DONE = 21716;
        // Each button needs an entry in GROUPS: IsLocked throws for a sixth one.
        for (size_t tab = 0; tab < m_lNoticeButton.size(); ++tab)
            m_lNoticeButton[tab]->SetActive(IsLocked(tab));
        auto quests = ChooseQuests(PassQuests::SEASON);
        ShowQuests(quests);
        // Counts over all quests of the sub-tab, also the claimed steps that ShowQuests leaves
        // out.
        int claimed = static_cast<int>(std::ranges::count_if(quests, EventQuests::IsClaimed));
        m_ProgressText->SetText(
            ResManagerMessage::GetMsg(SO_MANY_DONE, {claimed, static_cast<int>(quests.size())}));
    }

    void OnButton_Notice(int tabNum) {
        using ResManagerMessage::GetMsg;
        constexpr int OPENS_WITH_STAGE = 21727;
        // tabNum counts from 1, GROUPS from 0.
        const Group& group = GROUPS.at(tabNum - 1);
        if (auto stage = RowOf<DataStage_StageBase>(group.stage))
            Tell(GetMsg(OPENS_WITH_STAGE, {GetMsg(group.name), NumberedName(stage->excelData)}));
    }

    Ref<Label> m_ProgressText;

private:
    struct Group {
        // The name is a message number. Stage 0 means that the group needs no stage and is open
        // from the start.
        int name, stage;  // that opens it
    };
    static constexpr std::array<Group, 5> GROUPS{
        {{20010, 0}, {90050, 100506}, {20009, 100306}, {20008, 100301}, {21715, 0}}};

    static bool IsLocked(size_t tab) {
        return GROUPS.at(tab).stage > 0 && !UtilFunction::IsStageCleared(GROUPS[tab].stage);
    }
};

COMPONENT(ZiVuriPopup_Event_TarrowPass_Season, PassQuestTab)
FIELDS(m_ProgressText) HANDLERS(OnButton_Notice) NEEDS(m_ProgressText);

/// The quests of each week that has begun, and a reward for all of a week's.
class ZiVuriPopup_Event_TarrowPass_Weekly : public PassQuestTab {
protected:
    void Draw() override {
        int week = UtilFunction::GetEventTarrowPassWeekNum(),
            weeks = static_cast<int>(m_lNoticeButton.size());
        // Only the first Draw moves to the current week, so that later ones keep the player's
        // choice. It comes before ChooseQuests, which reads the selection. With 5 tabs, week 7
        // picks tab 4 and week 0 picks tab 0.
        if (!std::exchange(m_hasChosenWeek, true)) m_Tabs->OnSelectTab(std::clamp(week, 1, weeks) - 1);
        // In week 2 the tabs 0 and 1 are open, and those from 2 on are locked.
        for (int tab = 0; tab < weeks; ++tab) m_lNoticeButton[tab]->SetActive(week <= tab);

        auto quests = ChooseQuests(PassQuests::WEEKLY);
        // The quest for the whole week has a panel of its own, so it is taken out of the list
        // below.
        auto total = std::ranges::find(quests, _tagQUESTCATEGORY::EVENT_QUEST_CLEAR_COUNT,
                                       [](auto& quest) { return quest->Category(); });
        m_WeeklyReward->SetActive(total != quests.end());
        if (total != quests.end()) {
            m_nTotalClearQuestIndex = (*total)->excelData.index;
            UtilFunction::SetUI_TextNumber(m_WeeklyRewardAmount, (*total)->excelData.count);
            PassQuests::ShowOnButton(m_WeeklyRewardReceiveButton, *total);
            // Comes after the last use of total, because erasing makes the iterator invalid.
            quests.erase(total);
        }
        ShowQuests(quests);
    }

    void OnButton_Notice() {
        constexpr int WEEK_HAS_NOT_BEGUN = 21724;
        Tell(ResManagerMessage::GetMsg(WEEK_HAS_NOT_BEGUN));
    }
    void OnButton_TotalClearQuestReward() { NetworkManager::SendPacket_QuestReward(m_nTotalClearQuestIndex); }

    Ref<Object> m_WeeklyReward;
    Ref<Label> m_WeeklyRewardAmount;
    Ref<Button> m_WeeklyRewardReceiveButton;

private:
    int m_nTotalClearQuestIndex = 0;
    bool m_hasChosenWeek = false;
};

COMPONENT(ZiVuriPopup_Event_TarrowPass_Weekly, PassQuestTab)
FIELDS(m_WeeklyReward, m_WeeklyRewardAmount, m_WeeklyRewardReceiveButton)
HANDLERS(OnButton_Notice, OnButton_TotalClearQuestReward) NEEDS(m_WeeklyReward);
