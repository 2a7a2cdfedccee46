#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_HeroRewardExp : stResDataClone {
    int Level = 0, Monster_Reward_Exp = 0, Monster_Reward_Silver = 0, Arena_Monster_Reward_Exp = 0,
        Arena_Monster_Reward_Silver = 0, enemy_addstat_speed = 0, enemy_addstat_crirate = 0,
        enemy_addstat_cridmg = 0, enemy_addstat_res = 0, enemy_addstat_acc = 0;
};

}  // namespace StructResource

/// What a fallen monster of each level gives, and how much better it fights than its table says.
class DataMain_HeroRewardExp
    : public ItemData__BaseRes<StructResource::stResData_HeroRewardExp, DataMain_HeroRewardExp, int> {};
