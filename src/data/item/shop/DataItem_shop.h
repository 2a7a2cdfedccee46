#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_shop : stResDataClone {
    std::string readRegion;
    int ID = 0, Type = 0, onsale = 0, ItemIndex = 0;
    std::string name, icon;
    int Count = 0, bonus_count = 0, bonus_item = 0, money_type = 0, price = 0, flag = 0, storecode = 0,
        limit_once = 0, exposelimit_level = 0, exposelimit_stage = 0, exposelimit_time = 0,
        periodlimit_day = 0, periodlimit_piece = 0, display_first = 0, effect_marker = 0;
    std::string shop_desc;
    int Efx_color = 0, show_home_icon = 0;
    std::string home_icon_name, home_short_text;
    int home_icon_shortcut_code = 0, item_scroll_use_off = 0, pre_purchase_item = 0, next_purchase_item = 0,
        extended_purchase_period = 0, extended_purchase_item = 0, extended_purchase_item_count = 0,
        sale_start_date = 0, sale_end_date = 0, periodlimit_type = 0, buy_condition_arena_rank_index = 0,
        time_limit = 0;
};

}  // namespace StructResource

/// What the shops sell for the currencies of the game. Times are seconds of the server's clock since 1970.
class DataItem_shop : public ItemData__BaseRes<StructResource::stDataItem_shop, DataItem_shop, int> {
public:
    std::vector<Ptr<const groupData>> GetResourceListByType(int nType);  // of one tab
};
