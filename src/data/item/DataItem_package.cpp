/*
 * Loads package contents, keyed by ID before Type: ID 2 of package 7 is 00002_00007.
 */
#include "data/item/DataItem_package.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_package, ID, Type, ItemIndex, Count)
}

TABLE(DataItem_package).Key("ID, Type", "{0:D5}_{1:D5}").Refers("ItemIndex", "DataItem_Item");
