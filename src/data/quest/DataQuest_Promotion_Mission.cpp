/*
 * Declares the promotions and turns the reward columns of their five days into a list of gifts.
 */
#include "data/quest/DataQuest_Promotion_Mission.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Promotion_Mission, Mission_index, Mission_Expire_Time, Mission_Day1_Reward,
         Mission_Day1_Count, Mission_Day2_Reward, Mission_Day2_Count, Mission_Day3_Reward, Mission_Day3_Count,
         Mission_Day4_Reward, Mission_Day4_Count, Mission_Day5_Reward, Mission_Day5_Count)
}

TABLE(DataQuest_Promotion_Mission).Key("Mission_index").Refers("Mission_Day{1-5}_Reward", "DataItem_Item");

// There are always five gifts, and a day without a reward keeps its place with zeros. So the place
// is the day less one: Gifts()[2] is day 3.
std::vector<PromotionGift> StructResource::stDataQuest_Promotion_Mission::Gifts() const {
    return {{Mission_Day1_Reward, Mission_Day1_Count},
            {Mission_Day2_Reward, Mission_Day2_Count},
            {Mission_Day3_Reward, Mission_Day3_Count},
            {Mission_Day4_Reward, Mission_Day4_Count},
            {Mission_Day5_Reward, Mission_Day5_Count}};
}
