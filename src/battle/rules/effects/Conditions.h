#pragma once
#include <bitset>

#include "battle/field/InGameAttackTargetState.h"
#include "util/hero/StructSystemEffect.h"

/// Whether the condition of a passive, or of a skill's side effect, holds just now. What each one asks is a
/// row in Conditions.cpp. A condition that needs more than a check is given does not hold in it.
namespace Conditions {

using Passive = StructSystemEffect::CSystemEffectConditionPassive;
/// Which of a skill's side effects have worked so far on this target.
using Successes = std::bitset<30>;

/// Those about the unit itself.
bool CheckConditionEffectByAttacker(const Passive& passive, const PlayerBase& my, bool bTurnEnd = false);
/// And those about the other one, when there is one.
bool CheckConditionEffectByTarget(const Passive& passive, const PlayerBase& my, const PlayerBase* other);
/// And those about a blow; with the passive's chance.
bool CheckConditionEffect(const Passive& passive, const PlayerBase& my, const PlayerBase* other,
                          const InGameAttackTargetState& sTargetState);

/// Whether the side effect at that place of a skill works on this target: the blow, its chance, its
/// condition.
bool CheckRunBuff(int nEffectIndex, const stCheckSystemEffect& effect, const PlayerBase& sAttacker,
                  const PlayerBase& sTarget, const InGameAttackTargetState& sTargetState = {},
                  const Successes& bAddBuffSuccess = {});
/// The same for what a passive casts outside of a blow.
bool CheckTurnAddBuff(int nEffectIndex, const stCheckSystemEffect& effect, const PlayerBase& my,
                      bool bTurnEnd);
/// Whether a side effect works even after a glancing blow.
bool PassCheckBuff(const stCheckSystemEffect& effect);

/// Whether the selected skill would do more to this target; the HUD marks those.
bool CheckSkillTargetMark(const PlayerBase& sAttacker, const PlayerBase& sTarget);

std::vector<SystemEffectConditionType> All();

}  // namespace Conditions
