/*
 * Registers the floors of the labyrinth by index. The map, reward and stage groups are kept as
 * plain numbers, with no table declared for them.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth, index, mapgroup_id, rewardgroup_id, stagerandom_group_normal,
         stagerandom_group_advance, stagerandom_group_boss, stagerandom_group_level, curse_itemdrop,
         curse_max_cnt)
}

TABLE(DataLabyrinth_Labyrinth).Key("index");
