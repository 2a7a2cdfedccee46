/*
 * Loads the bingo boards by Set_Index and names the columns that hold ids of other tables. Fields
 * point to heroes and line rewards to items, while the counts and the stamp columns hold amounts
 * and so refer to nothing.
 */
#include "data/item/events/DataItem_event_Bingo.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
// The names must match the struct's members, and the patterns below rely on their numbers running
// from 0 without gaps.
DESCRIBE(stDataItem_event_Bingo, Set_Index, Bingo_num_0, Bingo_num_1, Bingo_num_2, Bingo_num_3, Bingo_num_4,
         Bingo_num_5, Bingo_num_6, Bingo_num_7, Bingo_num_8, Bingo_num_9, Bingo_num_10, Bingo_num_11,
         Bingo_num_12, Bingo_num_13, Bingo_num_14, Bingo_num_15, Bingo_num_16, Bingo_num_17, Bingo_num_18,
         Bingo_num_19, Bingo_num_20, Bingo_num_21, Bingo_num_22, Bingo_num_23, Bingo_num_24, rewarditem_0,
         reward_count_0, rewarditem_1, reward_count_1, rewarditem_2, reward_count_2, rewarditem_3,
         reward_count_3, rewarditem_4, reward_count_4, rewarditem_5, reward_count_5, rewarditem_6,
         reward_count_6, rewarditem_7, reward_count_7, rewarditem_8, reward_count_8, rewarditem_9,
         reward_count_9, rewarditem_10, reward_count_10, rewarditem_11, reward_count_11, sub_rewarditem_0,
         sub_rewarditem_1, sub_rewarditem_2, sub_rewarditem_3, sub_rewarditem_4, sub_rewarditem_5,
         sub_rewarditem_6, sub_rewarditem_7, sub_rewarditem_8, sub_rewarditem_9, sub_rewarditem_10,
         sub_rewarditem_11, sub_rewarditem_12, sub_rewarditem_13, sub_rewarditem_14, sub_rewarditem_15,
         sub_rewarditem_16, sub_rewarditem_17, sub_rewarditem_18, sub_rewarditem_19, sub_rewarditem_20,
         sub_rewarditem_21, sub_rewarditem_22, sub_rewarditem_23, sub_rewarditem_24)
}

// Both ends of a range count: {0-24} is 25 fields and {0-11} is 12 lines, as five rows, five
// columns and two diagonals make on a five by five board.
TABLE(DataItem_event_Bingo)
    .Key("Set_Index")
    .Refers("Bingo_num_{0-24}", "DataHero_HeroBase")
    .Refers("rewarditem_{0-11}", "DataItem_Item");
