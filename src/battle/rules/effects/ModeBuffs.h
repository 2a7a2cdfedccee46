#pragma once

/// What keeps the arenas from dragging on. Nothing is ever taken back; each step adds to those before.
namespace ModeBuffs {

/// After a turn was counted: everybody gains what the table has for the turns that were left before.
void UpdateModeTurnBuff(int nRemainTurn);

/// In the real-time arena a team grows stronger as its health dwindles.
void UpdateRageMode();
bool IsActiveRageMode(bool isMyTeam);

}  // namespace ModeBuffs
