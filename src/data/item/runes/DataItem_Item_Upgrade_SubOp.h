#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Upgrade_SubOp : stResDataClone {
    int index = 0;
    std::string prefix_name_index, sub_option_system_efx;  // keys of texts
    // In hundredths
    int substat_min_1star = 0, substat_max_1star = 0, substat_min_2star = 0, substat_max_2star = 0,
        substat_min_3star = 0, substat_max_3star = 0, substat_min_4star = 0, substat_max_4star = 0,
        substat_min_5star = 0, substat_max_5star = 0, substat_min_6star = 0, substat_max_6star = 0;
    std::string production_desc;
    std::string production_desc_sub;  // key of a text
};

}  // namespace StructResource

/// The further options that runes can have: their names, and how strong they are on a rune with 1 to 6 stars.
class DataItem_Item_Upgrade_SubOp : public ItemData__BaseRes<StructResource::stDataItem_Item_Upgrade_SubOp,
                                                             DataItem_Item_Upgrade_SubOp, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> aStarMinValue, aStarMaxValue;  // by stars - 1, always six
    };
};
