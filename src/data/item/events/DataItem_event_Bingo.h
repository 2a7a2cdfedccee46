/*
 * Holds one bingo board in each row, as numbered families of columns: the heroes on the fields,
 * the prizes of the lines and the amounts for stamps. The class adds nothing to its base, so a
 * board is found by its one int key, Set_Index.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

// The members stay flat because the table description lists them by name and its patterns build
// those names from numbers, so renaming one means changing both. Line n gives reward_count_n of
// the item rewarditem_n. In spite of its name, sub_rewarditem_n is an amount and not an item id.
struct stDataItem_event_Bingo : stResDataClone {
    // With 1 for Sunday the week ends at 7, Saturday; the default 0 is no day.
    int Set_Index = 0;  // 1: Sunday
    // The heroes in the 25 fields
    int Bingo_num_0 = 0, Bingo_num_1 = 0, Bingo_num_2 = 0, Bingo_num_3 = 0, Bingo_num_4 = 0, Bingo_num_5 = 0,
        Bingo_num_6 = 0, Bingo_num_7 = 0, Bingo_num_8 = 0, Bingo_num_9 = 0, Bingo_num_10 = 0,
        Bingo_num_11 = 0, Bingo_num_12 = 0, Bingo_num_13 = 0, Bingo_num_14 = 0, Bingo_num_15 = 0,
        Bingo_num_16 = 0, Bingo_num_17 = 0, Bingo_num_18 = 0, Bingo_num_19 = 0, Bingo_num_20 = 0,
        Bingo_num_21 = 0, Bingo_num_22 = 0, Bingo_num_23 = 0, Bingo_num_24 = 0;
    // What the 12 lines give
    int rewarditem_0 = 0, reward_count_0 = 0, rewarditem_1 = 0, reward_count_1 = 0, rewarditem_2 = 0,
        reward_count_2 = 0, rewarditem_3 = 0, reward_count_3 = 0, rewarditem_4 = 0, reward_count_4 = 0,
        rewarditem_5 = 0, reward_count_5 = 0, rewarditem_6 = 0, reward_count_6 = 0, rewarditem_7 = 0,
        reward_count_7 = 0, rewarditem_8 = 0, reward_count_8 = 0, rewarditem_9 = 0, reward_count_9 = 0,
        rewarditem_10 = 0, reward_count_10 = 0, rewarditem_11 = 0, reward_count_11 = 0;
    // How much each stamp gives
    int sub_rewarditem_0 = 0, sub_rewarditem_1 = 0, sub_rewarditem_2 = 0, sub_rewarditem_3 = 0,
        sub_rewarditem_4 = 0, sub_rewarditem_5 = 0, sub_rewarditem_6 = 0, sub_rewarditem_7 = 0,
        sub_rewarditem_8 = 0, sub_rewarditem_9 = 0, sub_rewarditem_10 = 0, sub_rewarditem_11 = 0,
        sub_rewarditem_12 = 0, sub_rewarditem_13 = 0, sub_rewarditem_14 = 0, sub_rewarditem_15 = 0,
        sub_rewarditem_16 = 0, sub_rewarditem_17 = 0, sub_rewarditem_18 = 0, sub_rewarditem_19 = 0,
        sub_rewarditem_20 = 0, sub_rewarditem_21 = 0, sub_rewarditem_22 = 0, sub_rewarditem_23 = 0,
        sub_rewarditem_24 = 0;
};

}  // namespace StructResource

/// The boards of the bingo event, one for each day of the week.
class DataItem_event_Bingo
    : public ItemData__BaseRes<StructResource::stDataItem_event_Bingo, DataItem_event_Bingo, int> {};
