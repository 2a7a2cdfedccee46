/*
 * Holds the sample account "ordinary" against what its three weeks of play should look like. Each
 * test logs in as it, which fills UserData, and then reads that state: sums within ranges, quests
 * that must not be there yet, quest counters projected forward to the amount a quest asks for. Two
 * tests go further and fight the account's last won stage and tower floor with its stored decks.
 */
#include "data/item/ItemID.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/battle/flow/BattleTest.h"
#include "util/quest/QuestGates.h"
#include "util/quest/QuestRules.h"

namespace {

/// The sample "ordinary": three weeks of play.
using OrdinaryLife = GameTest;
using OrdinaryBattle = BattleTest;

// A count of 1 or 2 is too coarse to project: one more or less would change the forecast by half
// or more.
constexpr int LEAST_TOLD = 3;  // who has only just begun with something tells nothing of its end

TEST_F(OrdinaryLife, BringsThePlayerSomeWayAndLeavesMuchToCome) {
    LogIn("ordinary");
    int best = 0, worn = 0;
    // The best hero is a maximum and the worn runes are a sum over all heroes, so one strong hero
    // can meet the first range but seldom the second.
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas) {
        best = std::max(best, hero->Level);
        worn += hero->dRuneDatas->Datas.Count();
    }
    auto& character = *UserData::sCharacterData;
    // Both bounds are included. The first entry spells out std::tuple and thereby fixes the type
    // for the others. As EXPECT does not stop the loop, one run reports every value that is out of
    // range.
    for (auto [what, value, least, most] : {std::tuple("level", character.GetPlayerLevel(), 6, 20),
                                            {"area", character.AreaClear, 104, 110},
                                            {"heroes", UserData::dHeroDatas->Datas.Count(), 12, 50},
                                            {"best hero", best, 25, 50},
                                            {"worn runes", worn, 15, 40},
                                            {"floor", UserData::sTowerStageData->nTowerNormalFloor, 3, 30},
                                            {"crystals", AmountOwned(_tagITEMID::GEM), 300, 6000},
                                            {"silver", AmountOwned(_tagITEMID::SILVER), 20'000, 1'500'000}})
        EXPECT_TRUE(value >= least && value <= most) << what << ": " << value;
    ExpectFreshLoginAgrees();
}

TEST_F(OrdinaryLife, HasReadWhatItWasGreetedWith) {
    LogIn("ordinary");
    EXPECT_EQ(UserData::m_mArenaWeekRewardInventoryDatas->Datas.Count(), 0) << "taken long ago";
}

TEST_F(OrdinaryLife, HasFinishedNoQuestOfAGuideThatIsStillClosed) {
    LogIn("ordinary");
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        auto& row = quest.excelData;
        // Reads as an implication: a quest that has a record must belong to an open guide. An open
        // guide without a record is fine.
        EXPECT_TRUE(NetworkManager::isOpenGuideQuest(row.type) ||
                    !UserData::dOnceQuestDatas->GetData(row.index))
            << "quest " << row.index;
    }
}

/// Towers and arena are shut for a while when a month or a week ends.
TEST_F(OrdinaryLife, CanBeginAtAnyHour) {
    constexpr int SHORTLY = 600;
    for (int end : {UtilFunction::GetMonthlyInitTime(), UtilFunction::GetWeeklyInitTime()}) {
        // PassTime takes a distance, so the present is subtracted from the moment wanted, which is
        // 600 seconds before the end of the day that follows the reset. The present is read again
        // in each round, while both resets were computed before the first.
        PassTime(end - SHORTLY + A_DAY - UtilFunction::GetNowGmTimeSecond());
        LogIn("ordinary");
    }
}

// What the life takes for won can be won.

TEST_F(OrdinaryBattle, ItsTeamWinsTheLastStageThatItHasWon) {
    LogIn("ordinary");
    int last = 0;
    // An entry counts as won whatever its grade. Both limits are excluded, which leaves other
    // kinds of stages out, and the highest number is taken as the last.
    for (auto& [stage, grade] : UserData::dStageClearGrades->Datas)
        if (stage > 100000 && stage < 110000) last = std::max(last, stage);
    // The deck is the one stored for this very stage, so the life's own team has to win, not just
    // some team.
    Enter(last, UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(last));
    PlayToEnd();
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN) << last;
}

TEST_F(OrdinaryBattle, ItsTeamWinsTheLastFloorThatItHasWon) {
    constexpr int BELOW_THE_FIRST = 500000;
    LogIn("ordinary");
    // Floor 12, for example, becomes stage 500012. Floor 0 would give 500000, which is no floor.
    int last = BELOW_THE_FIRST + UserData::sTowerStageData->nTowerNormalFloor;
    Enter(last, UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(last));
    PlayToEnd();
    EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN) << last;
}

/// By how far the player is with an event, it can be finished before it ends.
TEST_F(OrdinaryLife, IsEnoughForWhatEventsAskFor) {
    constexpr int TURNS = 5, WEEKS = 4, TELLING_DAYS = 10, AGE = 21;
    constexpr double EFFORT = 18;         // of somebody who wants the last prize
    constexpr double ALL_THE_ENERGY = 5;  // 200 a day come in, of which this life spends 40
    // With the four weeks at the end of each turn, the checks fall 2, 6, 10, 14 and 18 weeks after
    // the start and so can meet different events.
    PassTime(2 * A_WEEK);
    for (int turn = 0; turn < TURNS; ++turn) {
        LogIn("ordinary");
        QuestPlayer player = ThisPlayer();
        for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
            auto& row = quest.excelData;
            auto event = row.event_check > 0 ? UserData::lGMEventDatas->GetData(row.event_check) : nullptr;
            if (!event) continue;
            // Whole days, capped at the age of the life, since it cannot have collected for longer
            // than it has played. An event of 30 days ago counts as 21 days; one of 9 days and 20
            // hours counts as 9 and is skipped below, as is one yet to start. That skip also keeps
            // the division by days away from zero.
            int days = std::min((UtilFunction::GetNowGmTimeSecond() - event->nStartDate) / A_DAY, AGE);
            int count = player.StoresOf(quest.Type()).counters.GetCount(quest.sValueKey);
            if (days < TELLING_DAYS || count < LEAST_TOLD) continue;
            // Energy limits this category: nobody can spend more than comes in, so the factor is
            // 200 / 40 = 5 and not 18.
            double effort = quest.Category() == _tagQUESTCATEGORY::SPEND_AP_TOTAL ? ALL_THE_ENERGY : EFFORT;
            // Daily rate times effort times length of the event. A count of 3 after 10 days in an
            // event of 28 days gives 18 * 3 / 10 * 28 = 151.2. The double comes first, so no step
            // is cut to whole numbers.
            double end = effort * count / days * (event->nEndDate - event->nStartDate) / A_DAY;
            EXPECT_GE(end, row.require) << "quest " << row.index << " of event " << row.event_check;
        }
        PassTime(WEEKS * A_WEEK);
    }
}

/// By what three weeks have brought, whatever is asked for once is done within two years.
TEST_F(OrdinaryLife, IsEnoughForTrophiesAndTheMainQuest) {
    constexpr int AGE = 21, PATIENCE = 730;
    LogIn("ordinary");
    QuestPlayer player = ThisPlayer();
    int told = 0;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        auto& row = quest.excelData;
        auto& counters = player.StoresOf(quest.Type()).counters;
        // Comparing addresses tells whether this quest type counts in the stores for things done
        // once. Quests of events are left to the test above.
        if (row.event_check > 0 || &counters != &player.once.counters) continue;
        int count = counters.GetCount(quest.sValueKey);
        if (count < LEAST_TOLD) continue;
        ++told;
        // Multiplied before dividing, as 3 / 21 would be 0 in whole numbers: a count of 3 gives 3
        // * 730 / 21 = 104.
        EXPECT_GE(count * PATIENCE / AGE, row.require) << "quest " << row.index << ", now at " << count;
    }
    // Without this the test would also pass if nearly every quest had been skipped.
    EXPECT_GT(told, 50);
}

}  // namespace
