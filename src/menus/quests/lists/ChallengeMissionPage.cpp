/*
 * Keeps the rows of the chosen sub-tab and draws them in one of two ways. MakeList sets
 * m_isListDue, and the next draw gathers and sorts the rows, scrolls to the top and fades a blind;
 * a plain MarkDue refreshes the rows where they stand. A claim takes the second way and an
 * exchange swaps one row in place, while a value update takes the first. Enabling picks the
 * sub-tab, and disabling clears the marks of new missions.
 */
#include "menus/quests/lists/ChallengeMissionPage.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/quests/lists/SlotQuestCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Replies.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorType.h"
#include "state/account/ScreenChoices.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "ui/choices/UITabControl.h"
#include "ui/lists/UIBlind.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

COMPONENT(ChallengeMissionPage, Card)
FIELDS(m_SubTabGroup, m_SubTabRedDots, m_ChallengeMissionScrollView, m_ChallengeMissionBlind,
       m_tChallengeMissionTitle, m_ChallengeMissionEmptyPanel)
HANDLERS(MakeList) NEEDS(m_SubTabGroup, m_ChallengeMissionScrollView, m_ChallengeMissionBlind);

/// How much a sub-tab asks to be seen: for missions to claim, for new ones, for any at all.
static std::tuple<bool, bool, bool> CallOfMissions(int subTab) {
    ChallengeMissionDatas& missions = *UserData::dChallengeMissionDatas;
    auto open = subTab == QuestLists::ARENA ? missions.GetArenaQuestList() : missions.GetBossRaidQuestList();
    bool canClaim = missions.GetQuestClearCount(open) > 0;
    // A mission to claim also sets the second flag, so the dots, which read that flag alone, show
    // for claims as well as for new missions.
    return {canClaim, canClaim || missions.GetNewQuestCount(open) > 0, !open.empty()};
}

void ChallengeMissionPage::OnCreate() {
    OnReply(this, IC_QuestReward, &Card::MarkDue);
    OnReply(this, IC_ChangeChallengeMission, &ChallengeMissionPage::OnMissionChanged);
    OnReply(this, IC_UpdateValue, &ChallengeMissionPage::MakeList);
}

void ChallengeMissionPage::OnEnable() {
    using enum QuestLists::SubTab;
    constexpr int SO_MANY_A_DAY = 21767;
    SetUI_Text(m_tChallengeMissionTitle, GetMsg(SO_MANY_A_DAY, {Tuning("c_challenge_mission_creation"),
                                                                Tuning("c_challenge_mission_max_slot")}));
    Listen(UtilEventManager::checkIndicator, &ChallengeMissionPage::OnIndicator);
    int wanted = ScreenChoices::m_SelectMissionTab;
    // The request is used up here, so the next visit falls back on the calling sub-tab unless a
    // tab is asked for again.
    ScreenChoices::m_SelectMissionTab = ScreenChoices::NO_TAB;
    // Tuples compare from the left: something to claim outweighs new missions, which outweigh any
    // at all. (false, true, true) for the boss raids beats (false, false, true) for the arena; a
    // tie goes to the arena.
    int calling = CallOfMissions(BOSS_RAID) > CallOfMissions(ARENA) ? BOSS_RAID : ARENA;
    m_SubTabGroup->OnSelectTab(wanted != ScreenChoices::NO_TAB ? wanted : calling);
    MakeList();
}

void ChallengeMissionPage::OnDisable() {
    UserData::dChallengeMissionDatas->ClearNewChallengeMissionInfoAll();
    UtilEventManager::hitCheckIndicator(eIndicatorType::ChallengeMission);
}

void ChallengeMissionPage::MakeList() {
    m_isListDue = true;
    MarkDue();
}

void ChallengeMissionPage::OnMissionChanged(int /*nResult*/, const List& listParams) {
    // The parameters are the old quest's index and then the new one's. If either is missing or
    // unknown, the swap cannot be placed and the list is made anew.
    if (listParams.size() < 2) return MakeList();
    auto old = std::ranges::find(lQuestDatas, listParams[0].As<int>(), &QuestData::QuestIndex);
    auto quest = RowOf<DataQuest_Achievement>(listParams[1].As<int>());
    if (old == lQuestDatas.end() || !quest) return MakeList();
    *old = QuestLists::RowFor(*quest);
    m_exchanged = quest->excelData.index;
    MarkDue();
}

void ChallengeMissionPage::Draw() {
    bool isAnew = std::exchange(m_isListDue, false);
    if (isAnew) lQuestDatas = QuestLists::Missions(m_SubTabGroup->Selected());
    // Each row is rebuilt from its quest index, which brings status and progress up to date
    // without changing the order.
    for (auto& row : lQuestDatas) row = QuestLists::RowFor(*RowOf<DataQuest_Achievement>(row->QuestIndex));

    m_ChallengeMissionScrollView->SetEmptyText(EmptyText());
    m_ChallengeMissionScrollView->Show<SlotQuestCard>(lQuestDatas, [this](SlotQuestCard& card, auto& row) {
        card.SetQuest(row);
        if (row->QuestIndex == m_exchanged) card.ShowBlind();
    });
    // Reset after the cards have read it, so a later draw does not play the blind again.
    m_exchanged = 0;
    SetUI_ActiveSelf(m_ChallengeMissionEmptyPanel, lQuestDatas.empty());
    DrawDots();
    if (!isAnew || lQuestDatas.empty()) return;
    m_ChallengeMissionScrollView->ScrollToTop();
    m_ChallengeMissionBlind->SetBlind();
    m_ChallengeMissionBlind->FadeOutBlind();
}

std::string ChallengeMissionPage::EmptyText() const {
    constexpr int ALL_DONE = 21769, OPENS_AFTER = 22779;
    constexpr struct {
        int stage, stageName, label;
    } GATES[] = {{100306, 90126, 21775}, {120506, 90546, 21771}};
    // The sub-tab's number is the index, so GATES must keep the order of the sub-tabs.
    auto [stage, stageName, label] = GATES[m_SubTabGroup->Selected()];
    return IsStageCleared(stage) ? GetMsg(ALL_DONE) : GetMsg(OPENS_AFTER, {GetMsg(stageName), GetMsg(label)});
}

void ChallengeMissionPage::DrawDots() {
    for (int subTab = 0; auto& dot : m_SubTabRedDots) {
        auto [canClaim, isWorthALook, hasAny] = CallOfMissions(subTab++);
        dot->SetActive(isWorthALook);
    }
}
