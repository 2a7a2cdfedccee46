#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_Stat_Adjust : stResDataClone {
    int arena_type = 0;       // 1: arena, 2: real-time arena
    int arena_turn_left = 0;  // turns
    int arena_stat_adjust_01 = 0, arena_stat_adjust_02 = 0, arena_stat_adjust_03 = 0;
    std::string arena_stat_message;
    int arena_stat_msg_number_01 = 0, arena_stat_msg_number_02 = 0;
};

}  // namespace StructResource

/// What all units gain when few turns are left.
class DataStage_Arena_Stat_Adjust : public ItemData__BaseRes<StructResource::stResData_Arena_Stat_Adjust,
                                                             DataStage_Arena_Stat_Adjust, int, int> {
public:
    struct groupData : TableRowOf<Row> {
        void Init_Editor_LoadRow() override;
    };

    /// For so many turns left: the row with the highest limit that is above them.
    Ptr<const groupData> FindStatAdjustByTurn(int type, int nTurn);
};
