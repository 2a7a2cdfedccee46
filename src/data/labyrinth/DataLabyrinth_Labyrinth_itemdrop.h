#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth_itemdrop : stResDataClone {
    int index = 0, ground_key = 0, reward_itemidx = 0, probability = 0, itemcount = 0;
};

}  // namespace StructResource

/// What the treasures of the labyrinth hold.
class DataLabyrinth_Labyrinth_itemdrop
    : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_itemdrop,
                               DataLabyrinth_Labyrinth_itemdrop, int, int> {};
