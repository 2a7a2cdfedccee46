#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth_restart_reward : stResDataClone {
    int Index = 0;  // the floor
    int labyrinthreward_id1 = 0, labyrinthreward_cnt1 = 0;
    int talisman_max_cnt = 0;  // talismans that one keeps
};

}  // namespace StructResource

/// What one gets and keeps when a run begins anew from a floor.
class DataLabyrinth_Labyrinth_restart_reward
    : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_restart_reward,
                               DataLabyrinth_Labyrinth_restart_reward, int> {};
