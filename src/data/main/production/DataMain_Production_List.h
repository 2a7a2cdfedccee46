#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Production_List : stResDataClone {
    std::string readRegion;
    int production_index = 0, production_category = 0;
    std::string production_name, production_sub_name, production_info, production_first_icon;
    int periodlimit_day = 0, periodlimit_piece = 0, reward_base_index = 0, reward_set_index = 0,
        reward_slot_index = 0, reward_op_choice = 0, reward_rate_index = 0, reward_count = 0,
        material_set_type = 0;
};

}  // namespace StructResource

/// What the workshop makes. The materials stand under the same number in `DataMain_Production_Material`.
class DataMain_Production_List
    : public ItemData__BaseRes<StructResource::stResData_Production_List, DataMain_Production_List, int> {};
