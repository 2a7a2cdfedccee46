#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth_reward : stResDataClone {
    int board_type = 0, reward_group = 0;
    int Labyrinthreward1_id = 0, Labyrinthreward_Point1_min = 0, Labyrinthreward_Point1_max = 0;
    int Labyrinthreward2_id = 0, Labyrinthreward_Point2_min = 0, Labyrinthreward_Point2_max = 0;
    int Labyrinthreward3_id = 0, Labyrinthreward_Point3_min = 0, Labyrinthreward_Point3_max = 0;
    int rewarditem_group = 0;
};

}  // namespace StructResource

/// What a board gives, by the reward group of its floor and its kind.
class DataLabyrinth_Labyrinth_reward
    : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_reward,
                               DataLabyrinth_Labyrinth_reward, int, int> {};
