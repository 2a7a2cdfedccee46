#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_Enemy_Select : stResDataClone {
    int List_Index = 0, Choice_Group_Key = 0, Probability = 0, Enemy_Slot_1 = 0, Enemy_Slot_2 = 0,
        Enemy_Slot_3 = 0, Enemy_Slot_4 = 0, Enemy_Slot_5 = 0, Enemy_Slot_6 = 0;
};

}  // namespace StructResource

/// Which opponents the arena offers. The server draws from it.
class DataStage_Arena_Enemy_Select : public ItemData__BaseRes<StructResource::stResData_Arena_Enemy_Select,
                                                              DataStage_Arena_Enemy_Select, int> {};
