/*
 * Sets up the rewards and added stats of monsters, one row for each Level, with arena rewards in
 * columns of their own.
 */
#include "data/main/heroes/DataMain_HeroRewardExp.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_HeroRewardExp, Level, Monster_Reward_Exp, Monster_Reward_Silver, Arena_Monster_Reward_Exp,
         Arena_Monster_Reward_Silver, enemy_addstat_speed, enemy_addstat_crirate, enemy_addstat_cridmg,
         enemy_addstat_res, enemy_addstat_acc)
}

TABLE(DataMain_HeroRewardExp).Key("Level");
