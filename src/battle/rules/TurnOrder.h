#pragma once
#include "battle/field/PlayerBase.h"

/// Who acts next. Gauges fill in ticks, each by its unit's speed, until a living unit's is full; the fullest
/// acts, and of equals the one that was made first.
namespace TurnOrder {

/// Gives the next turn, and moves the seed on. The unit's place among all, or -1 when nobody lives.
int UpdateCurrentTurnIndex();
/// At the end of a unit's turn: only what its gauge has gained meanwhile stays.
void SpendGauge(PlayerBase& unit);

/// Who would have the next turns if nothing happened; also notes them in each unit's `m_lTurnOrders`.
Units GetPlayerTurnQueue(int nPreTurnCount);
/// Only the notes, and no more of them once everybody has one.
void UpdatePreCurrentTurn(int nPreTurnCount);
bool checkAllAddTurnOrder();

}  // namespace TurnOrder
