#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_event_Pass : stResDataClone {
    int pass_level = 0;
    int pass_need_exp = 0;  // in all
    int normal_reward = 0, normal_reward_amount = 0, special_reward = 0, special_reward_amount = 0;
};

}  // namespace StructResource

/// The levels of the season pass.
class DataItem_event_Pass
    : public ItemData__BaseRes<StructResource::stDataItem_event_Pass, DataItem_event_Pass, int> {
public:
    int GetMaxLevel();
};
