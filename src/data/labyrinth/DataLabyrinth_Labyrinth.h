#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth : stResDataClone {
    int index = 0;  // the floor
    int mapgroup_id = 0, rewardgroup_id = 0;
    int stagerandom_group_normal = 0, stagerandom_group_advance = 0, stagerandom_group_boss = 0,
        stagerandom_group_level = 0;
    int curse_itemdrop = 0;  // not 0: its boss is cursed
    int curse_max_cnt = 0;
};

}  // namespace StructResource

/// The floors of the labyrinth.
class DataLabyrinth_Labyrinth
    : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth, DataLabyrinth_Labyrinth, int> {};
