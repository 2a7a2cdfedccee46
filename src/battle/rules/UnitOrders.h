#pragma once
#include "battle/field/PlayerBase.h"

/// What a tap, the AI or a replay tells a unit, apart from its attack. The flow carries it out.
namespace UnitOrders {

/// Sends the unit whose turn it is on its way. False when it awaits no move, or cannot go there.
bool MovePlayer(const Ref<Hex>& start, const Ref<Hex>& Dest);
/// Changes what it does, and what it will attack after its walk. Without such an attack the target area
/// goes, and its range is shown again.
void updateActionState(PlayerBase& unit, ACT act, bool bReadyAttack, Ref<PlayerBase> sTargetPlayer);
/// Shows what it can strike in this turn, from where that began.
void RedrawAttackRange(PlayerBase& unit);

}  // namespace UnitOrders
