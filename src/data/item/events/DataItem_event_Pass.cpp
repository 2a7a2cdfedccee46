/*
 * Loads the levels of the season pass and finds the highest one by going through the rows.
 */
#include "data/item/events/DataItem_event_Pass.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_event_Pass, pass_level, pass_need_exp, normal_reward, normal_reward_amount,
         special_reward, special_reward_amount)
}

TABLE(DataItem_event_Pass).Key("pass_level").Refers("normal_reward, special_reward", "DataItem_Item");

// Takes the highest number, not the count of rows, so their order does not matter; an empty table
// gives 0.
int DataItem_event_Pass::GetMaxLevel() {
    int highest = 0;
    for (auto& level : GetResEnumerator()) highest = std::max(highest, level.excelData.pass_level);
    return highest;
}
