#pragma once
#include "engine/base/Ptr.h"

struct DeckData;

/// The way into a fight against `sCurrentBattleMatchUserData`, which attacks, trials and replays share.
namespace ArenaEntry {

void SetStage(const Ptr<DeckData>& attackers);
/// Takes off the opponent's costumes that their owner does not have.
void CheckCostumes();
/// Leaves the menus for the screen that shows both sides.
void Load();

}  // namespace ArenaEntry
