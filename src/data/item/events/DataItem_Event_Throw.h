#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Event_Throw : stResDataClone {
    int Set_Index = 0;  // of the event, from 1
    int Boss_HP = 0;    // the damage it takes
    int Reward_item = 0, Reward_amount = 0;
};

}  // namespace StructResource

/// What the snowball event gives for the damage that all throws did together.
class DataItem_Event_Throw
    : public ItemData__BaseRes<StructResource::stDataItem_Event_Throw, DataItem_Event_Throw, int, int> {};
