/*
 * Binds the stage table to its columns and to the tables it leads to, such as areas, rounds,
 * stories and items. The six reward_draw columns are gathered by the table declaration, while the
 * clear type and the star conditions are built from raw numbers when a row is loaded.
 */
#include "data/stage/DataStage_StageBase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Stage, Index, prev_stage, difficulty, area, next_area, stage, next_stage, stagename, cost,
         deck_slotcount, roundgroup_id, roundgroup_vol, stage_elemental, stage_cleartype, turn, starrank_1,
         starrank_1_param, starrank_2, starrank_2_param, starrank_3, starrank_3_param, monsterstargrade,
         monsterlv, story_in, story_out, help_msg_text, help_msg_text2, monster_count, exp_reward,
         silver_reward, ap_reward_id, crystal_reward_id, tuto_reward_id, reward_id, reward_draw_1,
         reward_draw_2, reward_draw_3, reward_draw_4, reward_draw_5, reward_draw_6, first_reward_id,
         first_reward_count, monster_hp_total, time_record_on_off)
}

// The names in these strings are the column names described above, so a renamed field must be
// changed in both places. In the reward list, position 0 is reward_draw_1.
TABLE(DataStage_StageBase)
    .Key("Index")
    .KeysFromOne()
    .Texts("stagename, help_msg_text, help_msg_text2")
    .List(&groupData::lStageRewardID, "reward_draw_{1-6}")
    .Refers("prev_stage, next_stage", "DataStage_StageBase")
    .Refers("difficulty", "DataStage_Difficulty")
    .Refers("reward_id, ap_reward_id, crystal_reward_id", "DataItem_Itemdrop")
    .Refers("area, next_area", "DataStage_AreaBase")
    .Refers("roundgroup_id", "DataStage_Roundgroup")
    .Refers("story_in, story_out", "DataMain_Story")
    .Refers("reward_draw_{1-6}, first_reward_id", "DataItem_Item");

void DataStage_StageBase::groupData::Init_Editor_LoadRow() {
    // The casts check nothing, so the order of the enums is part of the data format: a
    // stage_cleartype of 1 is BOSS_WAR, and a starrank of 2 is Check_DEAD_COUNT.
    eStageClearType = static_cast<StageClearType>(excelData.stage_cleartype);
    lStageStarRank = {{static_cast<StageStarRankType>(excelData.starrank_1), excelData.starrank_1_param},
                      {static_cast<StageStarRankType>(excelData.starrank_2), excelData.starrank_2_param},
                      {static_cast<StageStarRankType>(excelData.starrank_3), excelData.starrank_3_param}};
}
