#pragma once
#include "data/hero/DataHero_SkillBase.h"

class SlotSkillCard;

/// What a skill's card shows; in a battle also how long the skill waits.
struct SkillShowData : Record {
    SkillShowData() = default;
    SkillShowData(int SkillID, bool Lock);
    SkillShowData(int SkillID, bool Lock, Ptr<const DataHero_SkillBase::groupData> row)
        : skillIndex(SkillID), bLock(Lock), skillData(std::move(row)) {}

    int skillIndex = 0;
    bool bLock = false;
    Ptr<const DataHero_SkillBase::groupData> skillData;  // none: an empty slot
    Ref<SlotSkillCard> slotCard;                         // the card that last took it
    bool isUpdateSlot = false;                           // asks that card to draw anew

    int remainTurn = 0;
    float cooltime = 0;  // the share of the wait that is left
    bool isCardDisable = false, isSelect = false;
    int bossRaidSkillState = 0;  // -1: a boss rests from it; 1: it comes next
};
