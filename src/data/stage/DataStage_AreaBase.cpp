/*
 * Holds the areas and adds up how many stages a mode has. The mode arrives as a number and is
 * turned into eAreaModeType when the row is loaded, so counting works only after that step.
 */
#include "data/stage/DataStage_AreaBase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Area, readRegion, area_index, mode, difficulty, ui_area_id, prev_stage, area_open_3star,
         start_stage, start_stage_vol, areaname, area_bg_img_prefab, rift_chance, exp_reward_rate,
         silver_reward_rate, rift_first_reward_id, rift_first_reward_count, rift_join_require_person,
         rift_hero_ui_on, rift_join_reward_id, rift_join_reward_count, rift_join_guide_id, rift_open_time,
         rift_enter_count, ranged_hero_surrender, area_group, enemystat_labyrinth)
}

TABLE(DataStage_AreaBase)
    .Key("area_index")
    .Texts("areaname")
    .Refers("difficulty", "DataStage_Difficulty")
    .Refers("prev_stage, start_stage", "DataStage_StageBase", "mode=1")
    .Refers("area_open_3star", "DataStage_AreaBase")
    .Refers("rift_first_reward_id, rift_join_reward_id", "DataItem_Item")
    .Pictures("area_bg_img_prefab");

// Negative volumes count as 0 so that they cannot reduce the total: areas with 10, -1 and 5 stages
// give 15. A mode without areas gives 0.
int DataStage_AreaBase::GetStageCount(AreaModeType eModeType) {
    int count = 0;
    for (auto& area : GetResEnumerator())
        if (area.eAreaModeType == eModeType) count += std::max(area.excelData.start_stage_vol, 0);
    return count;
}
