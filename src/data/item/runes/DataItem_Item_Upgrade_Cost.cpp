/*
 * Registers the cost of raising a rune by the level it reaches and gathers the six star columns
 * into listCost. A rune of 6 stars finds its cost at index 5, from powerup_cost_6star. The mileage
 * columns get no list and are read from excelData.
 */
#include "data/item/runes/DataItem_Item_Upgrade_Cost.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Upgrade_Cost, item_level, powerup_probability, powerup_cost_1star,
         powerup_cost_2star, powerup_cost_3star, powerup_cost_4star, powerup_cost_5star, powerup_cost_6star,
         powerup_mileage_min_1star, powerup_mileage_max_1star, powerup_mileage_min_2star,
         powerup_mileage_max_2star, powerup_mileage_min_3star, powerup_mileage_max_3star,
         powerup_mileage_min_4star, powerup_mileage_max_4star, powerup_mileage_min_5star,
         powerup_mileage_max_5star, powerup_mileage_min_6star, powerup_mileage_max_6star)
}

TABLE(DataItem_Item_Upgrade_Cost).Key("item_level").List(&groupData::listCost, "powerup_cost_{1-6}star");
