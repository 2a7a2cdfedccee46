#pragma once

class PlayerBase;

/// The passives that cast when a unit's turn begins, when it ends, and when the unit dies. None of them works
/// while it is stunned or asleep.
namespace EventSkills {

// These answer with the number of texts that they have shown.
int RunTurnStartCndSkill(PlayerBase& sUnit);
int RunDeadCndSkill(PlayerBase& sUnit);

/// Also puts a hero on guard who has used no skill. Answers with the seconds that its texts take.
float TurnEndSkill(PlayerBase& sUnit);
/// After a raid boss's turn, that of its parts. True when one of them has visibly changed.
bool UpdateBossRaidDummyTurnEndSkill(float nDelay);

}  // namespace EventSkills
