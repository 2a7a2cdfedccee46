/*
 * Registers the prepared throws by Index, each with its damages and critical_judgement.
 */
#include "data/main/DataMain_Event_Throw_RT.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Event_Throw_RT, Index, normal_damage, power_damage, critical_judgement)
}

TABLE(DataMain_Event_Throw_RT).Key("Index");
