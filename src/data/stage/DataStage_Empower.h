/*
 * Holds one power per row as plain columns, with its effects laid out side by side in five
 * numbered sets. The base class ties the row type to a table with a single int key. A row also
 * carries a list of effect objects next to its raw columns, and Init_Editor_LoadRow is the
 * override for work on a loaded row.
 */
#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"

namespace StructResource {

// Numbers start at 0 and strings empty, so a fresh row has no leftover values in a set that is not
// filled.
struct stResData_Empower : stResDataClone {
    int index = 0;
    std::string name, desc, icon;
    int sub_act1_condition_id = 0, sub_act1_param1 = 0, sub_act1_param2 = 0, sub_act1_prob = 0;
    std::string sub_act1_system_efx;
    int sub_act1_target = 0, sub_act1_target_number = 0, sub_act1_duration = 0,
        sub_act1_system_efx_param1 = 0, sub_act1_system_efx_param2 = 0, sub_act1_system_efx_param3 = 0,
        sub_act2_condition_id = 0, sub_act2_param1 = 0, sub_act2_param2 = 0, sub_act2_prob = 0;
    std::string sub_act2_system_efx;
    int sub_act2_target = 0, sub_act2_target_number = 0, sub_act2_duration = 0,
        sub_act2_system_efx_param1 = 0, sub_act2_system_efx_param2 = 0, sub_act2_system_efx_param3 = 0,
        sub_act3_condition_id = 0, sub_act3_param1 = 0, sub_act3_param2 = 0, sub_act3_prob = 0;
    std::string sub_act3_system_efx;
    // From this set on, target_number is declared before target, while sets 1 and 2 have it after.
    // Address these fields by name: both are ints, so a mix-up by position would compile without a
    // word.
    int sub_act3_target_number = 0, sub_act3_target = 0, sub_act3_duration = 0,
        sub_act3_system_efx_param1 = 0, sub_act3_system_efx_param2 = 0, sub_act3_system_efx_param3 = 0,
        sub_act4_condition_id = 0, sub_act4_param1 = 0, sub_act4_param2 = 0, sub_act4_prob = 0;
    std::string sub_act4_system_efx;
    int sub_act4_target_number = 0, sub_act4_target = 0, sub_act4_duration = 0,
        sub_act4_system_efx_param1 = 0, sub_act4_system_efx_param2 = 0, sub_act4_system_efx_param3 = 0,
        sub_act5_condition_id = 0, sub_act5_param1 = 0, sub_act5_param2 = 0, sub_act5_prob = 0;
    std::string sub_act5_system_efx;
    int sub_act5_target_number = 0, sub_act5_target = 0, sub_act5_duration = 0,
        sub_act5_system_efx_param1 = 0, sub_act5_system_efx_param2 = 0, sub_act5_system_efx_param3 = 0;
};

}  // namespace StructResource

/// Powers that a stage lends to the player's enemies.
class DataStage_Empower
    : public ItemData__BaseRes<StructResource::stResData_Empower, DataStage_Empower, int> {
public:
    // The raw columns stay reachable through excelData beside the list.
    struct groupData : TableRowOf<Row> {
        std::vector<Ptr<stCheckSystemEffect>> listSystemEffect;  // what it does

        void Init_Editor_LoadRow() override;
    };
};
