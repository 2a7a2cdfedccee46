#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Challenge_Mission : stResDataClone {
    int challenge_mission_level = 0;
    int challenge_mission_min = 0, challenge_mission_max = 0;  // levels of the player
};

}  // namespace StructResource

/// How hard the challenge missions of a player are.
class DataQuest_Challenge_Mission : public ItemData__BaseRes<StructResource::stDataQuest_Challenge_Mission,
                                                             DataQuest_Challenge_Mission, int> {
public:
    Ptr<const groupData> GetResourceByUserLevel(int nLevel);
};
