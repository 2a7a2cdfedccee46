/*
 * Ties the columns of the dice table to their fields and keys each row by Index, with no
 * processing of its own.
 */
#include "data/main/DataMain_RT.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_RT, Index, Judge_Critical, Judge_Glancing, Judge_Smashing, Random_Damage,
         Judge_Skill_sub_act1, Judge_Skill_sub_act2, Judge_Skill_sub_act3, Judge_AI, Extra_1,
         Skill_resistance_1, Skill_resistance_2, Skill_resistance_3)
}

TABLE(DataMain_RT).Key("Index");
