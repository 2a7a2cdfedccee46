#pragma once
#include "data/Table.h"

struct PromotionGift {
    int itemID, count;
};

namespace StructResource {

struct stDataQuest_Promotion_Mission : stResDataClone {
    int Mission_index = 0, Mission_Expire_Time = 0;
    int Mission_Day1_Reward = 0, Mission_Day1_Count = 0, Mission_Day2_Reward = 0, Mission_Day2_Count = 0,
        Mission_Day3_Reward = 0, Mission_Day3_Count = 0, Mission_Day4_Reward = 0, Mission_Day4_Count = 0,
        Mission_Day5_Reward = 0, Mission_Day5_Count = 0;
    std::vector<PromotionGift> Gifts() const;  // day by day
};

}  // namespace StructResource

/// What a promotion gives on each of its five days.
class DataQuest_Promotion_Mission : public ItemData__BaseRes<StructResource::stDataQuest_Promotion_Mission,
                                                             DataQuest_Promotion_Mission, int> {};
