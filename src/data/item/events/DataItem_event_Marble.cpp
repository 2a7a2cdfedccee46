/*
 * Loads the dice boards and maps set numbers beyond the last board back onto the existing ones.
 */
#include "data/item/events/DataItem_event_Marble.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_event_Marble, Set_Index, Slot_number, Slot_type, Move_slot, Reward_item, Reward_amount)
}

TABLE(DataItem_event_Marble)
    .Key("Set_Index, Slot_number", "{0:D2}_{1:D5}")
    .Refers("Reward_item", "DataItem_Item");

Ptr<const DataItem_event_Marble::groupData> DataItem_event_Marble::GetResource(int SetIndex, int SlotNumber) {
    // Must come before the test below, which would otherwise see 0 and skip the wrap.
    DicResource();  // nLastSetIndex comes with it
    // With 3 boards, set 4 becomes 3 % 3 + 1 = 1. The test for 0 prevents a division by zero.
    if (nLastSetIndex > 0 && SetIndex > nLastSetIndex) SetIndex = (SetIndex - 1) % nLastSetIndex + 1;
    return ItemData__BaseRes::GetResource(SetIndex, SlotNumber);
}

void DataItem_event_Marble::OnLoaded() {
    nLastSetIndex = 0;
    for (auto& slot : GetResEnumerator()) nLastSetIndex = std::max(nLastSetIndex, slot.excelData.Set_Index);
}
