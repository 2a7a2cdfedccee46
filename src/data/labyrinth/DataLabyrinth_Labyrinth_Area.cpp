/*
 * Registers the boards under two keys, map_id before board_sequence, although the struct has them
 * the other way round.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_Area.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_Area, board_sequence, map_id, board_activation, nextboard1, nextboard2,
         board_group, boardevent_probability)
}

TABLE(DataLabyrinth_Labyrinth_Area).TwoKeys("map_id, board_sequence").FollowsLanguage();
