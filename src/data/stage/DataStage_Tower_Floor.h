#pragma once
#include "data/Table.h"
#include "data/stage/DataStage_AreaBase.h"

namespace StructResource {

struct stResData_Tower_Floor : stResDataClone {
    int index = 0, floor = 0, monster_lv = 0, reward_exp = 0, quest_index = 0, reward_silver = 0,
        month_01 = 0, month_01_empower = 0, reward_item_01 = 0, reward_draw_01 = 0, reward_draw_count_01 = 0,
        month_02 = 0, month_02_empower = 0, reward_item_02 = 0, reward_draw_02 = 0, reward_draw_count_02 = 0,
        month_03 = 0, month_03_empower = 0, reward_item_03 = 0, reward_draw_03 = 0, reward_draw_count_03 = 0,
        month_04 = 0, month_04_empower = 0, reward_item_04 = 0, reward_draw_04 = 0, reward_draw_count_04 = 0,
        month_05 = 0, month_05_empower = 0, reward_item_05 = 0, reward_draw_05 = 0, reward_draw_count_05 = 0,
        month_06 = 0, month_06_empower = 0, reward_item_06 = 0, reward_draw_06 = 0, reward_draw_count_06 = 0,
        month_07 = 0, month_07_empower = 0, reward_item_07 = 0, reward_draw_07 = 0, reward_draw_count_07 = 0,
        month_08 = 0, month_08_empower = 0, reward_item_08 = 0, reward_draw_08 = 0, reward_draw_count_08 = 0,
        month_09 = 0, month_09_empower = 0, reward_item_09 = 0, reward_draw_09 = 0, reward_draw_count_09 = 0,
        month_10 = 0, month_10_empower = 0, reward_item_10 = 0, reward_draw_10 = 0, reward_draw_count_10 = 0,
        month_11 = 0, month_11_empower = 0, reward_item_11 = 0, reward_draw_11 = 0, reward_draw_count_11 = 0,
        month_12 = 0, month_12_empower = 0, reward_item_12 = 0, reward_draw_12 = 0, reward_draw_count_12 = 0;
};

}  // namespace StructResource

/// The floors of the towers. What waits there changes every month.
/// The floor k of a tower has the index of its area's `start_stage` + k.
class DataStage_Tower_Floor
    : public ItemData__BaseRes<StructResource::stResData_Tower_Floor, DataStage_Tower_Floor, int> {
public:
    /// Each list has a value for every month.
    struct groupData : TableRowOf<Row> {
        std::vector<int> listStageMonsterInfo;  // stages
        std::vector<int> listStageEmpowerInfo;  // groups of powers
        std::vector<int> listStageRewarditemInfo, listStageRewardDrawInfo, listStageRewardDrawCountInfo;
    };
    using Area = DataStage_AreaBase::groupData;

    auto GetResource(int index) { return FindResource(index); }  // the top floor has none above it

    // Months count from 0.

    /// The floor of a tower where that stage is played.
    Ptr<const groupData> GetResourceByStage(const Area& sAreaBase, int nMonth, int stageIndex);
    /// Whether that stage lies below the floor.
    bool CheckRetryTowerMode(const Area& sAreaBase, int nMonth, int stageIndex, int nClearFloor);
    /// The stage on that floor; 0 when there is no such floor.
    int GetNextTowerStageIndex(const Area& sAreaBase, int nMonth, int nClearFloor);

private:
    /// The first floor of a tower for which `test(floor, stage)` holds, and its stage.
    template <class F>
    std::pair<Ptr<const groupData>, int> FindFloor(const Area& area, int month, const F& test);
};
