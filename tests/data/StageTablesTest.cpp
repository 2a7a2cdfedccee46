/*
 * Checks stage, tower, arena and theme tables, each filled with just the rows that tell two rules
 * apart. Much of it concerns limits: whether an end belongs to its band, what happens beyond the
 * last one, and which row wins when two fit. The rest follows how columns turn into lists, colours
 * and texts. Text tables are loaded before the tables that use them, because their descriptions
 * are already filled in when a row is read.
 */
#include "data/message/MessageTable.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_Empower.h"
#include "data/stage/DataStage_Empower_Group.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/DataStage_Tower_Rank.h"
#include "data/stage/arena/DataStage_Arena_Rage_Mode.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "data/stage/arena/DataStage_Arena_Stat_Adjust.h"
#include "data/stage/arena/DataStage_Arena_Week_Buff.h"
#include "data/theme/DataTheme_MapTheme.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, AStageHasThreeStarsAndSixRewards) {
    auto& stages = Table<DataStage_StageBase>(
        R"([{"Index": 100101, "stage_cleartype": 1, "starrank_3": 2, "starrank_3_param": 4, "reward_draw_2": 30}])");
    auto stage = stages.GetResource(100101);
    EXPECT_EQ(stage->eStageClearType, DataStage_StageBase::StageClearType::BOSS_WAR);
    ASSERT_EQ(stage->lStageStarRank.size(), 3u);
    EXPECT_EQ(stage->lStageStarRank[0].eStageStarRankType, DataStage_StageBase::StageStarRankType::CHECK_WIN);
    EXPECT_EQ(stage->lStageStarRank[2].eStageStarRankType,
              DataStage_StageBase::StageStarRankType::Check_DEAD_COUNT);
    EXPECT_EQ(stage->lStageStarRank[2].nStageStarRankParam, 4);
    // Rewards keep their slots: the second column stays second and the others are 0, so the
    // position tells which draw is meant. A star without a type counts as CHECK_WIN.
    EXPECT_EQ(stage->lStageRewardID, std::vector<int>({0, 30, 0, 0, 0, 0}));
}

TEST_F(TablesTest, RoundsCountFromOne) {
    auto& rounds =
        Table<DataStage_Roundgroup>(R"([{"roundgroup_Index": 101, "roundgroup_round": 1, "map_id": 1},
        {"roundgroup_Index": 101, "roundgroup_round": 12, "map_id": 12}])");
    // Rounds below 1 are read as round 1 instead of failing.
    for (int round : {-3, 0, 1}) EXPECT_EQ(rounds.GetResource(101, round)->excelData.map_id, 1);
    EXPECT_EQ(rounds.GetResource(101, 12)->excelData.map_id, 12);
    // The key has six digits for the group and two for the round. A longer group number isn't cut,
    // as the message for 1234567 shows.
    EXPECT_EQ(rounds.GetResource("000101_12")->excelData.map_id, 12);
    EXPECT_FALSE(rounds.GetResource(1234567, 2));
    EXPECT_EQ(Count("GetResource [1234567_02] Count[2]"), 1);
    EXPECT_FALSE(rounds.GetResource(""));
}

TEST_F(TablesTest, AGroupOfMonstersHasSixPlaces) {
    auto& groups = Table<DataStage_StageMonsterGroupBase>(
        R"([{"group_index": 1, "mon_02_id": 5, "mon_02_respawn_pos": 6, "mon_02_grade": 7, "mon_02_lv": 8}])");
    auto monsters = groups.GetResource(1)->listStageMonsterInfo;
    // Empty places stay in the list, so the second monster is at index 1 even though the first is
    // missing.
    ASSERT_EQ(monsters.size(), 6u);
    EXPECT_EQ(monsters[0].nIndex, 0);
    auto& [id, place, grade, level] = monsters[1];
    EXPECT_EQ((std::vector{id, place, grade, level}), (std::vector{5, 6, 7, 8}));
}

TEST_F(TablesTest, AreasCountTheStagesOfAMode) {
    auto& areas = Table<DataStage_AreaBase>(R"([{"area_index": 1, "mode": 1, "start_stage_vol": 10},
        {"area_index": 2, "mode": 1, "start_stage_vol": -4}, {"area_index": 3, "mode": 5, "start_stage_vol": 3},
        {"area_index": 4, "mode": 1, "start_stage_vol": 5}])");
    // Only areas of the asked mode count, and a negative number of stages is left out: 10 + 5
    // gives 15, where adding the -4 would give 11.
    EXPECT_EQ(areas.GetStageCount(AreaModeType::Explore), 15);
    EXPECT_EQ(areas.GetStageCount(AreaModeType::GuildDungeon), 0);
}

TEST_F(TablesTest, DifficultiesHaveColours) {
    auto& difficulties = Table<DataStage_Difficulty>(R"([
        {"difficulty_index": 1, "difficulty_textcolor": "255, 128,0", "worldmap_textcolor": "255,128"},
        {"difficulty_index": 2, "difficulty_textcolor": "red,0,0", "worldmap_textcolor": "510,0,0,9"}])");
    // Each part is divided by 255 and blanks are ignored. Too few parts, or one that isn't a
    // number, give the default colour as a whole.
    EXPECT_EQ(difficulties.GetResource(1)->cDifficulty_textcolor, (Color{1, 128 / 255.f, 0, 1}));
    EXPECT_EQ(difficulties.GetResource(1)->cWorldmap_textcolor, Color());
    EXPECT_EQ(difficulties.GetResource(2)->cDifficulty_textcolor, Color());
    // Values above 255 aren't held back, so 510 becomes 2. A fourth part is ignored and alpha
    // stays 1.
    EXPECT_EQ(difficulties.GetResource(2)->cWorldmap_textcolor, (Color{2, 0, 0, 1}));
}

TEST_F(TablesTest, PowersComeInGroups) {
    Table<MessageData_StringTable>(R"([{"StringKey": "1", "English": "{10} {17} {50} {70}"}])");
    auto& powers = Table<DataStage_Empower>(R"([{"index": 1, "desc": "1", "sub_act1_param1": 10,
        "sub_act1_target_number": 17, "sub_act5_param1": 40, "sub_act3_system_efx": "b",
        "sub_act1_system_efx": "a"}])");
    // Place {70} shows the first number of sub_act5, as in a skill's text. Place {17} shows 0 here
    // although the row has a target number.
    EXPECT_EQ(powers.GetResource(1)->excelData.desc, "10 0 0 40");
    EXPECT_EQ(powers.GetResource(1)->listSystemEffect.size(), 2u);

    auto& groups = Table<DataStage_Empower_Group>(R"([{"index": 5, "group_index": 1, "empower_index": 1},
        {"index": 6, "group_index": 2, "empower_index": 2}, {"index": 7, "group_index": 1, "empower_index": 3}])");
    std::vector<int> first;
    // Several rows share a group and are walked in table order. The index is still a key of its
    // own, so row 7 can be asked for directly.
    for (auto& member : groups.GetMultiKeyEnumerator(1)) first.push_back(member.excelData.empower_index);
    EXPECT_EQ(first, std::vector<int>({1, 3}));
    EXPECT_EQ(groups.GetMultiKeyEnumerator(3).Count(), 0);
    EXPECT_EQ(groups.GetResource(7)->excelData.empower_index, 3);
}

TEST_F(TablesTest, ATowerHasOtherStagesEveryMonth) {
    auto& areas =
        Table<DataStage_AreaBase>(R"([{"area_index": 1, "start_stage": 50000, "start_stage_vol": 4}])");
    // The area starts at 50000 and has 4 stages, which makes its floors the rows 50001 to 50004.
    // The rows just before and after carry stages 70 and 75 to show that they don't belong to it,
    // and 50003 is left out on purpose.
    auto& floors = Table<DataStage_Tower_Floor>(R"([{"index": 50000, "floor": 9, "month_02": 70},
        {"index": 50001, "floor": 1, "month_02": 71, "month_12": 81}, {"index": 50002, "floor": 2, "month_02": 72},
        {"index": 50004, "floor": 4, "month_02": 72}, {"index": 50005, "floor": 5, "month_02": 75}])");
    auto& tower = *areas.GetResource(1);
    // Months count from 0, so month 1 reads month_02 and month 11 reads month_12. Stage 72 is on
    // floors 2 and 4 in that month, and the lower one is given.
    EXPECT_EQ(floors.GetResourceByStage(tower, 1, 72)->excelData.floor, 2);
    EXPECT_EQ(floors.GetResourceByStage(tower, 11, 81)->excelData.floor, 1);
    for (int stage : {70, 75}) EXPECT_FALSE(floors.GetResourceByStage(tower, 1, stage));
    // Months outside 0 to 11 have no column and find nothing.
    for (int month : {-1, 12}) EXPECT_FALSE(floors.GetResourceByStage(tower, month, 71));

    // Stage 71 is floor 1 this month: it counts as a retry when the last argument is 2, but not
    // when it is 1.
    EXPECT_TRUE(floors.CheckRetryTowerMode(tower, 1, 71, 2));
    EXPECT_FALSE(floors.CheckRetryTowerMode(tower, 1, 71, 1));
    // The floor is added to the area's start, so 4 leads to row 50004 and its stage 72. Row 50003
    // doesn't exist, so 3 gives 0.
    EXPECT_EQ(floors.GetNextTowerStageIndex(tower, 1, 4), 72);
    EXPECT_EQ(floors.GetNextTowerStageIndex(tower, 1, 3), 0);
    EXPECT_TRUE(m_log.empty());
}

TEST_F(TablesTest, RanksHaveBands) {
    auto& tower = Table<DataStage_Tower_Rank>(R"([{"rank_index": 1, "rank_prob_max": 99},
        {"rank_index": 2, "rank_prob_min": 100, "rank_prob_max": 299}])");
    // Both ends belong to a band, and a ratio above the last band still gets the last rank.
    const std::pair<int, int> tower_ranks[] = {{0, 1}, {99, 1}, {100, 2}, {299, 2}, {5000, 2}};
    for (auto [ratio, rank] : tower_ranks) EXPECT_EQ(tower.GetRankRatio(ratio)->excelData.rank_index, rank);

    auto& arena = Table<DataStage_Arena_Rank_Reward>(R"([
        {"rank_index": 1, "rank_origin_id": 1, "rank_require_pt_max": 99},
        {"rank_index": 2, "rank_origin_id": 1, "rank_require_pt_min": 50, "rank_require_pt_max": 199},
        {"rank_index": 4, "rank_origin_id": 2, "rank_require_pt_min": 200, "rank_require_pt_max": 900,
         "rank_require_master_prob_min": 1, "rank_require_master_prob_max": 10},
        {"rank_index": 3, "rank_origin_id": 1, "rank_require_pt_min": 200, "rank_require_pt_max": 900}])");
    // Where bands overlap the earlier row wins: 99 points fit ranks 1 and 2 and give 1. With 300
    // points, ratio 10 still fits rank 4 but 11 doesn't and falls through to rank 3, so rank 4 has
    // to stand before it. 999 points lie above all bands and get the last row.
    const std::array<int, 3> arena_ranks[] = {
        {99, 5, 1}, {100, 5, 2}, {300, 10, 4}, {300, 11, 3}, {999, 5, 3}};
    for (auto [points, ratio, rank] : arena_ranks)
        EXPECT_EQ(arena.GetRankPoint(points, ratio)->excelData.rank_index, rank) << points;
    ASSERT_EQ(arena.GetMultiKeyEnumerator(1).size(), 3u);
    EXPECT_EQ(arena.GetMultiKeyEnumerator(1)[2]->excelData.rank_index, 3);
}

TEST_F(TablesTest, TheEndOfAnArenaBattleChangesTheUnits) {
    Table<MessageData_StringTable>(R"([{"StringKey": "1", "English": "+{0} -{1}"}])");
    auto& rage = Table<DataStage_Arena_Rage_Mode>(R"([{"arena_type": 2, "arena_total_hp_rate": 30},
        {"arena_type": 2, "arena_total_hp_rate": 70, "arena_stat_message": "1", "arena_stat_msg_number_01": 5}])");
    // A rate equal to the limit still counts. At 20 and 30 both rows would fit, and the one with
    // the limit of 70 is given although it comes second.
    for (float rate : {20.f, 30.f, 50.f, 70.f})
        EXPECT_EQ(rage.FindStatAdjustByHPRate(2, rate)->excelData.arena_total_hp_rate, 70);
    EXPECT_FALSE(rage.FindStatAdjustByHPRate(2, 70.5f));
    EXPECT_FALSE(rage.FindStatAdjustByHPRate(1, 10));
    // A number the row leaves out is shown as 0.
    EXPECT_EQ(rage.GetResource(2, 70)->excelData.arena_stat_message, "+5 -0");

    auto& turns = Table<DataStage_Arena_Stat_Adjust>(
        R"([{"arena_type": 1, "arena_turn_left": 10}, {"arena_type": 1, "arena_turn_left": 5}])");
    // Here the limit itself doesn't count: 5 turns left find the row for 10, not the one for 5,
    // and 10 turns left find nothing.
    EXPECT_EQ(turns.FindStatAdjustByTurn(1, 5)->excelData.arena_turn_left, 10);
    EXPECT_FALSE(turns.FindStatAdjustByTurn(1, 10));
}

TEST_F(TablesTest, SomeHeroesFightBetterThisWeek) {
    Table<MessageData_StringTable>(R"([{"StringKey": "22714", "English": "* {0}"},
        {"StringKey": "atk", "English": "Attack +{0}"}, {"StringKey": "spd", "English": "Speed +{0}"}])");
    auto& weeks = Table<DataStage_Arena_Week_Buff>(R"([{"week": 1, "readRegion": "jp"}, {"week": 1,
        "buff_hero02_index": 8, "buff_system_efx01": "atk", "buff_system_efx_value01": 20,
        "buff_system_efx02": "spd", "buff_system_efx_value02": 5}])");
    // The first row is for another region and isn't kept, so it can't hide the second one of the
    // same week.
    EXPECT_EQ(weeks.GetReourceCount(), 1);
    auto week = weeks.GetResource(1);
    EXPECT_EQ(week->aBuffHeroIndex, std::vector<int>({0, 8, 0}));
    // Each effect's text is filled with its value first, "Attack +20", and then put into text
    // 22714. The lines are joined without a break after the last.
    EXPECT_EQ(week->sHeroBuffDesc, "* Attack +20\n* Speed +5");
    EXPECT_EQ(week->lSystemEffectValue[1]->SystemEffectID, "spd");
    EXPECT_EQ(week->lSystemEffectValue[1]->SystemEffectValue1, 5);
    EXPECT_EQ(week->lSystemEffectValue[1]->eSystemEffectTarget, SystemEffectTargetType::Attacker);
}

TEST_F(TablesTest, AThemeNamesThePiecesOfItsBlocks) {
    auto& themes = Table<DataTheme_MapTheme>(R"([
        {"Index": 1, "map_ambient_color": "#FF000080", "map_side_c1": "a\r\n\r\nb\n", "map_top_s4": "c"},
        {"Index": 2, "map_ambient_color": "FFF", "map_top_s2": "d"}])");
    auto theme = themes.GetResource(1);
    // The last two digits are the alpha: hexadecimal 80 is 128, divided by 255.
    EXPECT_EQ(theme->mapAmbientColor, (Color{1, 0, 0, 128 / 255.f}));
    // A cell can name several pieces, one on each line; either kind of line break works and empty
    // lines are dropped. The outer list has four places, so a name in map_top_s4 stays fourth.
    EXPECT_EQ(theme->listMapSideC, (DataTheme_MapTheme::Names{{"a", "b"}, {}, {}, {}}));
    EXPECT_EQ(theme->listMapTopS, (DataTheme_MapTheme::Names{{}, {}, {}, {"c"}}));
    EXPECT_EQ(theme->listMapTopC.size(), 4u);
    // A colour without the leading sign gives the default. This theme's list has no places at all,
    // though map_top_s2 is given.
    EXPECT_EQ(themes.GetResource(2)->mapAmbientColor, Color());
    EXPECT_TRUE(themes.GetResource(2)->listMapTopS.empty());
}

}  // namespace
