/*
 * Exercises stage lookups that join several tables, and player-dependent checks for gates,
 * navigation, replays and talismans. The fixture loads two stages sharing one round group, and
 * single tests add the tables they need. The rows contain deliberate gaps, such as a missing round
 * and an unknown hero, so the expected numbers also show what gets skipped.
 */
#include "util/stage/StageQueries.h"

#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "tests/state/PlayerTest.h"
#include "util/arena/ArenaChecks.h"
#include "util/labyrinth/SeenTalismans.h"

namespace {

class StageQueries : public PlayerTest {
protected:
    StageQueries() {
        Table("DataStage_StageBase",
              R"([{"Index": 11, "area": 1, "difficulty": 1, "roundgroup_id": 5, "roundgroup_vol": 3,
            "monsterlv": 10, "monsterstargrade": 2}, {"Index": 12, "roundgroup_id": 5, "roundgroup_vol": 1}])");
        Table("DataStage_Roundgroup",
              R"([{"roundgroup_Index": 5, "roundgroup_round": 1, "monstergroup_id": 1},
            {"roundgroup_Index": 5, "roundgroup_round": 3, "monstergroup_id": 2}])");
        // Hero 99 has no row in the hero table. Group 1 names no leader, while in group 2 the
        // leader is slot 2.
        Table("DataStage_StageMonsterGroupBase",
              R"([{"group_index": 1, "mon_01_id": 7, "mon_06_id": 8, "mon_06_grade": 3},
            {"group_index": 2, "mon_leader": 2, "mon_01_id": 99, "mon_02_id": 8, "mon_02_lv": 5, "mon_02_grade": 1, "mon_03_id": 7}])");
        Table("DataHero_HeroBase", R"([{"id": 7, "type": 1}, {"id": 8, "type": 1}])");
    }
};

TEST_F(StageQueries, OnlyMonstersThatExistCountAndLead) {
    // Rounds 1 and 3 contribute two known heroes each; round 2 has no row, so it is logged and
    // adds nothing.
    EXPECT_EQ(UtilFunction::GetStageTotalMonsterCount(11), 4);
    EXPECT_TRUE(Logged("nStageIndex=11, roundgroup_id=5, round=2"));
    HeroData leader;
    UtilFunction::GetStageLeaderHero(12, leader);
    EXPECT_EQ(leader.HeroID, 0);
    UtilFunction::GetStageLeaderHero(11, leader);
    // The leader's slot adds to the stage's values: level 10 + 5 = 15 and grade 2 + 1 = 3. Slot 2
    // is counted by position, so the unknown hero in slot 1 does not shift it.
    EXPECT_EQ(std::tuple(leader.HeroID, leader.Level, leader.StarGrade), std::tuple(8, 15, 3));
}

TEST_F(StageQueries, TheGuildsBossHasItsOwnLevelAndTheStagesStrength) {
    Table("DataGuildbossraid_Guildbossraid_Boss", R"([{"index": 1, "type": 2, "level": 40, "heroid": 8}])");
    Table("DataStage_StageCorrectionBase", R"([{"Index": 11, "hp": 1, "boss_hp": 500}])");
    auto boss = UtilFunction::GetGuildRaidBossHeroUnitData(11);
    ASSERT_TRUE(boss);
    // The level 40 comes from the boss row instead of the stage's 10, and the HP correction from
    // boss_hp, not hp.
    EXPECT_EQ(std::tuple(boss->nUnitIndex, boss->nUnitLevel, boss->nUnitStarGrade, boss->nCorrectionHP),
              std::tuple(8, 40, 5, 500));
}

TEST_F(StageQueries, GatesOpenWithTheirStages) {
    Table("DataStage_Difficulty", R"([{"difficulty_index": 1}])");
    Table("DataStage_AreaBase", R"([{"area_index": 1, "start_stage": 11, "start_stage_vol": 2},
        {"area_index": 2, "difficulty": 2, "area_open_3star": 1, "prev_stage": 11}])");
    // Stage 0, a stage without an area and a stage without a row do not block the player, even
    // before anything is cleared.
    for (int holdsNobody : {0, 12, 13}) EXPECT_TRUE(UtilFunction::CheckGame_StageClear(holdsNobody, 0));
    EXPECT_FALSE(UtilFunction::CheckGame_StageClear(11, 0) || UtilFunction::CheckGame_OpenContents(2));
    // Clearing 11 opens area 2, whose prev_stage it is. Clearing 12 with 2 is not enough for the
    // all-clear check; the one-argument Clear below is.
    Clear(11), Clear(12, 2);
    EXPECT_TRUE(UtilFunction::CheckGame_StageClear(11, 0) && UtilFunction::CheckGame_OpenContents(2));
    EXPECT_FALSE(UtilFunction::DifficultyCheckAllClearArea(2));
    Clear(12);
    EXPECT_TRUE(UtilFunction::DifficultyCheckAllClearArea(2));
}

TEST_F(StageQueries, ClosingTheMessageLeadsToTheWorldMap) {
    for (auto* scene : {"OpTypedPopup", "Other", "ZiVuriScreen_Area"}) Scene(scene);
    SSSceneManager::PopUp("Other");
    UtilFunction::gotoArea(20891);
    Run(1);
    SSSceneManager::Close();
    Run(1);
    // Close is called once, yet no popup may remain, so the one opened before gotoArea has to go
    // as well.
    EXPECT_EQ(std::pair(SSSceneManager::GetTopSceneName(), SSSceneManager::GetPopUpCount()),
              std::pair(std::string("ZiVuriScreen_Area"), 0));
}

TEST_F(StageQueries, OldAndBrokenReplaysAreRefused) {
    Tune({{"c_arena_battle_record_replay_condition_check_date", 100}});
    EXPECT_FALSE(UtilFunction::CheckReplayDataAndShowToolTip(nullptr));
    // The check date itself is still accepted, 99 is too old, and a nonzero error does not always
    // refuse: 3 does, 4 does not.
    for (auto [date, error, plays] :
         {std::tuple(100, 0, true), {99, 0, false}, {100, 3, false}, {100, 4, true}}) {
        auto replay = New<ReplayData>();
        replay->nRegDate = date;
        replay->nReplayDataError = error;
        EXPECT_EQ(UtilFunction::CheckReplayDataAndShowToolTip(replay), plays) << date << " " << error;
    }
}

TEST_F(StageQueries, TalismansAreSeenOneByOne) {
    // Having seen 12 must not mark 2 as seen, so indexes have to match whole. Index 3 is added
    // twice, yet one deletion makes it new again.
    for (int index : {12, 3, 3}) UtilFunction::SetCheckedTalisman(index);
    EXPECT_TRUE(UtilFunction::CheckNewTalisman(2));
    UtilFunction::DeleteCheckedTalisman(3);
    EXPECT_TRUE(UtilFunction::CheckNewTalisman(3));
    EXPECT_FALSE(UtilFunction::CheckNewTalisman(12));
    // Index 0 stands for the whole list: deleting it makes 12 new again.
    UtilFunction::DeleteCheckedTalisman(0);
    EXPECT_TRUE(UtilFunction::CheckNewTalisman(12));
}

}  // namespace
