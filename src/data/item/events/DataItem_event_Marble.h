#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_event_Marble : stResDataClone {
    int Set_Index = 0;  // the board, from 1
    int Slot_number = 0;
    int Slot_type = 0;  // eMarbleSlotType
    int Move_slot = 0;  // where a JumpStartSlot leads
    int Reward_item = 0, Reward_amount = 0;
};

}  // namespace StructResource

/// The boards of the dice event. After the last one the first comes again.
class DataItem_event_Marble
    : public ItemData__BaseRes<StructResource::stDataItem_event_Marble, DataItem_event_Marble, int, int> {
public:
    enum class eMarbleSlotType {
        StartSlot,
        NormalSlot,
        BackSlot,
        JumpStartSlot,
        JumpDestSlot,
        RestartSlot,
        FinishSlot
    };

    Ptr<const groupData> GetResource(int SetIndex, int SlotNumber);

    int nLastSetIndex = 0;  // 0 before the table was first used

private:
    void OnLoaded() override;
};
