#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth_Area : stResDataClone {
    int board_sequence = 0, map_id = 0;  // board 1 is the entry of a floor, 23 its boss
    int board_activation = 0;            // 0: it is not on the map
    int nextboard1 = 0, nextboard2 = 0;  // where one can go from it
    int board_group = 0;                 // 1: the first of a floor, 9: its boss
    int boardevent_probability = 0;
};

}  // namespace StructResource

/// The boards of the labyrinth's maps.
class DataLabyrinth_Labyrinth_Area : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_Area,
                                                              DataLabyrinth_Labyrinth_Area, int, int> {};
