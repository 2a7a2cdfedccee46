#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Happytime : stResDataClone {
    int happytime_id = 0;  // 0 to 3: one each six hours; 4: for all of them
    int happytime_reward = 0, happytime_reward_count = 0;
};

}  // namespace StructResource

/// Presents for being there at certain hours.
class DataItem_Happytime
    : public ItemData__BaseRes<StructResource::stDataItem_Happytime, DataItem_Happytime, int> {};
