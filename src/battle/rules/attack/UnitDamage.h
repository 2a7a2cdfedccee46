#pragma once
#include "battle/field/InGameAttackTargetState.h"
#include "battle/rules/Say.h"

/// A blow lands on `unit`: shared with a guardian, through the shield, into the reports, perhaps to its
/// death. A blow on a part of a big unit hurts that.
namespace UnitDamage {

/// One blow of the attacker's selected skill; fills `sAttackState`. Where the tuning says so, the forecast
/// `nPreDamage` counts instead of what the blow would do by now. True when the unit died.
bool runDamage(PlayerBase& unit, PlayerBase& attacker, InGameAttackTargetState& sAttackState, int nPreDamage,
               float nAddDamageDelayTime = 0, float nPincerAttackValue = 0, bool bShowDamage = true);

// Forecasts, which change nothing.
int GetPreDamage(PlayerBase& unit, PlayerBase& attacker, float nPincerAttackValue);
bool GetPreDead(PlayerBase& unit, PlayerBase& attacker, float nPincerAttackValue);
/// Whether the blow will not reach its health at all.
bool GetPreShield(PlayerBase& unit, PlayerBase& attacker, float nPincerAttackValue);

/// Damage that is no blow, with its number and reason. Answers with what it lost; nobody dies here.
int Suffer(PlayerBase& unit, int damage, glm::vec3 place, Say::Message why);
/// It takes this for a friend. Answers with what it lost; it may be dead afterwards.
int ShareDamage(PlayerBase& unit, int nDamage, PlayerBase& attacker);
/// Its own blow comes back. True when it died.
bool ReflectDamage(PlayerBase& unit, PlayerBase& sReflector, int nRefiectDamage);

}  // namespace UnitDamage
