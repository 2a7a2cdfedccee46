/*
 * Registers one restart reward per floor, found by Index, and ties its reward id to the item
 * table.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_restart_reward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_restart_reward, Index, labyrinthreward_id1, labyrinthreward_cnt1,
         talisman_max_cnt)
}

TABLE(DataLabyrinth_Labyrinth_restart_reward).Key("Index").Refers("labyrinthreward_id1", "DataItem_Item");
