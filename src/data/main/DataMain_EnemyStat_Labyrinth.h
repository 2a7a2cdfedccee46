#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_EnemyStat_Labyrinth : stResDataClone {
    int Level = 0;
    float sum_of_status = 0, star_1 = 0, star_2 = 0, star_3 = 0, star_4 = 0, star_5 = 0;
    int rate_HP = 0, rate_ATK = 0, rate_DEF = 0;  // percent
    int enemy_addstat_speed = 0, enemy_addstat_crirate = 0, enemy_addstat_cridmg = 0, enemy_addstat_res = 0,
        enemy_addstat_acc = 0;
};

}  // namespace StructResource

/// How strong the enemies of the labyrinth are at each level.
class DataMain_EnemyStat_Labyrinth : public ItemData__BaseRes<StructResource::stResData_EnemyStat_Labyrinth,
                                                              DataMain_EnemyStat_Labyrinth, int> {};
