#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_event_gacha : stResDataClone {
    int turn_index = 0, item_slot = 0;  // both from 1
    int reward_itemidx = 0, reward_count = 0;
    int reward_amount = 0;  // how often it can be won in its turn
};

}  // namespace StructResource

/// The prizes of the luck machine, turn by turn.
class DataItem_event_gacha
    : public ItemData__BaseRes<StructResource::stDataItem_event_gacha, DataItem_event_gacha, int, int> {
public:
    int GetLastTurnIndex();
};
