/*
 * Checks the tower calendar in the region's local time: half-monthly hard seasons with a rest
 * between them, opening days coded as decimal digits, and the percentage shown for a rank.
 * Expected dates go through At, because the functions work in GMT seconds.
 */
#include "util/stage/TowerSeasons.h"

#include "framework/time/ServerTime.h"
#include "tests/GameTest.h"

using namespace TowerSeasons;

namespace {

class TowerCalendar : public GameTest {
protected:
    /// A time of the region, as GMT seconds.
    static int At(DateTime time) {
        return static_cast<int>(time.Seconds()) - UtilFunction::GetResionOffSetTime() * 3600;
    }
};

TEST_F(TowerCalendar, TheHardTowerRestsBetweenItsSeasons) {
    const struct {
        DateTime now, start, end;
        bool isOpen, isSettled;
    } CASES[] = {
        {{2027, 3, 10, 12}, {2027, 3, 1}, {2027, 3, 13, 22}, true, false},
        {{2027, 3, 13, 21, 59}, {2027, 3, 1}, {2027, 3, 13, 22}, true, false},
        {{2027, 3, 13, 22}, {2027, 3, 15}, {2027, 3, 13, 22}, false, false},
        {{2027, 3, 14, 1}, {2027, 3, 15}, {2027, 3, 13, 22}, false, true},
        {{2027, 3, 15}, {2027, 3, 15}, {2027, 3, 27, 22}, true, false},
        {{2027, 12, 28, 9}, {2028, 1, 1}, {2027, 12, 27, 22}, false, true},
    };
    for (auto& [now, start, end, isOpen, isSettled] : CASES) {
        SCOPED_TRACE(FormatTime("yyyy-MM-dd HH:mm", now));
        HardSeason season = HardSeasonAt(At(now));
        EXPECT_EQ(season.start, At(start));
        EXPECT_EQ(season.end, At(end));
        EXPECT_EQ(season.IsOpenAt(At(now)), isOpen);
        EXPECT_EQ(season.IsSettledAt(At(now)), isSettled);
    }
    // This value is not converted by At: it holds the region's calendar time. It moves the start
    // from the 1st to the 12th.
    auto begin = static_cast<int>(DateTime{2027, 3, 12}.Seconds());
    EXPECT_EQ(HardSeasonAt(At({2027, 3, 10}), begin).start, At({2027, 3, 12}));
}

TEST_F(TowerCalendar, ATowerOfAnElementOpensOnItsDays) {
    int saturday = At({2027, 1, 16, 15});
    // The digits run from Sunday on the left to Saturday on the right. An opening is the day's
    // midnight, so today's may already have passed; with no day set the result is eight days
    // ahead.
    EXPECT_EQ(NextOpening(1000001, saturday), At({2027, 1, 16}));
    EXPECT_EQ(NextOpening(1000000, saturday), At({2027, 1, 17}));
    EXPECT_EQ(NextOpening(100000, saturday), At({2027, 1, 18}));
    EXPECT_EQ(NextOpening(0, saturday), At({2027, 1, 24}));
}

TEST(TowerRanks, TheTopPercentageIsRoundedUpToATenth) {
    // The share counts those ahead of the rank: 6 of 500 gives 5 / 500 = 1%, and 2 of 3 gives
    // 33.33, rounded up to 33.4. First place is raised from 0 to 0.1.
    const std::tuple<int, int, float> CASES[] = {{0, 500, -1}, {3, 0, 0},     {1, 500, 0.1f},
                                                 {6, 500, 1},  {2, 3, 33.4f}, {1000, 1000, 99.9f}};
    for (auto [rank, ranked, percent] : CASES) EXPECT_FLOAT_EQ(TopPercent(rank, ranked), percent) << rank;
}

}  // namespace
