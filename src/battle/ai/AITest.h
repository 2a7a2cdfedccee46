#pragma once
#include "battle/field/map/Hex.h"

class PlayerBase;

/// Plays a unit whose skill is chosen: first where it walks, then whom it strikes. It keeps nothing and rolls
/// only by the battle's table, so a replay and the other player's client choose the same.
///
/// "EqualAttackDistance" is for skills that strike at exactly their range.
namespace AITest {

/// One step of a unit that waits for orders: the strategy that fits its skill.
void AIProc(PlayerBase& unit);

/// Where a player should tap for the unit, which has not moved yet: on a target that it reaches, else on a
/// step towards one. Empty when there is neither. It orders nothing.
Ref<Hex> AdviseHex(PlayerBase& unit);

// Moves. They leave the unit walking, even if nowhere.
void MoveToHighPriorityPointUserPlayer(PlayerBase& sAIPlayer);
void EqualAttackDistanceMoveToHighPriorityPointUserPlayer(PlayerBase& sAIPlayer, int nAttackDistance,
                                                          int distance_type);
void MoveToHexTileTarget(PlayerBase& sAIPlayer);  // towards the first column
void MoveToRandomHexTile(PlayerBase& sAIPlayer);
/// This turn's part of the way to the hex, or without one to the target.
Hexes FindTargetPlayerPath(const PlayerBase& sSelectPlayer, const Ref<PlayerBase>& sTargetPlayer,
                           const Ref<Hex>& TargetHex, bool bAllcheckUnit);

// Attacks. Without a target the unit passes.
void AttackToHighPriorityPointUserPlayer(PlayerBase& sAIPlayer);
void EqualAttackDistanceToAttackHighPriorityPointUserPlayer(PlayerBase& sAIPlayer);
void OtherTeamAllAttack(PlayerBase& sAIPlayer);
void OtherTeamNoRangeSelectTarget(PlayerBase& sAIPlayer);   // those drawn in advance
void OtherTeamNoPassAttackerTarget(PlayerBase& sAIPlayer);  // around itself

// A plainer mind, which goes for whoever is nearest.
void MoveToNearUserPlayer(PlayerBase& sAIPlayer);
void EqualAttackDistanceMoveToNearUserPlayer(PlayerBase& sAIPlayer, int nAttackDistance);
void AttackToNearUserPlayer(PlayerBase& sAIPlayer);
void EqualAttackDistanceToAttackNearUserPlayer(PlayerBase& sAIPlayer);

}  // namespace AITest
