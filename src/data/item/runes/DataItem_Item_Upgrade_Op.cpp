/*
 * Registers the values of main options by set_index and gathers level_0 to level_15 into
 * listLevel. The columns start at 0, so the level is itself the index, without a - 1.
 */
#include "data/item/runes/DataItem_Item_Upgrade_Op.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Upgrade_Op, set_index, level_0, level_1, level_2, level_3, level_4, level_5, level_6,
         level_7, level_8, level_9, level_10, level_11, level_12, level_13, level_14, level_15,
         production_desc)
}

TABLE(DataItem_Item_Upgrade_Op)
    .Key("set_index")
    .List(&groupData::listLevel, "level_{0-15}")
    .RefersToTexts("production_desc");
