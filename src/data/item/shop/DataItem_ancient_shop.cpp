/*
 * Registers the ancient stores by id. Both drop groups are declared as keys of DataItem_Itemdrop,
 * and price_type as one of DataItem_Item, so the currency is itself an item.
 */
#include "data/item/shop/DataItem_ancient_shop.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_ancient_shop, id, drop_group_id_01, drop_group_id_02, price_type, price, max_reset_count,
         max_reset_day)
}

TABLE(DataItem_ancient_shop)
    .Key("id")
    .FollowsLanguage()
    .Refers("drop_group_id_{01-02}", "DataItem_Itemdrop")
    .Refers("price_type", "DataItem_Item");
