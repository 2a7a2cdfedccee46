#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_CrystalLimitedShop : stResDataClone {
    int ID = 0;  // of the purchase record, too
    int item_num = 0;
    int item_group = 0;  // the event names the group on sale
    int item_idx = 0, item_count = 0, price_type = 0;
    int Price = 0;          // crystals
    int effect_marker = 0;  // 1: big sale, 2: sale, 3: event, 4: best
    int shop_desc = 0;
};

}  // namespace StructResource

/// What is sold for crystals while such an event runs.
class DataItem_CrystalLimitedShop : public ItemData__BaseRes<StructResource::stDataItem_CrystalLimitedShop,
                                                             DataItem_CrystalLimitedShop, int> {
public:
    std::vector<Ptr<const groupData>> GetResources(int group);
};
