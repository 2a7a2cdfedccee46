/*
 * Loads the rewards for ranks, one row for each range of ranks, in a table that follows the
 * language.
 */
#include "data/item/events/DataItem_Event_Throw_Rank_Reward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Event_Throw_Rank_Reward, Rank_index, Rank_Min_Range, Rank_Max_Range, Rank_Text,
         Rank_Reward_item1, Rank_Reward_count1, Rank_Reward_item2, Rank_Reward_count2, Rank_Reward_item3,
         Rank_Reward_count3, Rank_Reward_item4, Rank_Reward_count4)
}

// The pattern {1-4} covers the four item columns; their counts are plain amounts and refer to
// nothing.
TABLE(DataItem_Event_Throw_Rank_Reward)
    .Key("Rank_index")
    .FollowsLanguage()
    .RefersToTexts("Rank_Text")
    .Refers("Rank_Reward_item{1-4}", "DataItem_Item");
