#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth_efx_curse : stResDataClone {
    int boss_index = 0;  // the unit; 1 stands for all others
    float boss_scale = 0;
    std::string curse_efx;
};

}  // namespace StructResource

/// How the curse of a floor shows on its boss.
class DataLabyrinth_Labyrinth_efx_curse
    : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_efx_curse,
                               DataLabyrinth_Labyrinth_efx_curse, int> {};
