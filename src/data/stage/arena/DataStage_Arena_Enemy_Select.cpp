/*
 * Binds the table of arena opponents by List_Index alone; Choice_Group_Key is an ordinary column,
 * not part of the key.
 */
#include "data/stage/arena/DataStage_Arena_Enemy_Select.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_Enemy_Select, List_Index, Choice_Group_Key, Probability, Enemy_Slot_1, Enemy_Slot_2,
         Enemy_Slot_3, Enemy_Slot_4, Enemy_Slot_5, Enemy_Slot_6)
}

TABLE(DataStage_Arena_Enemy_Select).Key("List_Index");
