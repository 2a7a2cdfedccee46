/*
 * Registers the products of the shops by ID, with their texts and pictures, and lists those of one
 * tab. The goods, the bonus and the currency are all declared as keys of DataItem_Item.
 */
#include "data/item/shop/DataItem_shop.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_shop, readRegion, ID, Type, onsale, ItemIndex, name, icon, Count, bonus_count, bonus_item,
         money_type, price, flag, storecode, limit_once, exposelimit_level, exposelimit_stage,
         exposelimit_time, periodlimit_day, periodlimit_piece, display_first, effect_marker, shop_desc,
         Efx_color, show_home_icon, home_icon_name, home_short_text, home_icon_shortcut_code,
         item_scroll_use_off, pre_purchase_item, next_purchase_item, extended_purchase_period,
         extended_purchase_item, extended_purchase_item_count, sale_start_date, sale_end_date,
         periodlimit_type, buy_condition_arena_rank_index, time_limit)
}

// pre_purchase_item and next_purchase_item are keys of this same table, so products can form a
// chain.
TABLE(DataItem_shop)
    .Key("ID")
    .Texts("name, shop_desc, home_short_text")
    .Refers("ItemIndex, bonus_item, money_type", "DataItem_Item")
    .Refers("pre_purchase_item, next_purchase_item", "DataItem_shop")
    .Pictures("icon, home_icon_name");

std::vector<Ptr<const DataItem_shop::groupData>> DataItem_shop::GetResourceListByType(int nType) {
    // Only Type counts here. Rows that are not on sale, out of their dates or limited by level or
    // stage are in the list, too, so a caller has to test these columns itself.
    return Select([=](auto& row) { return row.excelData.Type == nType; });
}
