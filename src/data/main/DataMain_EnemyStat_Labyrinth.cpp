/*
 * Registers the strength of labyrinth enemies with one row per Level, holding star factors,
 * percentage rates and added stats side by side.
 */
#include "data/main/DataMain_EnemyStat_Labyrinth.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_EnemyStat_Labyrinth, Level, sum_of_status, star_1, star_2, star_3, star_4, star_5, rate_HP,
         rate_ATK, rate_DEF, enemy_addstat_speed, enemy_addstat_crirate, enemy_addstat_cridmg,
         enemy_addstat_res, enemy_addstat_acc)
}

TABLE(DataMain_EnemyStat_Labyrinth).Key("Level");
