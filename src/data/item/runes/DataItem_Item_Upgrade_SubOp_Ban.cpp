/*
 * Registers the banned options by slot; the four columns become listBanOption, and their values
 * are declared as keys of DataItem_Item_Upgrade_SubOp.
 */
#include "data/item/runes/DataItem_Item_Upgrade_SubOp_Ban.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Upgrade_SubOp_Ban, item_slot, banned_option_1, banned_option_2, banned_option_3,
         banned_option_4)
}

TABLE(DataItem_Item_Upgrade_SubOp_Ban)
    .Key("item_slot")
    .List(&groupData::listBanOption, "banned_option_{1-4}")
    .Refers("banned_option_{1-4}", "DataItem_Item_Upgrade_SubOp");
