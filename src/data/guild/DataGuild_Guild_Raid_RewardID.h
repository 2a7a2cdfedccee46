/*
 * Holds one raid reward as a row: an item, the bounds of its amount and five numbers for rune
 * rarities. Rows are found by an integer key, and the table adds no lookups of its own.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Raid_RewardID : stResDataClone {
    int reward_id = 0, itemid = 0, amount_min = 0, amount_max = 0;
    int rune_rarity_0 = 0, rune_rarity_1 = 0, rune_rarity_2 = 0, rune_rarity_3 = 0, rune_rarity_4 = 0;
};

}  // namespace StructResource

/// The rewards that DataGuild_Guild_Raid_AddReward names.
class DataGuild_Guild_Raid_RewardID
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Raid_RewardID, DataGuild_Guild_Raid_RewardID,
                               int> {};
