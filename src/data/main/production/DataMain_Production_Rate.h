#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Production_Rate : stResDataClone {
    int production_rate_num = 0, production_rate_group = 0, reward_star = 0, reward_rarity = 0,
        reward_rate = 0;
};

}  // namespace StructResource

/// How likely each reward of the workshop is.
class DataMain_Production_Rate : public ItemData__BaseRes<StructResource::stResData_Production_Rate,
                                                          DataMain_Production_Rate, int, int> {};
