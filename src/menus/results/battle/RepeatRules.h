#pragma once
#include "state/stage/PreLocalStatus.h"

struct BattleOutcome;
struct DeckData;

/// When a run of battles ends, and with whom it climbs a tower.
namespace RepeatRules {

bool IsRunning();      // also in its last battle
bool HasMore();        // another battle is to follow
bool TellIfRunning();  // for buttons that must wait until it is over

struct Stop {
    _tagREPEATWAR_STOP_TYPE reason = _tagREPEATWAR_STOP_TYPE::NONE;
    int nParam = 0, nParam2 = 0;  // for the list of rewards: the stage, or the area and serial of a rift
};
/// The first of the player's rules that ends the run after this battle.
Stop StopAfter(const BattleOutcome& outcome);
/// Why the place would not let the team in once more.
_tagREPEATWAR_STOP_TYPE StopAtTheDoor(const BattleOutcome& outcome);

/// Puts in the team that has won that floor before, where the player has asked for it and still has it.
void ChangeTowerModeDeckData(int nStageIndex, int nFloor, const Ptr<DeckData>& sDeckData);

}  // namespace RepeatRules
