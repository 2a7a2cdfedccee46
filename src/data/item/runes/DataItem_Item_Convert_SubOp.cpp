/*
 * Registers the table by index and gathers its minimum and maximum columns into the two lists that
 * GemTables::Option reads by level - 1.
 */
#include "data/item/runes/DataItem_Item_Convert_SubOp.h"

#include "data/TableClass.h"

TABLE(DataItem_Item_Convert_SubOp)
    .Key("index")
    .List(&groupData::listSubStatMin, "substat_min_{1-5}")
    .List(&groupData::listSubStatMax, "substat_max_{1-5}")
    .RefersToTexts("sub_option_range_desc, sub_option_fixed_desc")
    .Pictures("sub_option_icon_image");
