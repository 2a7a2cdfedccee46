#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Phase : stResDataClone {
    int index = 0, condition_useskillid = 0, condition_posend = 0, change_phase_index = 0,
        condition_useskillid2 = 0, condition_posend2 = 0, change_phase_index2 = 0;
};

}  // namespace StructResource

/// When a unit with several phases goes on to another: after a skill, or when it stands far enough ahead.
class DataHero_Phase : public ItemData__BaseRes<StructResource::stResData_Phase, DataHero_Phase, int> {};
