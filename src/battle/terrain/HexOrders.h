#pragma once
#include "battle/field/map/Hex.h"

class PlayerBase;

/// What a tap on a hex tells the unit whose turn it is. A movable hex: go there, or pass if it is the unit's
/// own. A target: go into range and aim; once more: strike.
namespace HexOrders {

void Give(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer);
/// The same for a tap of a live battle, on both clients, when the server has sent it back.
void OnReceivePVPAction(const Ref<Hex>& hex);
/// Whether that tap would end the unit's turn.
bool IsPassAction(const Ref<Hex>& hex, const PlayerBase& sCurrentPlayer);

// A tap while nothing is aimed at: for skills that reach up to their range, and for those that strike at
// exactly it.
void MoveProcess(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer);
void EqualAttackDistanceMoveProcess(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer);
void AttackProcess(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer);

}  // namespace HexOrders
