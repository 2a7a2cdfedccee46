/*
 * Loads the rewards for shared damage, keyed by event and damage: 1 and 500 give 01_00500.
 */
#include "data/item/events/DataItem_Event_Throw.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Event_Throw, Set_Index, Boss_HP, Reward_item, Reward_amount)
}

TABLE(DataItem_Event_Throw).Key("Set_Index, Boss_HP", "{0:D2}_{1:D5}").Refers("Reward_item", "DataItem_Item");
