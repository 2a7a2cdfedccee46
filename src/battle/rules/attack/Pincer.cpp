/*
 * Finds the allies who join a blow and adds up their bonus. A partner needs the state, must be
 * able to act, and needs an attack as its first skill with the target at the right distance.
 */
#include "battle/rules/attack/Pincer.h"

#include "battle/field/map/MapManager.h"
#include "battle/rules/RuleTerms.h"

namespace Pincer {
namespace {

using namespace RuleTerms;

/// Who shoots must stand at just his distance.
bool Joins(const PlayerBase& unit, const PlayerBase& target) {
    if (HeroOf(unit).m_nState_pincer_attack <= 0 || HeroOf(unit).IsHelpless() || unit.m_lSkillData.empty())
        return false;
    auto skill = DataHero_SkillBase::Instance()->GetResource(unit.m_lSkillData[0].nSkillID);
    if (!skill || skill->eSkillType != SkillType::Attack) return false;
    int range = skill->excelData.distance;
    int distance = MapManager::GetDistance(unit.m_sCurHex, target.m_sCurHex);
    // A range of 1 accepts a distance of 0 or 1, a range of 3 only exactly 3, and a range below 1
    // nobody.
    return range == 1 ? distance <= 1 : range >= 2 && distance == range;
}

}  // namespace

Units GetPincerUnit(const PlayerBase& sAttackerUnit, const PlayerBase& sTargetUnit) {
    Units partners;
    for (auto& unit : PlayerManager::GetAllUnit())
        if (unit != &sAttackerUnit && AreAllies(*unit, sAttackerUnit) && Joins(*unit, sTargetUnit))
            partners.push_back(unit);
    return partners;
}

float checkPincerAttack(const PlayerBase& sAttacker, const PlayerBase& sDefender) {
    float sum = 0;
    // Without partners this stays 0; the cap on the sum is applied in the damage formula.
    for (auto& partner : GetPincerUnit(sAttacker, sDefender)) sum += HeroOf(*partner).m_nState_pincer_attack;
    return sum;
}

}  // namespace Pincer
