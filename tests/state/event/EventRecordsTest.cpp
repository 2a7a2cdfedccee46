/*
 * Checks when events run, which openings they list, which buffs they bring, and how the snow
 * ranking and the tournament votes are kept. Events are either decoded straight from bytes by the
 * helper below or put on the schedule, where UserData::lGMEventDatas finds them. Results depend on
 * the clock, on the tables and on what the player owns, so these are set first.
 */
#include "state/UserData.h"
#include "state/event/EventSnowData.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventTournamentData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"
#include "tests/state/PlayerTest.h"

namespace {

class EventRecords : public PlayerTest {
protected:
    // The hours are a count followed by pairs of first and last hour. The default count of 0
    // leaves the event open all day.
    static Ptr<GMEventData> Event(int start, int end, const Bytes& hours = Fields(0)) {
        return Decoded<GMEventData>(Fields(2, 1, start, end, 0, 0, 0, 0, 0, hours));
    }
};

TEST_F(EventRecords, AnEventRunsWithinItsDatesAndHours) {
    auto allDay = Event(1000, 2000);
    for (auto [time, isActive] : {std::pair(999, false), {1000, true}, {2000, true}, {2001, false}})
        EXPECT_EQ(allDay->isActiveAt(time), isActive) << time;

    // The last hour counts in full, so 10 to 12 ends at 13:00. For isActiveAt the opening from 22
    // to 2 holds at the last second of Monday but no longer at midnight.
    auto twice = Event(MONDAY, MONDAY + WEEK, Fields(2, 10, 12, 22, 2));
    const std::pair<int, bool> cases[] = {
        {10 * HOUR - 1, false}, {10 * HOUR, true}, {13 * HOUR - 1, true},   {13 * HOUR, false},
        {DAY - 1, true},        {DAY, false},      {DAY + 22 * HOUR, true},
    };
    for (auto [time, isActive] : cases) EXPECT_EQ(twice->isActiveAt(MONDAY + time), isActive) << time;
}

TEST_F(EventRecords, OnlyWholeOpeningsAreListed) {
    // The event runs from Monday 10:00 to Wednesday 09:59:59. Monday's opening at 8 begins too
    // early and Wednesday's would end too late, so both are left out whole. The list is sorted by
    // start, though the later hours were given first, and here an opening does run past midnight.
    auto openings =
        Event(MONDAY + 10 * HOUR, MONDAY + 2 * DAY + 10 * HOUR - 1, Fields(2, 22, 2, 8, 20))->lOpenDateTimes;
    std::string listed;
    for (auto& open : openings->Datas)
        listed += FormatTime("d HH:mm-", open->sStartTime) + FormatTime("d HH:mm ", open->sEndTime);
    EXPECT_EQ(listed, "4 22:00-5 02:59 5 08:00-5 20:59 5 22:00-6 02:59 ");
}

TEST_F(EventRecords, ACenturyOfOpeningsTakesLittleRoomAndStillHasTodays) {
    // Four billion seconds are more than 46,000 days, but the list stops at 1000 entries. It
    // begins shortly before the present day, so that Monday's opening is the second entry.
    auto openings = Event(-2'000'000'000, 2'000'000'000, Fields(1, 8, 9))->lOpenDateTimes->Datas;
    ASSERT_EQ(openings.size(), 1000u);
    EXPECT_EQ(openings[1]->sStartTime.Seconds(), MONDAY + 8 * HOUR);
}

TEST_F(EventRecords, BuffsAreFoundAnnouncedAndCounted) {
    Table("DataMain_EventBuff", R"([{"Index": 12}, {"Index": 30012}, {"Index": 502001}, {"Index": 999}])");
    Table("DataItem_Item", R"([{"index": 900600, "system_efx_param1": 50}])");
    // A row for the kind and its value is preferred: 3 * 10000 + 12 gives 30012. There is no
    // 40012, so the value 4 falls back to row 12, and kind 9 has no row at all.
    EXPECT_EQ(Schedule(12, {0, 3})->sBuffBase->excelData.Index, 30012);
    EXPECT_EQ(Schedule(12, {0, 4})->sBuffBase->excelData.Index, 12);
    EXPECT_EQ(Schedule(9)->sBuffBase, nullptr);
    auto dungeon = Schedule(50, {2001, 2});
    EXPECT_EQ(dungeon->sBuffBase->excelData.Index, 502001);

    GMEventDatas& events = *UserData::lGMEventDatas;
    // An event is announced from two hours before its start. One second more and it isn't found
    // yet.
    dungeon->nStartDate = MONDAY + 2 * HOUR + 1;
    EXPECT_EQ(events.GetBuffEventData(dungeon), nullptr);
    --dungeon->nStartDate;
    EXPECT_EQ(events.GetBuffEventData(dungeon), dungeon);
    EXPECT_EQ(events.GetEventBuffCount(), 2);

    Give(900600, 1);
    // The booster item counts as a buff of its own, with its strength, 50, taken from the item
    // table. Its expiry second is already over, so the count falls from 3 to 2 there; the event
    // can still be fetched but is no longer active.
    UserData::dInventoryDatas->GetData(900600)->ExpireTime = MONDAY + 1;
    auto booster = New<GMEventData>();
    booster->nType = 999;
    EXPECT_EQ(events.GetEventBuffCount(), 3);
    EXPECT_EQ(events.GetBuffEventData(booster)->nValue1, 50);
    SetNow(MONDAY + 1);
    EXPECT_EQ(events.GetEventBuffCount(), 2);
    EXPECT_FALSE(events.GetBuffEventData(booster)->isActive());
}

TEST_F(EventRecords, ASpecialDungeonIsOfferedWhileEntriesAreLeft) {
    Table("DataStage_AreaBase", R"([{"area_index": 1, "rift_enter_count": 2}, {"area_index": 2}])");
    auto limited = Schedule(50, {1}), free = Schedule(50, {2});
    // Area 1 allows two entries. After one it is still offered; after two the choice passes to
    // area 2, which has no limit in the table.
    for (auto [used, offered] : {std::pair(1, limited), {2, free}}) {
        for (int area : {1, 2}) {
            auto ticket = New<SpecialDungeonTicketData>();
            ticket->nEnterCount = used;
            UserData::dSpecialDungeonTicketDatas->Datas.Set(area, ticket);
        }
        EXPECT_EQ(UserData::lGMEventDatas->GetSpecialDungeonDataAndTicket(), offered);
    }
}

TEST_F(EventRecords, APlayerStandsOnceInTheSnowRanking) {
    auto row = [](int player, int score) { return Fields(1, player, 3, score, "Ann", 1000, 0); };
    // Three lists follow the 40, the middle one empty. Player 7 comes twice in the last: the later
    // score, 3, takes the place of the earlier, and the count written back is 2.
    InPacket packet(Fields(40, 1, row(9, 1), 0, 3, row(7, 1), row(8, 2), row(7, 3)));
    EventSnowRankingDataCollection ranking;
    ranking.DecodeData(packet);
    EXPECT_EQ(Fields(ranking), Fields(40, 1, row(9, 1), 0, 2, row(7, 3), row(8, 2)));
    EXPECT_EQ(ranking.GetEventSnowRankingDatas(3), nullptr);
    UserData::CSN = 9;
    EXPECT_EQ(ranking.GetEventSnowMyRankingData(), nullptr) << "it is looked for among the friends";
    UserData::CSN = 7;
    EXPECT_EQ(std::pair(ranking.GetEventSnowMyRankingData()->nScore,
                        ranking.GetEventSnowMyRankingData()->_PlayerLevel),
              std::pair(3, 1));
}

TEST_F(EventRecords, AVoteReplacesItsCountOrIsAdded) {
    auto votes = Decoded<EventTournamentDatas>(Fields(2, 1, 100, 5, 2, 100, 6));
    // Both numbers make up the key. 2 and 100 exists, so its count turns from 6 to 7 in place; 2
    // and 200 is new and goes to the end. A pair without an entry counts as 0.
    votes->SetData(Decoded<EventTournamentData>(Fields(2, 100, 7)));
    votes->SetData(Decoded<EventTournamentData>(Fields(2, 200, 8)));
    EXPECT_EQ(Fields(votes), Fields(3, 1, 100, 5, 2, 100, 7, 2, 200, 8));
    EXPECT_EQ(std::pair(votes->GetVoteCount(2, 100), votes->GetVoteCount(1, 200)), std::pair(7, 0));
}

}  // namespace
