#pragma once
#include "sandbox/stage/Battles.h"

/// Refuses a floor of a tower that is shut just now, or that the player has not earned yet.
void NeedOpenTower(Account& player, const StageOfArea& place);
/// Keeps the team that has won a floor, and in the hard tower the turns that it took.
void NoteTowerWin(Account& player, const StageOfArea& place, const BattleResultData& result, const DeckData& deck);
