/*
 * Registers the offers of the silver store by ID. ItemID is declared as a key of DataItem_Item,
 * and StringText as that of a text, although it is a number.
 */
#include "data/item/shop/DataItem_SilverStore.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_SilverStore, ID, GroupID, probability_0, probability_1, probability_2, probability_3,
         probability_4, probability_5, ItemID, count, sellpriceMAX, sellpriceMIN, StringText)
}

TABLE(DataItem_SilverStore)
    .Key("ID")
    .FollowsLanguage()
    .Refers("ItemID", "DataItem_Item")
    .RefersToTexts("StringText");
