#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_ancient_shop : stResDataClone {
    int id = 0;
    int drop_group_id_01 = 0, drop_group_id_02 = 0;
    int price_type = 0, price = 0;  // of each thing in the store
    int max_reset_count = 0;        // how often the player may ask for other goods
    int max_reset_day = 0;
};

}  // namespace StructResource

/// The ancient stores; the item that opens one names it as system_efx_param1.
class DataItem_ancient_shop
    : public ItemData__BaseRes<StructResource::stDataItem_ancient_shop, DataItem_ancient_shop, int> {};
