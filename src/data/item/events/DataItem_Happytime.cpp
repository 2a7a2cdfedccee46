/*
 * Loads the presents by happytime_id and ties each reward to its row in the item table.
 */
#include "data/item/events/DataItem_Happytime.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Happytime, happytime_id, happytime_reward, happytime_reward_count)
}

TABLE(DataItem_Happytime).Key("happytime_id").Refers("happytime_reward", "DataItem_Item");
