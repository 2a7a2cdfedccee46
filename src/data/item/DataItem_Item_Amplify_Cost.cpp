/*
 * Gathers the five cost columns of each star row into a list and leaves the lookup to GemTables.
 */
#include "data/item/DataItem_Item_Amplify_Cost.h"

#include "data/TableClass.h"
#include "data/item/GemTables.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Amplify_Cost, star, itemlv_1, itemlv_2, itemlv_3, itemlv_4, itemlv_5)
}

TABLE(DataItem_Item_Amplify_Cost).Key("star").List(&groupData::listItemLv, "itemlv_{1-5}");

// Level 2 reads listItemLv[1]; unknown stars or levels cost 0.
int DataItem_Item_Amplify_Cost::GetSubOpCost(int runeStar, int itemLv) {
    return GemTables::GetSubOpCost(*this, runeStar, itemLv);
}
