/*
 * Ranks an attacker's element against a target's by asking one table of winning pairs in both
 * directions, then lets the attacker's states override the result.
 */
#include "util/hero/ElementRelation.h"

#include "util/hero/InstantHero.h"

namespace UtilFunction {

static bool Beats(DataHero_HeroBase::eHeroElement one, DataHero_HeroBase::eHeroElement other) {
    using enum DataHero_HeroBase::eHeroElement;
    return (one == WATER && other == FIRE) || (one == FIRE && other == TREE) ||
           (one == TREE && other == WATER) || (one == LIGHT && other == DARK) ||
           (one == DARK && other == LIGHT);
}

ElementRelationType GetCommonElementRelationType(DataHero_HeroBase::eHeroElement eAttackElement,
                                                 DataHero_HeroBase::eHeroElement sTargetElement) {
    // Asking for the advantage first makes light against dark ADVANTAGEOUS whichever of them
    // attacks; fire against water fails here and becomes PENALTY below.
    if (Beats(eAttackElement, sTargetElement)) return ElementRelationType::ADVANTAGEOUS;
    return Beats(sTargetElement, eAttackElement) ? ElementRelationType::PENALTY : ElementRelationType::DRAW;
}

ElementRelationType GetElementRelationType(const InstantHero& sAttacker, const InstantHero& sTarget) {
    // Returns before the elements are compared, so it wins even between equal ones; the state
    // below only lifts a PENALTY to DRAW.
    if (sAttacker.m_State_element_breaker > 0) return ElementRelationType::ADVANTAGEOUS;
    auto relation = GetCommonElementRelationType(sAttacker.GetHeroElement(), sTarget.GetHeroElement());
    if (relation == ElementRelationType::PENALTY && sAttacker.m_State_element_notweak > 0)
        return ElementRelationType::DRAW;
    return relation;
}

}  // namespace UtilFunction
