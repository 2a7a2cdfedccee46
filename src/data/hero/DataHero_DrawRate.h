#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_DrawRate : stResDataClone {
    int Type = 0, reward_group = 0;
    int pick_up_hero = 0;
    int Rate = 0, summon_grade = 0;
    int description_1 = 0, description_2 = 0, description_3 = 0;
};

}  // namespace StructResource

/// The published rates of the summons, by draw kind and reward group.
class DataHero_DrawRate
    : public ItemData__BaseRes<StructResource::stResData_DrawRate, DataHero_DrawRate, int, int> {
public:
    std::vector<Ptr<const groupData>> GetResources(int Type);
};
