/*
 * Checks the guild tables that turn a number into rows: experience into a level, war power into a
 * grade, a raid stage into its rounds. The tests fill a table with JSON rows through Table, ask it
 * at the edges of its ranges, and read m_log or Count where reports matter.
 */
#include "data/guild/DataGuild_Guild_Level.h"
#include "data/guild/DataGuild_Guild_Raid_AddReward.h"
#include "data/guild/DataGuild_Guild_War_Grade.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, AGuildHasTheLastLevelWhoseExperienceItReached) {
    auto& levels = Table<DataGuild_Guild_Level>(R"([{"guild_level": 1},
        {"guild_level": 2, "guild_exp": 100}, {"guild_level": 3, "guild_exp": 300}])");
    const std::pair<int, int> cases[] = {{0, 1}, {99, 1}, {100, 2}, {299, 2}, {300, 3}, {2'000'000'000, 3}};
    for (auto [exp, level] : cases) EXPECT_EQ(levels.GetGuildExpLevel(exp), level) << exp;
    EXPECT_EQ(m_log.size(), 0u);
    // An experience below the first level has no row, yet the level still falls back to 1. Both
    // calls report it, hence the count of 2.
    EXPECT_FALSE(levels.GetResourceByGuildExp(-1));
    EXPECT_EQ(levels.GetGuildExpLevel(-1), 1);
    EXPECT_EQ(Count("*** Error DataGuild_Guild_Level GetResourceByPlayerExp [-1] Count[3]"), 2);
    EXPECT_EQ(levels.GetGuildMaxLevel(), 3);
    EXPECT_EQ(levels.GetGuildExpByLevel(3), 300);
    EXPECT_EQ(levels.GetGuildExpByLevel(4), 0);
}

TEST_F(TablesTest, TheFirstGradeThatHoldsAPowerCounts) {
    auto& grades = Table<DataGuild_Guild_War_Grade>(R"([
        {"guildwar_grade_index": 100, "guildwar_grade_max": 999},
        {"guildwar_grade_index": 200, "guildwar_grade_min": 1000, "guildwar_grade_max": 4999},
        {"guildwar_grade_index": 300, "guildwar_grade_min": 4999, "guildwar_grade_max": 5000}])");
    // Both ends of a range belong to the grade. 4999 lies in grades 200 and 300, so the earlier
    // row wins; -1 and 5001 lie in none.
    const std::pair<int, int> cases[] = {{-1, 0},     {999, 100},  {1000, 200},
                                         {4999, 200}, {5000, 300}, {5001, 0}};
    for (auto [power, grade] : cases) {
        auto found = grades.GetResourceByGuildPower(power);
        EXPECT_EQ(found ? found->excelData.guildwar_grade_index : 0, grade) << power;
    }
}

TEST_F(TablesTest, RoundsOfAStageHaveARewardForEachWeek) {
    auto& rounds = Table<DataGuild_Guild_Raid_AddReward>(R"([
        {"stageindex": 5, "round": 2, "round_r0": 10, "round_r23": 33}, {"stageindex": 6, "round": 1},
        {"stageindex": 5, "round": 1}, {"stageindex": 5, "round": 2}])");
    // The last row repeats stage 5, round 2 and is not counted; the first one keeps its place and
    // its values.
    ASSERT_EQ(rounds.GetMultiKeyEnumerator(5).Count(), 2);
    auto& weeks = rounds.GetMultiKeyEnumerator(5)[0].listWeekRewardData;
    ASSERT_EQ(weeks.size(), 24u);
    EXPECT_EQ(weeks[0], 10);
    EXPECT_EQ(weeks[23], 33);
    EXPECT_EQ(rounds.GetMultiKeyEnumerator(7).Count(), 0);
}

}  // namespace
