#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Event_Throw_Rank_Reward : stResDataClone {
    int Rank_index = 0;                          // from 100 on the ranks are hundredths of a percent
    int Rank_Min_Range = 0, Rank_Max_Range = 0;  // best and worst rank
    std::string Rank_Text;                       // a key: the text takes the ranks when it is shown
    int Rank_Reward_item1 = 0, Rank_Reward_count1 = 0, Rank_Reward_item2 = 0, Rank_Reward_count2 = 0,
        Rank_Reward_item3 = 0, Rank_Reward_count3 = 0, Rank_Reward_item4 = 0, Rank_Reward_count4 = 0;
};

}  // namespace StructResource

/// What the snowball event gives for ranks.
class DataItem_Event_Throw_Rank_Reward
    : public ItemData__BaseRes<StructResource::stDataItem_Event_Throw_Rank_Reward,
                               DataItem_Event_Throw_Rank_Reward, int> {};
