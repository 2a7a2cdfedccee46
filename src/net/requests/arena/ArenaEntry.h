#pragma once
#include "engine/base/Ptr.h"

struct ReplayData;
struct ReplayInGameData;

/// The way into a fight against `sCurrentBattleMatchUserData`, which attacks, trials and replays share.
namespace ArenaEntry {

/// Takes off the opponent's costumes that their owner does not have.
void CheckCostumes();
void Start();
void StartReplay(const Ptr<ReplayData>& replay, const Ptr<ReplayInGameData>& moves);

}  // namespace ArenaEntry
