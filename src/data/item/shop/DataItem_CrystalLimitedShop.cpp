/*
 * Registers the goods sold for crystals by ID and finds those of one group. item_group isn't the
 * key, so GetResources compares it row by row.
 */
#include "data/item/shop/DataItem_CrystalLimitedShop.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_CrystalLimitedShop, ID, item_num, item_group, item_idx, item_count, price_type, Price,
         effect_marker, shop_desc)
}

TABLE(DataItem_CrystalLimitedShop).Key("ID").Refers("item_idx", "DataItem_Item");

std::vector<Ptr<const DataItem_CrystalLimitedShop::groupData>> DataItem_CrystalLimitedShop::GetResources(
    int group) {
    return Select([=](auto& row) { return row.excelData.item_group == group; });
}
