#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Upgrade_Cost : stResDataClone {
    int item_level = 0;  // that the rune reaches by it: 1 to 15
    int powerup_probability = 0;
    int powerup_cost_1star = 0, powerup_cost_2star = 0, powerup_cost_3star = 0, powerup_cost_4star = 0,
        powerup_cost_5star = 0, powerup_cost_6star = 0;
    int powerup_mileage_min_1star = 0, powerup_mileage_max_1star = 0, powerup_mileage_min_2star = 0,
        powerup_mileage_max_2star = 0, powerup_mileage_min_3star = 0, powerup_mileage_max_3star = 0,
        powerup_mileage_min_4star = 0, powerup_mileage_max_4star = 0, powerup_mileage_min_5star = 0,
        powerup_mileage_max_5star = 0, powerup_mileage_min_6star = 0, powerup_mileage_max_6star = 0;
};

}  // namespace StructResource

/// The silver that it costs to raise a rune by a level.
class DataItem_Item_Upgrade_Cost : public ItemData__BaseRes<StructResource::stDataItem_Item_Upgrade_Cost,
                                                            DataItem_Item_Upgrade_Cost, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listCost;  // by stars - 1, always six
    };
};
