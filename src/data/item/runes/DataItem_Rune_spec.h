#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Rune_spec : stResDataClone {
    int index = 0;  // of the item
    int upgrade_level = 0;
    int opt_main = 0;  // with the stars of the item added: key of DataItem_Item_Upgrade_Op
    int opt_sub0 = 0, opt_sub1 = 0, opt_sub2 = 0, opt_sub3 = 0, opt_sub4 = 0;
    // In hundredths
    int opt_sub_value0 = 0, opt_sub_value1 = 0, opt_sub_value2 = 0, opt_sub_value3 = 0, opt_sub_value4 = 0;
};

}  // namespace StructResource

/// The runes behind the items that give one with fixed options.
class DataItem_Rune_spec
    : public ItemData__BaseRes<StructResource::stDataItem_Rune_spec, DataItem_Rune_spec, int> {};
