#pragma once
#include "battle/field/PlayerBase.h"

/// Friends of an attacker who have the gift, and his main target in reach of their first skill, join his
/// blow.
namespace Pincer {

Units GetPincerUnit(const PlayerBase& sAttackerUnit, const PlayerBase& sTargetUnit);
/// The percent that they add together.
float checkPincerAttack(const PlayerBase& sAttacker, const PlayerBase& sDefender);

}  // namespace Pincer
