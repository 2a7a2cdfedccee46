#pragma once
#include "data/hero/DataHero_HeroBase.h"

class InstantHero;

namespace UtilFunction {

/// How an attacker's element stands against its target's.
enum class ElementRelationType { DRAW, ADVANTAGEOUS, PENALTY };

/// How well a blow lands.
enum class AttackStateType { Normal, Smashing, Critical, Glancing };

/// Water beats fire, fire beats wood, wood beats water; light and dark beat each other.
ElementRelationType GetCommonElementRelationType(DataHero_HeroBase::eHeroElement eAttackElement,
                                                 DataHero_HeroBase::eHeroElement sTargetElement);

/// The same with the attacker's states that bend the rule.
ElementRelationType GetElementRelationType(const InstantHero& sAttacker, const InstantHero& sTarget);

}  // namespace UtilFunction
