/*
 * Registers the drop table under ground_key and index together, so many drops can share one
 * ground_key.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_itemdrop.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_itemdrop, index, ground_key, reward_itemidx, probability, itemcount)
}

TABLE(DataLabyrinth_Labyrinth_itemdrop)
    .TwoKeys("ground_key, index")
    .Refers("reward_itemidx", "DataItem_Item");
