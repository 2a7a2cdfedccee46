#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Request_Lv : stResDataClone {
    int p_request_lv = 0, request_group_grade = 0, silver_reward_vol = 0, exp_reward_vol = 0, rune_reward = 0,
        rune_reward_emergency = 0;
};

}  // namespace StructResource

/// What requests of a level give; the server counts with it.
class DataQuest_Request_Lv
    : public ItemData__BaseRes<StructResource::stDataQuest_Request_Lv, DataQuest_Request_Lv, int> {};
