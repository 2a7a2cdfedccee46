#pragma once
#include "data/Table.h"
#include "data/stage/AreaModeType.h"

namespace StructResource {

struct stResData_Area : stResDataClone {
    std::string readRegion;
    int area_index = 0, mode = 0, difficulty = 0;
    int ui_area_id = 0;       // the place on the world map
    int prev_stage = 0;       // opens the area
    int area_open_3star = 0;  // the area whose stages must all have three stars
    int start_stage = 0, start_stage_vol = 0;
    std::string areaname, area_bg_img_prefab;
    int rift_chance = 0, exp_reward_rate = 0, silver_reward_rate = 0;  // percent
    int rift_first_reward_id = 0, rift_first_reward_count = 0, rift_join_require_person = 0,
        rift_hero_ui_on = 0, rift_join_reward_id = 0, rift_join_reward_count = 0, rift_join_guide_id = 0,
        rift_open_time = 0, rift_enter_count = 0, ranged_hero_surrender = 0, area_group = 0,
        enemystat_labyrinth = 0;
};

}  // namespace StructResource

/// Stages that lie together, and the mode in which they are played.
/// The index of an adventure area is its difficulty and its place on the map: 102 is the second one.
class DataStage_AreaBase : public ItemData__BaseRes<StructResource::stResData_Area, DataStage_AreaBase, int> {
public:
    using AreaModeType = ::AreaModeType;

    struct groupData : TableRowOf<Row> {
        AreaModeType eAreaModeType{};

        void Init_Editor_LoadRow() override { eAreaModeType = static_cast<AreaModeType>(excelData.mode); }
    };

    int GetStageCount(AreaModeType eModeType);  // of all areas of that mode
};
