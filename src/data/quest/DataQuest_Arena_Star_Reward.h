#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Arena_Star_Reward : stResDataClone {
    int index = 0;
    int require = 0;  // stars
    int rewarditem = 0, count = 0;
};

}  // namespace StructResource

/// What the stars of the arena give.
class DataQuest_Arena_Star_Reward : public ItemData__BaseRes<StructResource::stDataQuest_Arena_Star_Reward,
                                                             DataQuest_Arena_Star_Reward, int> {
public:
    int m_MaxRequire();  // the stars that the last reward takes
};
