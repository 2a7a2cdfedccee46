#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Upgrade_Op : stResDataClone {
    int set_index = 0;  // of the option, with the stars of the rune as its last digit
    int level_0 = 0, level_1 = 0, level_2 = 0, level_3 = 0, level_4 = 0, level_5 = 0, level_6 = 0,
        level_7 = 0, level_8 = 0, level_9 = 0, level_10 = 0, level_11 = 0, level_12 = 0, level_13 = 0,
        level_14 = 0, level_15 = 0;
    std::string production_desc;  // key of a text that takes the value
};

}  // namespace StructResource

/// How much the main option of a rune does at each of the rune's levels.
class DataItem_Item_Upgrade_Op
    : public ItemData__BaseRes<StructResource::stDataItem_Item_Upgrade_Op, DataItem_Item_Upgrade_Op, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listLevel;  // by level, 0 to 15
    };
};
