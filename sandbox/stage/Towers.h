#pragma once
#include "sandbox/stage/Battles.h"

struct OtherPlayer;
struct TowerStageClearDeckUserData;

/// How high another player stands in the normal tower this month.
int NormalFloorOf(const OtherPlayer& other);
/// The same in the tower of an element: 0 without a hero who may fight there.
int ElementFloorOf(const OtherPlayer& other, int area);
/// The team with which that player has cleared a floor.
Ptr<TowerStageClearDeckUserData> ClearDeckOf(const OtherPlayer& other, const StageOfArea& place);

/// Refuses a floor of a tower that is shut just now, that the player has not earned yet, or that bars one of
/// the heroes.
void NeedOpenTower(Account& player, const StageOfArea& place, const DeckData& deck);
/// Keeps the team that has won a floor, and in the hard tower the turns that it took.
void NoteTowerWin(Account& player, const StageOfArea& place, const BattleResultData& result,
                  const DeckData& deck);
