/*
 * Registers board rewards under reward_group first and board_type second, the reverse of their
 * order in the struct.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_reward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_reward, board_type, reward_group, Labyrinthreward1_id,
         Labyrinthreward_Point1_min, Labyrinthreward_Point1_max, Labyrinthreward2_id,
         Labyrinthreward_Point2_min, Labyrinthreward_Point2_max, Labyrinthreward3_id,
         Labyrinthreward_Point3_min, Labyrinthreward_Point3_max, rewarditem_group)
}

// The braces cover the columns Labyrinthreward1_id to Labyrinthreward3_id; rewarditem_group leads
// to the drop table, not straight to an item.
TABLE(DataLabyrinth_Labyrinth_reward)
    .TwoKeys("reward_group, board_type")
    .Refers("Labyrinthreward{1-3}_id", "DataItem_Item")
    .Refers("rewarditem_group", "DataLabyrinth_Labyrinth_itemdrop");
