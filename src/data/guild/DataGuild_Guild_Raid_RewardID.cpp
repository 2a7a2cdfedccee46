/*
 * Registers the raid rewards by reward_id, the number that the week columns of
 * DataGuild_Guild_Raid_AddReward hold, and ties itemid to the item table.
 */
#include "data/guild/DataGuild_Guild_Raid_RewardID.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Raid_RewardID, reward_id, itemid, amount_min, amount_max, rune_rarity_0,
         rune_rarity_1, rune_rarity_2, rune_rarity_3, rune_rarity_4)
}

TABLE(DataGuild_Guild_Raid_RewardID).Key("reward_id").Refers("itemid", "DataItem_Item");
