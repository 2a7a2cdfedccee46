#pragma once

class PlayerBase;

/// Which of its skills a unit uses when the computer plays it.
namespace UnitSkills {

/// The slot for this turn. For a skill without range it also draws the targets.
int getAutoPlayerSkillSlot(PlayerBase& unit);

/// A raid boss chooses its next skill and shows where that will strike; other units do nothing.
void DrawPreRaidBossAutoPlayerSkillSlot(PlayerBase& unit);
/// The slot that it announces, or -1.
int GetHeadsUpSkillSlot(const PlayerBase& unit);

/// Whether one of its attacks is ready and has a target, from the hexes last found movable.
bool PreCheckPossbleAttackTarket(const PlayerBase& unit);

/// Which of so many ready skills, the highest slot first, a roll takes: each has four fifths of what is left.
int PickByRoll(int roll, int candidates);

}  // namespace UnitSkills
