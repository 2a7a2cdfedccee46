/*
 * Loads the luck machine's prizes by turn and slot, and finds the last turn.
 */
#include "data/item/events/DataItem_event_gacha.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_event_gacha, turn_index, item_slot, reward_itemidx, reward_count, reward_amount)
}

TABLE(DataItem_event_gacha)
    .Key("turn_index, item_slot", "{0:D2}_{1:D5}")
    .Refers("reward_itemidx", "DataItem_Item");

// Goes through the rows on each call; 0 means that the table is empty, since turns begin at 1.
int DataItem_event_gacha::GetLastTurnIndex() {
    int last = 0;
    for (auto& prize : GetResEnumerator()) last = std::max(last, prize.excelData.turn_index);
    return last;
}
