#pragma once
#include "battle/field/map/Hex.h"

class PlayerBase;

/// Finds the way from hex to hex. Who walks passes allies and no enemy; who flies passes both, and water.
/// The last hex of a path is never tested: it may be closed or taken.
namespace MapPaths {

/// Without a mover, the unit on `start` moves. `bCheckMoveByMoveAbleTile`: a walker leaves the movable hexes
/// only through allies. `bAllUnitCheck`: nobody is passed.
Hexes GetPath(const Ref<Hex>& start, const Ref<Hex>& dest, const Ref<PlayerBase>& sInputMovePlayer,
              bool bCheckMoveByMoveAbleTile, bool bAllUnitCheck);
/// For the unit on `start`, in one to `moveRange` steps.
bool isReachable(const Ref<Hex>& start, const Ref<Hex>& Dest, int moveRange);
/// The way to a hex to strike from, over as many turns as it takes.
Hexes GetAbleAttackHexPath(const Ref<Hex>& start, const Ref<Hex>& dest,
                           const Ref<PlayerBase>& sInputMovePlayer);

}  // namespace MapPaths
