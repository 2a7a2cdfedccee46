/*
 * Registers the runes with fixed options by index, which is both the key here and a key of
 * DataItem_Item, so an item finds its rune by its own number.
 */
#include "data/item/runes/DataItem_Rune_spec.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Rune_spec, index, upgrade_level, opt_main, opt_sub0, opt_sub1, opt_sub2, opt_sub3,
         opt_sub4, opt_sub_value0, opt_sub_value1, opt_sub_value2, opt_sub_value3, opt_sub_value4)
}

TABLE(DataItem_Rune_spec)
    .Key("index")
    .Refers("index", "DataItem_Item")
    .Refers("opt_sub{0-4}", "DataItem_Item_Upgrade_SubOp");
