/*
 * Answers two kinds of question about a unit's passives: what their values add up to now, and
 * whether they reply to a blow. The sums test a condition for each passive, or scale a value by
 * health or by the fallen. Where a chance decides, ComesTrue weighs it against a seeded roll, and
 * both ways of striking back also need CanStrikeBack. The caller gets an answer and has to act on
 * it, though some texts and the fired passive are announced on the way.
 */
#include "battle/rules/effects/Passives.h"

#include "battle/field/map/MapManager.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/effects/Conditions.h"
#include "util/hero/Fired.h"

namespace Passives {
namespace {

using namespace RuleTerms;

// The member pointer picks which value is summed, so both public sums share one test of the
// conditions.
int SumOf(int Passive::* value, const ConditionList& passives, const PlayerBase& my,
          const PlayerBase* other) {
    int sum = 0;
    for (auto& passive : passives)
        if (Conditions::CheckConditionEffectByTarget(passive, my, other)) sum += passive.*value;
    return sum;
}

/// With its first skill. Who shoots cannot answer from next to his enemy.
bool CanStrikeBack(const PlayerBase& my, const PlayerBase& other) {
    if (HeroOf(my).IsHelpless() || my.m_lSkillData.empty()) return false;
    auto skill = DataHero_SkillBase::Instance()->GetResource(my.m_lSkillData[0].nSkillID);
    if (!skill) return false;
    int range = skill->excelData.distance;
    int distance = MapManager::GetDistance(my.m_sCurHex, other.m_sCurHex);
    // Range 1 answers at distance 1; range 3 answers at 2 and 3, but not at 1.
    return distance <= range && (range == 1 || distance >= 2);
}

// A chance of 30 holds for rolls up to 30. Below 1 it fails before any roll is asked for, so even
// a roll of 0 could not let it through.
bool ComesTrue(int chance, const PlayerBase& whoseRoll) {
    return chance >= 1 && chance >= GetRandomSeed(whoseRoll, _tagRT::Extra_1);
}

}  // namespace

int GetCndPassive_Value(const ConditionList& lCndData, const PlayerBase& my, const PlayerBase* other) {
    return SumOf(&Passive::m_nStatUpParam, lCndData, my, other);
}

int GetCndPassive_Value2(const ConditionList& lCndData, const PlayerBase& my, const PlayerBase* other) {
    return SumOf(&Passive::m_nStatUpParam2, lCndData, my, other);
}

int GetPassive_HP_Ratio_Value(const InstantHero::ByHealth& aHpRatio, const PlayerBase& my) {
    float value = 0;
    if (aHpRatio[0] >= 1) value = PercentOf(aHpRatio[0], my.GetHPPecent());
    if (aHpRatio[1] >= 1) value += PercentOf(aHpRatio[1], 100 - my.GetHPPecent());
    return ToInt(value);
}

// Values of 5 and 3 with two fallen on its own side and one on the other give 5 * 2 + 3 * 1 = 13.
int GetTowerPassive_Dead_Ratio_Value(const std::array<int, 2>& aDeadRatio, const PlayerBase& my) {
    auto fallen = [](bool team) { return PlayerManager::GetInstance()->GetTeamDeadCount(team); };
    int value = 0;
    if (aDeadRatio[0] >= 1) value = aDeadRatio[0] * fallen(my.m_bPlayerTeam);
    if (aDeadRatio[1] >= 1) value += aDeadRatio[1] * fallen(!my.m_bPlayerTeam);
    return value;
}

bool GetRevenge(const PlayerBase& my, const PlayerBase& other) {
    return ComesTrue(HeroOf(my).GetStatgeRevenge(), my) && !other.CheckHideSkillState(SkillType::Attack) &&
           CanStrikeBack(my, other);
}

bool GetConditionRevenge(const PlayerBase& my, const PlayerBase& other,
                         const InGameAttackTargetState& sTargetState) {
    int sum = 0;
    for (auto& passive : HeroOf(my).m_lCnd_H_revenge) {
        bool holds = passive.m_eConditionType == SystemEffectConditionType::Critical_HIT
                         ? sTargetState.eAttackStateType == AttackStateType::Critical
                         : Conditions::CheckConditionEffectByTarget(passive, my, &other);
        if (holds) sum += passive.m_nStatUpParam;
        // Values add up until the sum is above zero, and the passive that gets it there is the one
        // reported as fired. There is no roll: the sum is a switch, not a chance.
        if (sum <= 0) continue;
        if (!CanStrikeBack(my, other)) return false;
        Fired::Passive(HeroOf(my), passive);
        return true;
    }
    return false;
}

bool GetDebuffReflect(const PlayerBase& my, const PlayerBase& other) {
    if (IsAnyBoss(other) || other.m_bTowerHero) return false;
    return ComesTrue(HeroOf(my).m_nState_debuff_reflect, my) && !HeroOf(my).IsHelpless();
}

bool GetDebuffReflectCheckImmune(std::string_view sState, const PlayerBase& my, const PlayerBase& other,
                                 float nDelayTime) {
    auto effect = DataMain_SystemEffect::Instance()->GetResource(sState);
    // An unknown effect counts as not immune. Here `my` is the unit that reflects and `other` the
    // one that cast the debuff.
    if (!effect || !HeroOf(other).IsImmuneTo(effect->excelData.index)) return false;
    Say::Text(Say::Over(other), Say::IMMUNE, TextType::IMMUNE, nDelayTime);
    Say::Text(Say::Over(my), Say::DEBUFF_REFLECTED, TextType::BUFF, nDelayTime);
    return true;
}

bool GetInstantStun(const PlayerBase& my, const PlayerBase& other,
                    const InGameAttackTargetState& sTargetState) {
    int chance = HeroOf(my).m_nInstant_stun;
    if (chance < 1 || sTargetState.eAttackStateType == AttackStateType::Glancing) return false;
    // The weaker element scales the chance by a tuned percentage, but never to nothing: 0.4 would
    // become 1.
    if (UtilFunction::GetElementRelationType(HeroOf(my), HeroOf(other)) == ElementRelationType::PENALTY)
        chance = ToInt(std::max(1.f, PercentOf(Tuned("c_StunRune_rate_att_weak"), chance)));
    return ComesTrue(chance, other);
}

}  // namespace Passives
