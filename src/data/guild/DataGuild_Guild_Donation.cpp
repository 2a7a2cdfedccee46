/*
 * Registers the donations by donation_index and gathers the numbered item and count columns into
 * two lists. Both patterns run over 01 to 03, so an item and its count share a position:
 * donation_require_item_02 and donation_require_count_02 are both entry 1.
 */
#include "data/guild/DataGuild_Guild_Donation.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Donation, donation_type, donation_index, donation_reward_gp, donation_reward_gexp,
         donation_reward_cp, donation_require_item_01, donation_require_count_01, donation_require_item_02,
         donation_require_count_02, donation_require_item_03, donation_require_count_03)
}

TABLE(DataGuild_Guild_Donation)
    .Key("donation_index")
    .List(&groupData::listRequireItem, "donation_require_item_{01-03}")
    .List(&groupData::listRequireCount, "donation_require_count_{01-03}")
    .Refers("donation_require_item_{01-03}", "DataItem_Item");
