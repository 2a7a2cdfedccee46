#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Event_Throw_RT : stResDataClone {
    int Index = 0, normal_damage = 0, power_damage = 0, critical_judgement = 0;
};

}  // namespace StructResource

/// 200 throws of snowballs, so that the server knows what each one did. Read in turn from the player's seed.
class DataMain_Event_Throw_RT
    : public ItemData__BaseRes<StructResource::stResData_Event_Throw_RT, DataMain_Event_Throw_RT, int> {};
