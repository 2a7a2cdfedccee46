/*
 * Feeds tables of plain values to the free functions of the arena rules and compares the answers.
 * The cases sit at the edges where a rule changes, and dates are turned into whole seconds first,
 * since the season rules count in those.
 */
#include <gtest/gtest.h>

#include "engine/base/Calendar.h"
#include "menus/arena/ArenaRules.h"

using namespace ArenaRules;

static int ArenaMidnight(int year, int month, int day) {
    return static_cast<int>(DateTime{year, month, day}.Seconds());
}

TEST(ArenaRulesTest, StarsRunInTensUpToAHundred) {
    // The first entry names its type and the others take it over. 23 stars fall back to 20, while
    // 130 stays on 90, the last step.
    for (auto [stars, base] : {std::pair{0, 0}, {9, 0}, {10, 10}, {23, 20}, {95, 90}, {130, 90}})
        EXPECT_EQ(StarStepBase(stars), base) << stars;
}

TEST(ArenaRulesTest, TheStripShowsThreeRewardsAndBeginsAtTheOneBefore) {
    // The strip's second number is the requirement just before the first reward shown: with 5, 10,
    // 15, 20 and 15 stars it begins at index 1 and holds 5.
    const struct {
        std::vector<int> required;
        int stars;
        StarStrip strip;
    } cases[] = {
        {{1, 2, 3, 4, 5, 6, 7}, 2, {0, 0}}, {{1, 2, 3, 4, 5, 6, 7}, 4, {3, 3}},
        {{1, 2, 3, 4, 5, 6, 7}, 9, {4, 4}}, {{5, 10, 15}, 15, {0, 0}},
        {{5, 10, 15, 20}, 15, {1, 5}},      {{5}, 7, {0, 0}},
    };
    for (auto& [required, stars, strip] : cases) EXPECT_EQ(StarStripOf(required, stars), strip) << stars;
}

TEST(ArenaRulesTest, WeeksBeginOnMondayAndWithTheYear) {
    EXPECT_EQ(DateTime::FromSeconds(ArenaMidnight(2027, 1, 1)).WeekOfYear(), 1);  // a Friday
    // One second before Monday the 4th is still week 1, although that week had just three days.
    EXPECT_EQ(DateTime::FromSeconds(ArenaMidnight(2027, 1, 4) - 1).WeekOfYear(), 1);
    EXPECT_EQ(DateTime::FromSeconds(ArenaMidnight(2027, 1, 4)).WeekOfYear(), 2);
    EXPECT_EQ(DateTime::FromSeconds(ArenaMidnight(2026, 12, 31)).WeekOfYear(), 53);
}

TEST(ArenaRulesTest, SeasonsAreCountedWithinTheirYear) {
    constexpr int WEEK = 7 * 24 * 60 * 60;
    int origin = ArenaMidnight(2026, 12, 11);
    const std::pair<int, SeasonWeek> cases[] = {
        {0, {}},
        {1, {2026, 1, 1}},
        {WEEK - 1, {2026, 1, 1}},
        {WEEK, {2026, 1, 2}},
        {3 * WEEK + 9, {2026, 2, 2}},
        {4 * WEEK + 1, {2027, 1, 1}},
    };
    for (auto [after, expected] : cases) EXPECT_EQ(SeasonWeekAt(origin, origin + after), expected) << after;
}

TEST(ArenaRulesTest, PercentsAreRoundedUpToATenth) {
    // A third of a hundred, 33.33, goes up to 33.4, but exact tenths must stay as they are.
    for (auto [exact, shown] :
         {std::pair{0.f, 0.1f}, {1.f, 1.f}, {12.5f, 12.5f}, {100.f / 3, 33.4f}, {99.9f, 99.9f}})
        EXPECT_FLOAT_EQ(TopPercent(exact), shown);
}

TEST(ArenaRulesTest, TheHeraldGoesByTheHealthThatIsLeft) {
    using enum _tagGAME_RESULT_TYPE;
    // 0.85 still gets the second line, 0.84 the third.
    for (auto [health, line] :
         {std::pair{0.97f, 22391}, {0.85f, 22392}, {0.84f, 22393}, {0.4f, 22394}, {0.f, 22395}})
        EXPECT_EQ(CommentOn(WIN, health), line) << health;
    EXPECT_EQ(CommentOn(LOSE, 1), 22396);
    EXPECT_EQ(CommentOn(DRAW, 1), 22398);
}
