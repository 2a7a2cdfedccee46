#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Donation : stResDataClone {
    int donation_type = 0;  // 2: an item, of which the screens show how many there are; 3: a special one
    int donation_index = 0;
    // Points of the guild, its experience, conquest points
    int donation_reward_gp = 0, donation_reward_gexp = 0, donation_reward_cp = 0;
    int donation_require_item_01 = 0, donation_require_count_01 = 0, donation_require_item_02 = 0,
        donation_require_count_02 = 0, donation_require_item_03 = 0, donation_require_count_03 = 0;
};

}  // namespace StructResource

/// What members can donate to their guild. The first, second and third time have their own price.
class DataGuild_Guild_Donation
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Donation, DataGuild_Guild_Donation, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listRequireItem, listRequireCount;  // always three, with zeros
    };
};
