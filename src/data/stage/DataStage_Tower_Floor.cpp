/*
 * Binds the tower table and answers questions about the floors of one tower in one month. The
 * twelve monthly column sets become lists indexed by month, and the three public searches share
 * one walk over the tower's rows, differing only in the test they pass to it and in which half of
 * the result they use.
 */
#include "data/stage/DataStage_Tower_Floor.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Tower_Floor, index, floor, monster_lv, reward_exp, quest_index, reward_silver, month_01,
         month_01_empower, reward_item_01, reward_draw_01, reward_draw_count_01, month_02, month_02_empower,
         reward_item_02, reward_draw_02, reward_draw_count_02, month_03, month_03_empower, reward_item_03,
         reward_draw_03, reward_draw_count_03, month_04, month_04_empower, reward_item_04, reward_draw_04,
         reward_draw_count_04, month_05, month_05_empower, reward_item_05, reward_draw_05,
         reward_draw_count_05, month_06, month_06_empower, reward_item_06, reward_draw_06,
         reward_draw_count_06, month_07, month_07_empower, reward_item_07, reward_draw_07,
         reward_draw_count_07, month_08, month_08_empower, reward_item_08, reward_draw_08,
         reward_draw_count_08, month_09, month_09_empower, reward_item_09, reward_draw_09,
         reward_draw_count_09, month_10, month_10_empower, reward_item_10, reward_draw_10,
         reward_draw_count_10, month_11, month_11_empower, reward_item_11, reward_draw_11,
         reward_draw_count_11, month_12, month_12_empower, reward_item_12, reward_draw_12,
         reward_draw_count_12)
}

// Position 0 of each list is the column with 01, which is why months count from 0 in the methods
// below.
TABLE(DataStage_Tower_Floor)
    .Key("index")
    .List(&groupData::listStageMonsterInfo, "month_{01-12}")
    .List(&groupData::listStageEmpowerInfo, "month_{01-12}_empower")
    .List(&groupData::listStageRewarditemInfo, "reward_item_{01-12}")
    .List(&groupData::listStageRewardDrawInfo, "reward_draw_{01-12}")
    .List(&groupData::listStageRewardDrawCountInfo, "reward_draw_count_{01-12}")
    .Refers("month_{01-12}", "DataStage_StageBase")
    .Refers("month_{01-12}_empower", "DataStage_Empower_Group")
    .Refers("reward_item_{01-12}, reward_draw_{01-12}", "DataItem_Item");

// The template can stay in this source file because it is private and its callers are all here.
template <class F>
std::pair<Ptr<const DataStage_Tower_Floor::groupData>, int> DataStage_Tower_Floor::FindFloor(const Area& area,
                                                                                             int month,
                                                                                             const F& test) {
    // The month indexes a list of twelve, so a month outside 0 to 11 ends with an empty row and
    // stage 0.
    if (month < 0 || month >= 12) return {};
    // With a start_stage of 1000 and a start_stage_vol of 30 this visits rows 1001 to 1030; row
    // 1000 is not part of the tower.
    for (int k = 1; k <= area.excelData.start_stage_vol; ++k) {
        auto row = GetResource(area.excelData.start_stage + k);
        int stage = row ? row->listStageMonsterInfo[static_cast<size_t>(month)] : 0;
        // A missing row is skipped and the walk goes on. The test gets the floor column of the
        // row, not k.
        if (row && test(row->excelData.floor, stage)) return {row, stage};
    }
    return {};
}

Ptr<const DataStage_Tower_Floor::groupData> DataStage_Tower_Floor::GetResourceByStage(const Area& sAreaBase,
                                                                                      int nMonth,
                                                                                      int stageIndex) {
    // The floor number plays no part here; if a stage appears on several floors, the lowest k
    // wins.
    return FindFloor(sAreaBase, nMonth, [&](int, int stage) { return stage == stageIndex; }).first;
}

bool DataStage_Tower_Floor::CheckRetryTowerMode(const Area& sAreaBase, int nMonth, int stageIndex,
                                                int nClearFloor) {
    // The comparison is strict: with nClearFloor 5 a stage on floor 4 counts, one on floor 5 does
    // not.
    auto isBelow = [&](int floor, int stage) { return stage == stageIndex && floor < nClearFloor; };
    return FindFloor(sAreaBase, nMonth, isBelow).second != 0;
}

int DataStage_Tower_Floor::GetNextTowerStageIndex(const Area& sAreaBase, int nMonth, int nClearFloor) {
    // Nothing is added to nClearFloor: 8 gives the stage of floor 8, so a caller passes the very
    // floor it wants.
    return FindFloor(sAreaBase, nMonth, [&](int floor, int) { return floor == nClearFloor; }).second;
}
