#pragma once
#include "battle/field/ReviveType.h"

class PlayerBase;

/// A unit that a revive has spared lies down with one point of health, and rises when the turn ends or its
/// own begins.
namespace Revival {

/// Lays it down, or raises it; nothing when it is so already.
void ReviveDeadAnimation(PlayerBase& unit, bool bEnable, _tagREVIVE_MAGIC_TYPE eReviveState,
                         bool bAddSpeedGauge);
/// Lays it down when something has spared it.
void FallIfSpared(PlayerBase& unit, _tagREVIVE_MAGIC_TYPE by);
/// Raises all who lie. Answers with the seconds that this takes.
float TurnEndRevive();

/// The health with which it rises: all, or what its buff gives. False when that is none.
bool ReviveHealDamage(PlayerBase& unit, bool bMaxRevive);

}  // namespace Revival
