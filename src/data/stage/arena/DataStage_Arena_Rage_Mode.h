#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_Rage_Mode : stResDataClone {
    int arena_type = 0;           // 1: arena, 2: real-time arena
    int arena_total_hp_rate = 0;  // percent
    int arena_stat_adjust_01 = 0, arena_stat_adjust_02 = 0, arena_stat_adjust_03 = 0;
    std::string arena_stat_message;
    int arena_stat_msg_number_01 = 0, arena_stat_msg_number_02 = 0;
};

}  // namespace StructResource

/// What a team gains when little is left of it.
class DataStage_Arena_Rage_Mode : public ItemData__BaseRes<StructResource::stResData_Arena_Rage_Mode,
                                                           DataStage_Arena_Rage_Mode, int, int> {
public:
    struct groupData : TableRowOf<Row> {
        void Init_Editor_LoadRow() override;
    };

    /// For a team with that share of its hit points, in percent: the row with the highest limit that it is
    /// not above.
    Ptr<const groupData> FindStatAdjustByHPRate(int type, float hpRate);
};
