#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Amplify_SubOp : stResDataClone {
    int index = 0;
    std::string sub_option_system_efx;
    std::string sub_option_range_desc;  // key of a text that takes the lowest and the highest value
    // In hundredths
    int substat_min_1 = 0, substat_max_1 = 0, substat_min_2 = 0, substat_max_2 = 0, substat_min_3 = 0,
        substat_max_3 = 0, substat_min_4 = 0, substat_max_4 = 0, substat_min_5 = 0, substat_max_5 = 0;
    std::string sub_option_icon_image, sub_option_fixed_desc;
};

}  // namespace StructResource

/// What gems that strengthen an option of a rune can do, by their level.
class DataItem_Item_Amplify_SubOp : public ItemData__BaseRes<StructResource::stDataItem_Item_Amplify_SubOp,
                                                             DataItem_Item_Amplify_SubOp, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listSubStatMin, listSubStatMax;  // by level - 1, always five
    };

    std::string GetSubOpDesc(int OptionID, int OptionLevel);  // its range, as a text
    int GetSubOpStatMax(int OptionID, int OptionLevel);
};
