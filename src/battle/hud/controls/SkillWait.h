#pragma once

class PlayerBase;
class SlotSkillCard;

/// What keeps a unit from a skill, as its card shows it.
struct SkillWait {
    int turns = 0;
    bool isCovered = false;  // it cools down, counts down, or is sealed
    bool isSealed = false;

    static SkillWait Of(const PlayerBase& unit, int slot);
};

/// Turns until a passive fires that does so `every` so many of its unit's turns; 0 when it does in this one.
int PassiveCountdown(int every, bool beginsWithFirstTurn, int turnsFinished);

/// Shows the skill in that slot on a card. Cheap when nothing has changed.
void ShowSkillSlot(SlotSkillCard& card, const PlayerBase& unit, int slot);
