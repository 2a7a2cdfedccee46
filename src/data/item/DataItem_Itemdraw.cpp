/*
 * Loads the wheel prizes, keyed by Type before ID: type 3, ID 12 is 00003_00012.
 */
#include "data/item/DataItem_Itemdraw.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Itemdraw, ID, Type, ItemIndex, Count, Probability)
}

TABLE(DataItem_Itemdraw).Key("Type, ID", "{0:D5}_{1:D5}").Refers("ItemIndex", "DataItem_Item");
