/*
 * Checks which quests an action counts for, how their counters move, and what a recount makes of
 * them. The fixture fills the quest table with a few rows; a test then reports an action such as
 * ARENA and reads the counter or the quests returned. GetQuestCount works the other way round: it
 * goes through the quests again and leaves its results in shared totals and lists, so it has to
 * run after a change of state and before those are read.
 */
#include "engine/base/Format.h"
#include "framework/ServerSide.h"
#include "framework/settings/Region.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "tests/state/PlayerTest.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestRules.h"

namespace {

using namespace NetworkManager;

class QuestCounting : public PlayerTest {
protected:
    static constexpr auto ARENA = _tagQUESTCATEGORY::PVP_ENTER_TOTAL;

    // Keeps the order of the collection, which isn't sorted by index: one test below expects 3
    // before 1.
    static std::vector<int> Indexes(const QuestDatas& quests) {
        std::vector<int> indexes;
        for (auto& [index, quest] : quests.Datas) indexes.push_back(index);
        return indexes;
    }
    /// Whether a fight in the arena, of that score, counts for a quest with these columns.
    bool Counts(const std::string& columns, int score = 0) {
        // The table holds just this row, so finding index 1 in the answer is the whole verdict.
        Quests(R"([{"index": 1, "category": 700, )" + columns + "}]");
        return CheckQuestValueData(ARENA, 0, 0, 0, score)->Datas.Has(1);
    }
    static std::tuple<int, int, int> Tally(int number) {
        auto type = static_cast<_tagQUESTTYPE>(number);
        return {GetQuestTotalCount(type), GetQuestFinishCount(type), GetQuestClearCount(type)};
    }
};

TEST_F(QuestCounting, QuestsThatShareACounterMoveItOnce) {
    Quests(R"([{"index": 1, "type": 10, "category": 700}, {"index": 2, "type": 10, "category": 700},
               {"index": 3, "type": 0, "category": 700}, {"index": 4, "type": 10, "category": 700, "value1": -2},
               {"index": 5, "type": 10, "category": 701}])");
    Finish(1);
    // One counter serves quests 1 to 3, which have the same category and values, so it gets 7 and
    // not 21. Quest 1 is returned although it is finished. Quest 4 asks for another value and
    // quest 5 for another category. The daily store keeps a 7 of its own.
    EXPECT_EQ(Indexes(*AddQuestValueData(ARENA, 0, 0, 0, 7)), (std::vector{1, 2, 3}));
    EXPECT_EQ(std::pair(CountOf("700|0|0|0|0"), UserData::dDailyQuestValueDatas->GetCount("700|0|0|0|0")),
              std::pair(7, 7));
    // A lower value is ignored unless the last argument forces it, as in the next call.
    SetQuestValueData(ARENA, 0, 0, 0, 5);
    EXPECT_EQ(CountOf("700|0|0|0|0"), 7);
    SetQuestValueData(ARENA, 0, 0, 0, 5, 0, true);
    EXPECT_EQ(CountOf("700|0|0|0|0"), 5);
    AddQuestValueData(ARENA, 0, -2);
    EXPECT_EQ(CountOf("700|0|0|-2|0"), 1);
    EXPECT_EQ(AddQuestValueData(_tagQUESTCATEGORY::HERO_MIX)->Datas.Count(), 0);
}

TEST_F(QuestCounting, TheFirstTowerPointsOfAMonthAreNotLost) {
    Quests(R"([{"index": 1, "type": 11, "category": 2130}])");
    // Forty days lead into another month whatever its length. The old 4 has to be dropped before
    // the new points are added: the other order would leave 0, and no reset 8.
    for (int time : {MONDAY, MONDAY + 40 * DAY}) {
        SetNow(time);
        AddQuestValueData(_tagQUESTCATEGORY::TOWER_CLEAR_POINT, 0, 0, 0, 4);
        EXPECT_EQ(CountOf("2130|0|0|0|0"), 4);
    }
}

TEST_F(QuestCounting, TypeScoreAndGuildDecide) {
    for (int type : {0, 4, 9, 10, 11, 40, 43, 45, 50, 90})
        EXPECT_TRUE(Counts(Format(R"("type": {0})", type))) << type;
    for (int type : {-1, 1, 2, 3, 20, 21, 41, 42, 46, 80})
        EXPECT_FALSE(Counts(Format(R"("type": {0})", type))) << type;
    EXPECT_TRUE(Counts(R"("value_high": 1000)", 1000));
    EXPECT_FALSE(Counts(R"("value_high": 1000)", 999));

    UserData::sCharacterData->GuildSN = 1;
    EXPECT_TRUE(Counts(R"("type": 20)"));
    // The lock closes guild quests even to a member, but has no effect once the region is kr.
    Tune({{"c_lock_guild", 1}});
    EXPECT_FALSE(Counts(R"("type": 20)"));
    UtilFunction::Set_Region_Server("kr");
    EXPECT_TRUE(Counts(R"("type": 20)"));
}

TEST_F(QuestCounting, AnEventsQuestsCountAsFarAsItHasCome) {
    Schedule(9), Schedule(86), Schedule(72);
    // The event began an hour before Monday and is looked at an hour into it, so its second day
    // comes after just two hours: days go by the date, not by spans of 24 hours.
    UserData::mEventValueDatas->SetData(Decoded<EventValueData>(Fields(86, MONDAY - HOUR, 0, 0)));
    Clear(100306);
    SetNow(MONDAY + HOUR);  // the second day of one, the second week of the other
    const std::pair<const char*, bool> cases[] = {
        {R"("event_check": 9)", true},
        {R"("event_check": 10)", false},
        {R"("event_check": 93)", true},
        {R"("event_check": 86, "mission_tap": 2)", true},
        {R"("event_check": 86, "mission_tap": 3)", false},
        {R"("event_check": 80)", false},
        {R"("event_check": 72, "mission_category_check": 2, "mission_tap": 2)", true},
        {R"("event_check": 72, "mission_category_check": 2, "mission_tap": 3)", false},
        {R"("event_check": 72, "mission_category_check": 1, "mission_tap": 3)", true},
        {R"("event_check": 72, "mission_category_check": 1, "mission_tap": 2)", false},
        {R"("event_check": 72, "mission_category_check": 1, "mission_tap": 1)", true},
    };
    for (auto [columns, counts] : cases) EXPECT_EQ(Counts(columns), counts) << columns;
    Schedule(80);
    EXPECT_FALSE(Counts(R"("event_check": 72)")) << "two passes at once are none";
}

TEST_F(QuestCounting, SomeWaitForALevelOtherQuestsOrTheirStep) {
    Table("DataQuest_MainQuest", R"([{"Season": 1, "Act": 1, "Step": 2, "QuestIndex6": 1}])");
    Finish(7);
    // Conditions bind only with quest_check_type 1: the first row passes in spite of its level and
    // of quest 8, which isn't finished. With it each condition given must hold, so 7 done and 8
    // open is a refusal. The finished quest 7 opens a quest of type 10 but not one of type 0.
    const std::pair<const char*, bool> cases[] = {
        {R"("lv_limit": 2, "pre_quest_condition1": 8)", true},
        {R"("quest_check_type": 1, "lv_limit": 2)", false},
        {R"("quest_check_type": 1, "type": 10, "lv_limit": 1, "pre_quest_condition2": 7)", true},
        {R"("quest_check_type": 1, "type": 10, "pre_quest_condition1": 7, "pre_quest_condition3": 8)", false},
        {R"("quest_check_type": 1, "type": 0, "pre_quest_condition2": 7)", false},
        {R"("quest_check_type": 1, "type": 4)", false},
    };
    for (auto [columns, counts] : cases) EXPECT_EQ(Counts(columns), counts) << columns;
    // MainQuestStep is the last step done, so 1 makes step 2 the current one, and quest 1 is among
    // its quests. At 0 that step was still ahead.
    UserData::sCharacterData->MainQuestStep = 1;
    EXPECT_TRUE(Counts(R"("quest_check_type": 1, "type": 4)"));
    EXPECT_FALSE(Counts(R"("quest_check_type": 1, "type": 45)"));
}

TEST_F(QuestCounting, AServerCountsWithoutTheClientsState) {
    Quests(
        R"([{"index": 1, "type": 10, "category": 700, "event_check": 9, "quest_check_type": 1, "lv_limit": 1}])");
    GMEventDatas events;
    events.Datas = {Schedule(9)};
    CharacterData character;
    StageClearGrades stages;
    EventValueDatas values;
    QuestDatas finished;
    QuestValueDatas counters;
    QuestPlayer::Stores stores{finished, counters};
    {
        ServerSide server;
        // The rules get the time, the player and the stores handed in, and the client's own
        // counter stays at 0. The second time lies a week earlier, when the event isn't running,
        // so just one of the two calls adds its 2.
        for (int now : {MONDAY, MONDAY - WEEK})
            QuestRules::Add({now, character, stages, events, values, stores, stores, stores}, {ARENA}, 2);
    }
    EXPECT_EQ(std::pair(counters.GetCount("700|0|0|0|0"), CountOf("700|0|0|0|0")), std::pair(2, 0));
}

TEST_F(QuestCounting, TheRecountTalliesEachList) {
    Quests(R"([{"index": 1, "type": 0, "category": 700, "require": 1, "reveal": 1},
               {"index": 2, "type": 0, "category": 700, "require": 2, "reveal": 1},
               {"index": 3, "type": 0, "category": 700, "require": 3, "reveal": 1},
               {"index": 4, "type": 0, "category": 700, "require": 1},
               {"index": 5, "type": 0, "category": 800, "require": 1, "reveal": 1},
               {"index": 6, "type": 0, "category": 700, "require": 1, "reveal": 1, "pre_quest_condition1": 3},
               {"index": 7, "type": 1, "category": 901, "require": 1, "reveal": 1},
               {"index": 8, "type": 1, "category": 901, "require": 2, "reveal": 1},
               {"index": 9, "type": 80, "value0": 101, "require": 3, "reveal": 1},
               {"index": 10, "type": 50, "category": 700, "reveal": 1},
               {"index": 11, "type": 10, "category": 106, "require": 1, "reveal": 1},
               {"index": 12, "type": 21, "value0": 80001, "require": 4, "reveal": 1},
               {"index": 13, "type": 20, "category": 700, "require": 1, "reveal": 1},
               {"index": 14, "type": 10, "category": 700, "require": 1, "reveal": 1, "lv_limit": 2}])");
    Table("DataStage_StageBase", R"([{"Index": 1, "area": 101}])");
    Table("DataStage_AreaBase", R"([{"area_index": 80001, "prev_stage": 1}])");
    // One clear serves twice: the stage lies in area 101, and it is the prev_stage of area 80001,
    // which quest 12 asks for.
    Clear(1);
    auto monday = New<GuildDungeonData>();
    monday->nAllSeasonBestRound = 4;
    UserData::mMyGuildDungeonDatas->Datas.Set(1, monday);
    UserData::sCharacterData->AppleID = "a";
    UserData::sCharacterData->GuildSN = 1;
    UserData::dChallengeMissionDatas->SetData(Decoded<ChallengeMissionData>(Fields(1, 10, 0, 0, 0, 0, 10)));
    UserData::dDailyQuestDatas->SetIndex(1);
    // The count of 2 meets quest 2 but not quest 3, which wants 3. Likewise the forced count of 1
    // below meets quest 7 and not quest 8.
    AddQuestValueData(ARENA, 0, 0, 0, 2);
    AddForceDailyQuest(_tagQUESTCATEGORY::QUEST_CLEAR_DAILY, 1);

    GetQuestCount();
    EXPECT_EQ(Tally(0), std::tuple(4, 1, 2));
    EXPECT_EQ(Tally(1), std::tuple(2, 0, 1));
    EXPECT_EQ(Tally(50), std::tuple(1, 0, 0));
    for (int type : {10, 20, 21, 80}) EXPECT_EQ(Tally(type), std::tuple(1, 0, 1)) << type;
    EXPECT_EQ(GetStageQuestClearCount(101), 1);
    // This list isn't the sum of the tallies: quests 7, 9 and 12 are counted as cleared above but
    // absent here, while quest 10 is listed though its type has none cleared.
    EXPECT_EQ(Indexes(*dCompleteQuestDatas), (std::vector{2, 10, 11, 13}));
    // The guild's record is stored under 1, for Monday. A day later it no longer applies, and
    // quest 12 is open again although round 4 was reached.
    SetNow(MONDAY + DAY);
    GetQuestCount();
    EXPECT_EQ(Tally(21), std::tuple(1, 0, 0));

    // Back to Monday, so that leaving the guild is the only cause of the zeros. The quests vanish
    // from the total too, not just from those cleared.
    SetNow(MONDAY);
    UserData::sCharacterData->GuildSN = 0;
    GetQuestCount();
    for (int type : {20, 21}) EXPECT_EQ(Tally(type), std::tuple(0, 0, 0)) << type << " is a guild's";
}

TEST_F(QuestCounting, TheMainQuestShownIsTheFirstToClaimOrElseTheFirst) {
    Quests(R"([{"index": 1, "type": 4, "category": 701, "require": 1, "reveal": 1},
               {"index": 2, "type": 4, "category": 700, "require": 1, "reveal": 1},
               {"index": 3, "type": 4, "category": 700, "require": 1, "reveal": 1},
               {"index": 4, "type": 5, "category": 700, "require": 1, "reveal": 1}])");
    Table("DataQuest_MainQuest",
          R"([{"Season": 1, "Act": 1, "Step": 1, "QuestIndex1": 1, "QuestIndex2": 2}])");
    // The first two numbers follow the quests that the step lists, so quest 3, which isn't among
    // them, is not picked even when it is fulfilled. 0 stands for none.
    auto shown = [] {
        GetQuestCount();
        return std::vector<int>{CurSeason1_MainQuestIndex, ClearSeason1_MainQuestIndex, ClearGuideQuestIndex,
                                GetQuestClearCount(_tagQUESTTYPE::GUIDE_QUEST_1)};
    };
    EXPECT_EQ(shown(), (std::vector{1, 0, 0, 0}));
    AddQuestValueData(ARENA);
    EXPECT_EQ(shown(), (std::vector{2, 2, 0, 1}));
    Finish(1), Finish(2);
    // The clear count of the guide quest was 1 before this, yet its index stays 0 until the stage
    // has a grade.
    auto opensGuides = New<StageClearGrade>();
    opensGuides->nStageIndex = 100106;
    UserData::dStageClearGrades->SetData(opensGuides);
    EXPECT_EQ(shown(), (std::vector{0, 0, 4, 1})) << "now the step's own reward waits";
}

TEST_F(QuestCounting, ThePassAndTheGrowUpEventHaveCountsOfTheirOwn) {
    Quests(R"([{"index": 1, "type": 10, "category": 700, "require": 1, "event_check": 72},
               {"index": 2, "type": 10, "category": 700, "require": 1, "event_check": 80, "reveal": 1},
               {"index": 3, "type": 10, "category": 901, "require": 1, "event_check": 86, "mission_tap": 1},
               {"index": 4, "type": 10, "category": 700, "require": 1, "event_check": 86, "mission_tap": 2},
               {"index": 5, "type": 10, "category": 880, "require": 3, "event_check": 86}])");
    Table("DataItem_event_Pass", R"([{"pass_level": 1}, {"pass_level": 2, "pass_need_exp": 10}])");
    Schedule(72), Schedule(86);
    // A second before Monday is enough to put the event into its second day, which opens
    // mission_tap 2.
    UserData::mEventValueDatas->SetData(Decoded<EventValueData>(Fields(86, MONDAY - 1, 3, 0)));
    AddQuestValueData(ARENA);
    // Ten points reach the last level of the pass, after which its quest is still counted but no
    // longer announced; at 9 it is. Each recount has to start from an empty list, or quest 3 would
    // stay from the round before.
    for (auto [exp, announced] : {std::pair(10, std::vector{3}), {9, {3, 1}}}) {
        UserData::sEventTarrowPassData->nGetTarrowPassExp = exp;
        GetQuestCount();
        EXPECT_EQ((std::vector<int>{nTarrowPassQuestClearCount, nEventGrowUpQuestClearCount}),
                  (std::vector{1, 2}));
        EXPECT_EQ(Indexes(*dCompleteQuestDatas), announced);
    }
    // Quests of the pass and of the event stay out of the tally of their own type.
    EXPECT_EQ(Tally(10), std::tuple(0, 0, 0));
}

}  // namespace
