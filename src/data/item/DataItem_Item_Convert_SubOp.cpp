/*
 * Loads the options of the gems that replace, gathers their minimum and maximum columns into two
 * lists by level, and answers from them through the GemTables templates.
 */
#include "data/item/DataItem_Item_Convert_SubOp.h"

#include "data/TableClass.h"
#include "data/item/GemTables.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Convert_SubOp, index, sub_option_system_efx, sub_option_range_desc, substat_min_1,
         substat_max_1, substat_min_2, substat_max_2, substat_min_3, substat_max_3, substat_min_4,
         substat_max_4, substat_min_5, substat_max_5, sub_option_icon_image, sub_option_fixed_desc)
}

TABLE(DataItem_Item_Convert_SubOp)
    .Key("index")
    .List(&groupData::listSubStatMin, "substat_min_{1-5}")
    .List(&groupData::listSubStatMax, "substat_max_{1-5}")
    .RefersToTexts("sub_option_range_desc, sub_option_fixed_desc")
    .Pictures("sub_option_icon_image");

// Hundredths are cut to whole numbers: 450 and 799 show as 4 and 7. An unknown option gives an
// empty text.
std::string DataItem_Item_Convert_SubOp::GetSubOpDesc(int OptionID, int OptionLevel) {
    return GemTables::GetSubOpDesc(*this, OptionID, OptionLevel);
}

// Cut the same way, with 0 for an unknown option or level.
int DataItem_Item_Convert_SubOp::GetSubOpStatMax(int OptionID, int OptionLevel) {
    return GemTables::GetSubOpStatMax(*this, OptionID, OptionLevel);
}
