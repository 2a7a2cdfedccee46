#pragma once
#include "sandbox/stage/Battles.h"

/// Refuses a floor of a tower that is shut just now, that the player has not earned yet, or that bars one of
/// the heroes.
void NeedOpenTower(Account& player, const StageOfArea& place, const DeckData& deck);
/// Keeps the team that has won a floor, and in the hard tower the turns that it took.
void NoteTowerWin(Account& player, const StageOfArea& place, const BattleResultData& result,
                  const DeckData& deck);
