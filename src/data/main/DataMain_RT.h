#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_RT : stResDataClone {
    int Index = 0, Judge_Critical = 0, Judge_Glancing = 0, Judge_Smashing = 0, Random_Damage = 0,
        Judge_Skill_sub_act1 = 0, Judge_Skill_sub_act2 = 0, Judge_Skill_sub_act3 = 0, Judge_AI = 0,
        Extra_1 = 0, Skill_resistance_1 = 0, Skill_resistance_2 = 0, Skill_resistance_3 = 0;
};

}  // namespace StructResource

/// 200 rows of dice that were cast long ago, from 1 to 100. Battles read them in turn from a seed, so that a
/// replay and both players of a match see the same luck.
class DataMain_RT : public ItemData__BaseRes<StructResource::stResData_RT, DataMain_RT, int> {};
