#pragma once
#include "data/stage/DataStage_Empower.h"

class SlotPowerCard;

/// A power as a `SlotPowerCard` shows it. Whoever lists it keeps it, and sets `isUpdateSlot` after a change.
struct SlotPowerShowData : Record {
    SlotPowerShowData() = default;
    explicit SlotPowerShowData(int SkillID);  // below 1: an empty card

    int skillIndex = 0;
    Ptr<const DataStage_Empower::groupData> skillData;
    int skillLevel = 0;  // below 1 it is not shown
    int remainTurn = 0;
    float cooltime = 0;          // from 0 to 1
    bool isCardDisable = false;  // takes no taps
    bool isUpdateSlot = false;
    Ref<SlotPowerCard> slotCard;
};
