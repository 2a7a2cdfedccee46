/*
 * Pins the boundaries of time-driven content: season numbers and ends, shutdown and settling
 * windows, region-dependent days, tournament matches and guild war phases. The tests set tuned
 * origins and lengths, then pass a time directly or move the clock with SetNow. Times are mostly
 * offsets from MONDAY, so each expected value can be worked out by hand.
 */
#include "util/stage/Seasons.h"

#include "framework/settings/Region.h"
#include "state/guild/GuildPVPGuildData.h"
#include "tests/state/PlayerTest.h"
#include "util/event/EventDays.h"
#include "util/guild/GuildPVPStatus.h"

namespace {

class SeasonsTest : public PlayerTest {};

TEST_F(SeasonsTest, ASeasonIncludesItsLastSecond) {
    Tune({{"c_arena_origin_time", MONDAY}, {"c_labyrinth_origin_time", 1000}});
    // The origin itself still belongs to season 0, and a season's last second to that season: an
    // offset of exactly 2 * WEEK gives 1, one second more gives 2.
    for (auto [after, season] : {std::pair(-1, 0), {0, 0}, {1, 1}, {2 * WEEK, 1}, {2 * WEEK + 1, 2}}) {
        EXPECT_EQ(Seasons::Arena(MONDAY + after).number, season) << after;
        EXPECT_EQ(Seasons::Arena(MONDAY + after).end, MONDAY + season * 2 * WEEK);
    }
    EXPECT_EQ(Seasons::Labyrinth(MONDAY).end, 1000 + 800 * WEEK) << "it counts no further";
    EXPECT_EQ(Seasons::ThrowEvent(MONDAY).number, 500) << "without a length";
    EXPECT_EQ(Seasons::GuildRaidReward(30, MONDAY + 1), 7);

    Tune({{"c_arena_week_buff_origin_time", MONDAY}});
    EXPECT_EQ(Seasons::ArenaBuffWeek(MONDAY + 5 * WEEK), 6) << "without rows";
    Table("DataStage_Arena_Week_Buff", R"([{"week": 1}, {"week": 2}])");
    // With two rows the week wraps, so two weeks after the origin is row 1 again; without rows the
    // count simply keeps growing.
    for (auto [weeks, row] : {std::pair(0, 1), {1, 2}, {2, 1}})
        EXPECT_EQ(Seasons::ArenaBuffWeek(MONDAY + weeks * WEEK), row);
}

TEST_F(SeasonsTest, TheArenaShutsBeforeEachWeekAndSettlesAroundEachSeason) {
    Tune({{"c_arena_origin_time", MONDAY}, {"c_arena_shutdown_time", HOUR}, {"c_arena_calculate_time", 60}});
    struct {
        int after, shut;
        // The shutdown is weekly and yields the seconds left until the week ends, from HOUR down
        // to 0. Settling surrounds the two-week season end only, with both edges included: 2 *
        // WEEK - 60 and 2 * WEEK + 60 count, but a plain WEEK does not.
        bool isSettling;
    } const cases[] = {
        {WEEK - HOUR - 1, 0, false}, {WEEK - HOUR, HOUR, false}, {WEEK, 0, false},
        {2 * WEEK - 61, 61, false},  {2 * WEEK - 60, 60, true},  {2 * WEEK + 60, 0, true},
        {2 * WEEK + 61, 0, false},
    };
    for (auto& c : cases) {
        SetNow(MONDAY + c.after);
        EXPECT_EQ(UtilFunction::checkArenaRewardCalulate(), c.shut) << c.after;
        EXPECT_EQ(UtilFunction::checkArenaCalculate(), c.isSettling) << c.after;
    }
    SetNow(MONDAY);
    EXPECT_TRUE(UtilFunction::checkTowerStageCalculate(MONDAY - 59));
    EXPECT_FALSE(UtilFunction::checkTowerStageCalculate(MONDAY + 60));
}

TEST_F(SeasonsTest, DaysAreThoseOfTheRegion) {
    for (auto [days, area] : {std::pair(-1, 0), {0, 80001}, {4, 80005}, {5, 0}})
        EXPECT_EQ(UtilFunction::GetGuildDungeonArea(days), area);
    UtilFunction::Set_Region_Server("kr");
    // Korea is nine hours ahead of GMT, so 15 hours after MONDAY is already Tuesday there, the
    // second area.
    EXPECT_EQ(Seasons::GuildDungeonArea(MONDAY + 15 * HOUR), 80002);
    for (auto [month, day, week] : {std::tuple(1, 2, 1), {1, 3, 2}, {12, 31, 53}})  // 2027 begins on a Friday
        EXPECT_EQ(UtilFunction::GetWeekNumber(2027, month, day), week);
}

TEST_F(SeasonsTest, TheTournamentHasSevenMatchesOfTwoDays) {
    Schedule(74)->nStartDate = MONDAY + HOUR;
    // Before the start the expected time is 0, written as -MONDAY because MONDAY is added below.
    // Match ends fall on whole days from MONDAY although the event starts an hour later, and the
    // last match stays at 7.
    for (auto [after, match, end] : {std::tuple(0, 0, -MONDAY),
                                     {HOUR, 0, HOUR},
                                     {2 * DAY, 1, 2 * DAY},
                                     {2 * DAY + 1, 2, 4 * DAY},
                                     {99 * DAY, 7, 14 * DAY}}) {
        SetNow(MONDAY + after);
        int next = -1;
        EXPECT_EQ(UtilFunction::GetEventTournamentMatchOrder(next), match);
        EXPECT_EQ(next, MONDAY + end);
    }
}

TEST_F(SeasonsTest, AGuildWarGoesThroughItsPhases) {
    using enum _tagGUILDPVPSTATUS;
    Tune({{"c_guildwar_alltime", 1000},
          {"c_guildwar_readytime", 100},
          {"c_guildwar_calctime", 10},
          {"c_guildwar_endcalctime", 20},
          {"c_guildwar_endwaittime", 200},
          {"c_guildwar_matchtimemax", 50},
          {"c_guildwar_match_repeatdelay", 30}});
    GuildPVPGuildData guild;
    GuildPVPMatchData match;
    auto expect = [&](int after, _tagGUILDPVPSTATUS status, int left) {
        GuildWarPhase phase = GuildWarPhaseAt(guild, match, MONDAY + after);
        EXPECT_EQ(std::pair(phase.status, phase.secondsLeft), std::pair(status, left)) << after;
    };
    match.tCreateTime = MONDAY;
    match.nCancelTime = MONDAY + 40;
    // Without a guild number the result is WAIT, even though the match already has a creation
    // time.
    expect(0, WAIT, 0);
    guild.nGuildSN = 1;
    expect(49, FIND, 1);
    // The search ends 50 seconds after creation. The cancel time 40 plus the repeat delay 30 gives
    // 70, so 20 seconds remain.
    expect(50, WAIT_CANCEL, 20);
    expect(70, WAIT, 0);
    // A start time takes precedence over the search: offset 0 is now READY although the match data
    // is unchanged.
    guild.tStartTime = MONDAY;
    expect(0, READY, 100);
    expect(100, WAR_SETTING, 10);
    // The war gets what the other phases leave of the total: 1000 - 100 - 10 - 20 - 200 = 670.
    expect(110, WAR, 670);
    expect(780, WAR_CALCULATE, 20);
    expect(800, WAR_CALCULATE_WAIT, 200);
    expect(1000, WAIT, 0);
}

}  // namespace
