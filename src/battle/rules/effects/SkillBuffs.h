#pragma once
#include "battle/rules/effects/Conditions.h"

/// One side effect of a skill, or one that a passive casts: whether it works, on whom, and past their
/// immunities and resistance. Both answer true when it reached somebody, even if he had no room for it.
/// `nDrawEffectTextCount` counts the texts of one action, so that each comes a little after the one before.
namespace SkillBuffs {

/// After a blow, or whatever else the skill did to `sTarget`.
bool SkillAddBuff(int nEffectIndex, PlayerBase& sAttackerUnit, PlayerBase& sTarget,
                  InGameAttackTargetState& sTargetState, const stCheckSystemEffect& sCheckBuff,
                  float nBuffDealy, const Conditions::Successes& bAddBuffSuccess, int& nDrawEffectTextCount);

/// At the start or the end of a turn, at a death, after a pincer.
bool TurnSkillAddBuff(PlayerBase& sAttackerUnit, const stCheckSystemEffect& sCheckBuff,
                      int& nDrawEffectTextCount, bool bTurnEnd = false, int nEffectIndex = 0);
constexpr float TURN_TEXT_DELAY = 0.4f;  // seconds until its first text

/// What a passive casts; empty when it names no effect.
Ptr<stCheckSystemEffect> CastOf(const Conditions::Passive& passive);

}  // namespace SkillBuffs
