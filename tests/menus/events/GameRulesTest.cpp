/*
 * Checks the arithmetic behind the small event games, without opening a page. The ladder tests
 * build boards and compare the paths that lead down them, first over both halves and then for a
 * board resumed from its second half alone. The others compare the happy hours, the throws and the
 * bingo lines with numbers worked out by hand or read from the table.
 */
#include "util/event/GameRules.h"

#include <set>

#include "data/main/DataMain_Event_Throw_RT.h"
#include "engine/base/Random.h"
#include "menus/events/minigames/daily/HappyHours.h"
#include "menus/events/minigames/treasure/TreasureLadder.h"
#include "sandbox/event/games/Games.h"
#include "tests/GameTest.h"

namespace {

using MiniGameRules = GameTest;

TEST(HuntLadder, BridgesNeverTouchAndEveryLaneEndsElsewhere) {
    Random::Seed(7);
    for (int board = 0; board < 60; ++board) {
        // The second argument runs through 0, 0.5 and 1. With 1, a row may hold one bridge at the
        // utmost, otherwise two.
        auto ladder = TreasureLadder::Generate(14, static_cast<float>(board % 3) / 2);
        for (int y = 0; y < ladder.Rows(); ++y) {
            int bridges = 0;
            for (int x : {1, 3, 5, 7}) {
                if (!ladder.HasTile({x, y})) continue;
                ++bridges;
                // Lanes are the even columns, bridges the odd ones. Two bridges side by side would
                // share a lane tile, and a path could not tell which to cross.
                EXPECT_FALSE(ladder.HasTile({x + 2, y}) || ladder.HasTile({x, y + 1}));
            }
            EXPECT_EQ(bridges == 0, y == 0 || y == 13 || y == 14 || y == 18);
            EXPECT_LE(bridges, board % 3 == 2 ? 1 : 2);
        }
        // The resumed board is given the second half's bridges alone, so its paths are compared
        // from row 13 on.
        auto resumed = TreasureLadder::Resume(14, *ladder.GetSecondHalfBridge());
        std::set<int> ends;
        for (int x : {0, 2, 4, 6, 8}) ends.insert(ladder.MakePath({x, 0}, 18).back().x);
        EXPECT_EQ(ends, (std::set{0, 2, 4, 6, 8}));
        for (int x : {0, 2, 4, 6, 8}) EXPECT_EQ(resumed.MakePath({x, 13}, 18), ladder.MakePath({x, 13}, 18));

        auto first = ladder.MakePath({0, 0}, 13), second = ladder.MakePath({2, 0}, 13);
        for (auto at : ladder.MakeDifferenceSet(first, second))
            EXPECT_TRUE(at.y >= 6 && at.y < 13 && std::ranges::count(first, at) &&
                        !std::ranges::count(second, at));
        for (auto at : ladder.MakeComplementSet(first, second))
            EXPECT_TRUE(ladder.HasTile(at) && !std::ranges::count(first, at) &&
                        !std::ranges::count(second, at));
    }
}

TEST(HuntLadder, AResumedBoardHasTheBridgesThatWereTold) {
    ValueDatas bridges;
    // The key is the row, and bit x of the value is a bridge in column x. Bit 20 lies outside the
    // board and must not disturb the path.
    bridges.SetData(MakeValue(11, 1 << 1));
    bridges.SetData(MakeValue(12, 1 << 3 | 1 << 20));
    auto ladder = TreasureLadder::Resume(10, bridges);
    EXPECT_EQ(ladder.MakePath({0, 9}, 14),
              (TreasureLadder::Tiles{
                  {0, 9}, {0, 10}, {0, 11}, {1, 11}, {2, 11}, {2, 12}, {3, 12}, {4, 12}, {4, 13}, {4, 14}}));
    auto told = ladder.GetSecondHalfBridge();
    // Rows 11 to 13 are told, even row 13, which has no bridge and so the value 0.
    EXPECT_EQ(told->Datas.Count(), 3);
    EXPECT_EQ(told->GetData(11)->nValueNum, 2);
    EXPECT_EQ(told->GetData(13)->nValueNum, 0);
}

TEST(HappyHours, AreThoseOfTheDevice) {
    // On a device in Greenwich slot 0 begins at 15 and slot 1 at 21. 19800 seconds are 5:30, which
    // makes 20:30, and past midnight 2:30.
    EXPECT_EQ(HappyHourText(0, 9, 19800), "20:30");
    EXPECT_EQ(HappyHourText(1, 9, 19800), "2:30");
    EXPECT_EQ(HappyHourText(0, 9, -12600), "11:30");
    EXPECT_EQ(HappyHourText(3, 9, 9 * 3600), "18");

    constexpr int AT_09_52 = 20'000 * 86'400 + 9 * 3600 + 52 * 60;  // on a device in Greenwich
    EXPECT_TRUE(ComesAgainToday(0, AT_09_52, 9, 0)) << "from 15 to 21";
    EXPECT_TRUE(ComesAgainToday(1, AT_09_52, 9, 0)) << "from 21 on";
    EXPECT_FALSE(ComesAgainToday(2, AT_09_52, 9, 0)) << "it was from 3 to 9";
}

TEST_F(MiniGameRules, ThrowsReadTheTableInTurnAndBeginAgainAtItsEnd) {
    // A throw reads the row after the seed: 199, 200, then 1 again.
    SnowRules::Batch batch{.seed = 198};
    for (int index : {199, 200, 1}) {
        auto& row = DataMain_Event_Throw_RT::Instance()->GetResource(index)->excelData;
        EXPECT_EQ(batch.Throw().damage, row.normal_damage * (row.critical_judgement > 0 ? 2 : 1));
    }
    EXPECT_EQ(batch.Next().seed, 1);
    EXPECT_EQ(batch.Next().Damage(), 0);
    EXPECT_EQ(SnowRules::TopTenthsOfPercent(15, 1000), 15);
    // A third of a tenth still counts as one, and an empty ranking gives 0 instead of a division
    // by zero.
    EXPECT_EQ(SnowRules::TopTenthsOfPercent(1, 3000), 1);
    EXPECT_EQ(SnowRules::TopTenthsOfPercent(1, 0), 0);
}

TEST_F(MiniGameRules, EachBingoLineTakesItsFiveFields) {
    const std::pair<int, std::vector<int>> lines[] = {
        {1, {5, 6, 7, 8, 9}}, {7, {2, 7, 12, 17, 22}}, {10, {0, 6, 12, 18, 24}}, {11, {4, 8, 12, 16, 20}}};
    for (auto& [full, cells] : lines) {
        ValueDatas stamped;
        for (int cell : cells) stamped.SetData(MakeValue(cell, 1));
        for (int line = 0; line < BingoRules::LINES; ++line)
            EXPECT_EQ(BingoRules::IsLineStamped(stamped, line), line == full);
    }
}

}  // namespace
