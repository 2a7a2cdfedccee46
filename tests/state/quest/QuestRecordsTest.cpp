/*
 * Checks how quest, counter and mission records are read from the wire and how they age. Most
 * tests decode records dated relative to MONDAY, move the clock with SetNow and ask again, because
 * finished quests and counters are judged against the present time when they are read. Mission
 * progress is kept apart from the missions, in the shared dOnceQuestValueDatas, so a mission's
 * state depends on both stores.
 */
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "tests/state/PlayerTest.h"

namespace {

class QuestRecords : public PlayerTest {
protected:
    // The slot stands twice because the list sends a key before each record. The date dealt is the
    // record's third field, the date claimed its sixth, where 0 means not yet claimed, and the
    // last field is the required count of 3.
    static Bytes Mission(int slot, int quest, int dealt, int claimed = 0) {
        return Fields(slot, slot, quest, dealt, 10, 500, claimed, 3);
    }
};

// Rising numbers serve as values, so an expected number tells the place of its field on the wire,
// and two fields read in the wrong order show at once.
TEST_F(QuestRecords, TravelInTheOrderOfTheWire) {
    auto quest = Decoded<QuestData>(Fields(1, 2, 3));
    EXPECT_EQ(std::tuple(quest->QuestIndex, quest->CompleteDate, quest->ResetDate), std::tuple(1, 2, 3));
    // The key of the list and the key inside the record differ on purpose: the lookup goes by the
    // first, while Key holds the second.
    auto counter = Decoded<QuestValueDatas>(Fields(1, "key", "own", 1, 2, 3))->GetData("key");
    EXPECT_EQ(std::tuple(counter->Key, counter->Count, counter->Flow, counter->ResetDate),
              std::tuple("own", 1, 2, 3));
    auto challenge = Decoded<ChallengeMissionData>(Fields(1, 2, 3, 4, 5, 6, 7));
    EXPECT_EQ(std::tuple(challenge->nRegDate, challenge->nRewardCount, challenge->nCompleteDate,
                         challenge->nRequire),
              std::tuple(3, 5, 6, 7));
    auto promotion = Decoded<PromotionMissionData>(Fields(1, 2, 3, 4, 5));
    EXPECT_EQ(std::tuple(promotion->HSN, promotion->HeroID, promotion->LoginCount), std::tuple(2, 3, 4));

    // The type of the bonus deck is not on the wire. It comes from the table row whose request_id
    // equals the second field, 2.
    Table("DataQuest_Request_List", R"([{"request_id": 2, "bonus_type": 3}])");
    auto request = Decoded<RequestMissionData>(
        Fields(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21));
    EXPECT_EQ(std::tuple(request->nCompleteTime, request->nAutoResetTime, request->nBigRewardID,
                         request->nGetBigRaewardRate, request->aBonusDeckID[4], request->aSlotHero[0],
                         request->nBonusDeckType),
              std::tuple(4, 5, 8, 10, 15, 16, 3));
}

TEST_F(QuestRecords, SomeFinishedQuestsOpenAgain) {
    Quests(R"([{"index": 1, "type": 10, "event_check": 72}, {"index": 2, "type": 10, "event_check": 86},
               {"index": 3, "type": 11}, {"index": 4, "type": 10}])");
    struct {
        int quest, days, after;
        bool isFinished;
    } const cases[] = {
        {1, 3, 3 * DAY - 1, true}, {1, 3, 3 * DAY, false},  {1, 0, 300 * DAY, true}, {2, 3, 300 * DAY, true},
        {3, 3, WEEK, true},        {3, 3, WEEK + 1, false}, {4, 3, 300 * DAY, true}, {5, 3, 0, false},
    };
    for (auto& c : cases) {
        Tune({{"c_event_all_reset_time", c.days}});
        auto finished = Decoded<QuestDatas>(Fields(1, c.quest, c.quest, MONDAY, MONDAY + WEEK));
        SetNow(MONDAY + c.after);
        // GetData answers null for a quest that is open again, so callers need no date check of
        // their own.
        EXPECT_EQ(finished->GetData(c.quest) != nullptr, c.isFinished) << c.quest << " after " << c.after;
    }
}

TEST_F(QuestRecords, OnlyTheTowersCounterBeginsAnewEachMonth) {
    const char *tower = "2130|0|0|0|0", *other = "2131|0|0|0|0";
    auto counters =
        Decoded<QuestValueDatas>(Fields(2, tower, tower, 9, 2, MONDAY, other, other, 9, 2, MONDAY));
    // The reset date itself still belongs to the old period, so the count of 9 holds until one
    // second later.
    EXPECT_EQ(counters->GetCount(tower), 9);
    SetNow(MONDAY + 1);
    EXPECT_EQ(counters->GetCount(other), 9);
    // The reset clears the count, keeps the flow of 2 and moves the date 28 days on.
    EXPECT_EQ(Fields(counters->GetData(tower)), Fields(tower, 0, 2, MONDAY + 28 * DAY));
}

TEST_F(QuestRecords, AnyCountersThatArriveHaveTheAreasStarsCountedAnew) {
    Table("DataStage_AreaBase", R"([{"area_index": 101, "mode": 1}, {"area_index": 102, "mode": 2}])");
    Table("DataStage_StageBase",
          R"([{"Index": 1, "area": 101}, {"Index": 2, "area": 101}, {"Index": 3, "area": 102}])");
    for (int stage : {1, 2, 3}) Clear(stage, stage);
    // The decoded list is empty and thrown away; what matters is that decoding recounts the stars
    // in the shared store. Stages 1 and 2 of area 101 give 1 + 2 = 3, and area 102 gets no
    // counter.
    Decoded<QuestValueDatas>(Fields(0));
    EXPECT_EQ(CountOf("202|0|101|0|0"), 3);
    EXPECT_EQ(UserData::dOnceQuestValueDatas->Datas.Count(), 1);
}

TEST_F(QuestRecords, AChallengeMissionIsNewForFiveMinutes) {
    // The limit is exclusive: 299 seconds of age is new, 300 is not. A date ahead of the clock
    // counts as new too.
    auto missions = Decoded<ChallengeMissionDatas>(
        Fields(3, Mission(1, 1, MONDAY - 299), Mission(2, 2, MONDAY - 300), Mission(3, 3, MONDAY + 200)));
    EXPECT_TRUE(missions->IsNewChallengeMission(1) && missions->IsNewChallengeMission(3));
    EXPECT_FALSE(missions->IsNewChallengeMission(2));
    for (int slot : {1, 1, 2}) missions->ClearNewChallengeMissionInfo(slot);
    EXPECT_EQ(UserData::sIndicatorData->nAddChallengeMissionCount, 1);

    auto claimed = missions->GetDataBySlot(1);
    // Storing the claimed mission again must neither make it new nor move the indicator.
    claimed->nCompleteDate = MONDAY;
    missions->SetData(claimed);
    EXPECT_FALSE(missions->IsNewChallengeMission(1));
    EXPECT_EQ(UserData::sIndicatorData->nAddChallengeMissionCount, 1);
}

TEST_F(QuestRecords, TheMissionOnOfferIsOneThatCanBeClaimed) {
    Quests(R"([{"index": 1, "type": 50, "category": 1, "challenge_mission_type": 5},
               {"index": 2, "type": 50, "category": 2, "challenge_mission_type": 10},
               {"index": 3, "type": 50, "category": 3, "challenge_mission_type": 0}])");
    auto missions =
        Decoded<ChallengeMissionDatas>(Fields(3, Mission(1, 1, 0), Mission(2, 2, 0), Mission(3, 3, 0, 77)));
    // Progress is looked up by the quest's category. Missions 2 and 3 both reach the required 3,
    // but mission 3 was claimed already and drops out, which leaves slot 2 to claim and slot 1
    // still in progress.
    UserData::dOnceQuestValueDatas->SetData("2|0|0|0|0", 3);
    UserData::dOnceQuestValueDatas->SetData("3|0|0|0|0", 3);
    for (int tries = 0; tries < 10; ++tries) {
        EXPECT_EQ(missions->GetDataQuick(false)->nSlot, 2);
        EXPECT_EQ(missions->GetDataQuick(true)->nSlot, 1);
    }
    EXPECT_EQ(
        std::tuple(missions->Count(), missions->GetArenaClearCount(), missions->GetBossRaidClearCount()),
        std::tuple(2, 1, 0));
    EXPECT_FALSE(missions->IsActivetedQuest(3));

    // Even the record that the slot already holds is treated as a new mission when it is set.
    missions->SetData(missions->GetDataBySlot(2));
    EXPECT_EQ(missions->GetArenaClearCount(), 0) << "dealt anew, it counts from 0";
}

TEST_F(QuestRecords, TheRequestBoardGrowsWithTheLevel) {
    EXPECT_EQ(std::pair(RequestMissionDatas::OpenSlots(50), RequestMissionDatas::OpenParties(50)),
              std::pair(3, 2))
        << "without tuning values";
    // A slot is added for every 20 levels and a party for every 30, starting from 3 and 2 and
    // ending at 5: level 40 gives 3 + 2 slots and 2 + 1 parties.
    Tune({{"c_request_list_lv", 20}, {"c_request_party_lv", 30}});
    for (auto [level, slots, parties] :
         {std::tuple(19, 3, 2), {20, 4, 2}, {30, 4, 3}, {40, 5, 3}, {200, 5, 5}})
        EXPECT_EQ(std::pair(RequestMissionDatas::OpenSlots(level), RequestMissionDatas::OpenParties(level)),
                  std::pair(slots, parties));

    RequestMissionDatas board;
    for (int slot : {0, 1, 2}) {
        EXPECT_TRUE(board.CheckRequestMissionEvent());
        auto away = New<RequestMissionData>();
        away->nSlot = slot;
        away->nCompleteTime = MONDAY + 1;
        board.SetData(away);
    }
    // With the three slots taken by missions under way there is nothing to report, until the
    // completion time itself is reached.
    EXPECT_FALSE(board.CheckRequestMissionEvent());
    SetNow(MONDAY + 1);
    EXPECT_TRUE(board.CheckRequestMissionEvent());
}

}  // namespace
