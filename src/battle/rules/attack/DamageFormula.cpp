/*
 * Works out what a skill does to a target, as damage or as healing. Both ways start from the same
 * strength: two stats, each with its own percentage, added and then multiplied by a circumstance
 * factor. Damage then passes through a chain whose order shapes the result: attack state and
 * level, random spread, the attacker's own health, defence, the final percentages and last the
 * states of both units. Healing skips the roll, the defence and those states. Except for the
 * health that an attacker pays in a real blow, the steps here only read the units.
 */
#include "battle/rules/attack/DamageFormula.h"

#include "battle/rules/Health.h"
#include "battle/rules/Revival.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/attack/AttackState.h"
#include "battle/rules/attack/DamageLog.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/rules/effects/Passives.h"

namespace DamageFormula {
namespace {

using namespace RuleTerms;
using UtilFunction::DamageLog;

// Both stat lookups subtract this from a defender's kind and then share one switch with the
// attacker's kinds, so the two groups in the enum must stay exactly this far apart and in the same
// order.
constexpr int ABOUT_DEFENDER = 100;  // added to a kind of value, it asks the same of the defender
constexpr std::string_view RESULT_LINE = "========= Damage Flow Damage{0} FinalDamage Damage {1} ==========";

/// What a skill is worth before anything stands in its way.
struct Strength {
    // These stand before the fields below because members are initialised in the order of
    // declaration, and the parts are computed from them.
    float main, sub, support;  // the two stats, and the factor
    // The stats after their percentages: a main stat of 500 with a multiplier of 120 gives a part
    // of 600.
    float mainPart, subPart;

    Strength(const Skill& skill, ElementRelationType relation, const PlayerBase& user,
             const PlayerBase& target)
        : main(GetDamageValueType(skill.eMainSkillDamageValueType, relation, user, target)),
          sub(GetDamageValueType(skill.eSubSkillDamageValueType, relation, user, target)),
          support(GetDamageSurppotValueType(skill, user, target)),
          mainPart(main * ToFloat(skill.excelData.main_act_stat1_dmg_mul) / 100),
          subPart(sub * ToFloat(skill.excelData.main_act_stat2_dmg_mul) / 100) {}

    // The support factor covers both parts: 600 and 50 with a factor of 1.2 make 780.
    float Whole() const { return (mainPart + subPart) * support; }

    void Log(std::string_view step, const Skill& skill) const {
        DamageLog("{0} Value {1} skillDamage_mul {2} Damage {3}", step, main,
                  skill.excelData.main_act_stat1_dmg_mul, mainPart);
        DamageLog("{0} - 1 SubValue {1} SubskillDamage_mul {2} SubDamage {3} Damage {4}", step, sub,
                  skill.excelData.main_act_stat2_dmg_mul, subPart, mainPart + subPart);
        DamageLog("{0} - 2 SubValue {1} Damage {2}", step, support, Whole());
    }
};

// A maximum below 1 counts as no health, which also keeps the division from meeting a zero.
float HealthShare(const PlayerBase& unit) {
    int most = HeroOf(unit).GetMaxHP(true, false);
    return most < 1 ? 0 : ToFloat(HeroOf(unit).GetHP(true)) / ToFloat(most);
}

// Piercing takes a percentage off the defence before it is turned into a share: 800 with 25
// pierced leaves 600.
int DefenceAgainst(const PlayerBase& attacker, const PlayerBase& target) {
    int defence = HeroOf(target).GetDef(target, &attacker);
    if (int pierced = HeroOf(attacker).m_State_def_penetration; pierced > 0) {
        int left = ToInt(ToFloat(defence) * (1 - ToFloat(pierced) / 100));
        DamageLog("Damage Flow 3 - 4  m_State_def_penetration Defender PrevDef:{0} Def {1}", defence, left);
        defence = left;
    }
    DamageLog("Damage Flow 3 - 4 Defender Def {0}", defence);
    return defence;
}

/// The share of a blow that gets through so much defence.
float ShareThrough(int defence) {
    // More defence makes the wall higher and the share smaller when the factors are positive. With
    // a and b at 300 and c at 1, a defence of 300 would let half through. A wall of zero or less
    // cannot divide, so the blow gets through whole.
    float wall = ToFloat(defence) * Tuned("c_dmg_reduction_factor_c") + Tuned("c_dmg_reduction_factor_b");
    return wall > 0 ? Tuned("c_dmg_reduction_factor_a") / wall : 1;
}

// A normal hit gives 1. Only a critical one looks at the attacker's stats, where 100 means no
// bonus, so 150 gives 1.5.
float FactorOf(AttackStateType state, const PlayerBase& attacker, const PlayerBase& target, float through) {
    if (state == AttackStateType::Smashing) return Tuned("c_dmg_factor_smashing_hit");
    if (state == AttackStateType::Glancing) return Tuned("c_dmg_factor_glancing_hit");
    if (state != AttackStateType::Critical) return 1;
    int critical = HeroOf(attacker).GetCriticalDamage(attacker, &target);
    if (GameManager::Mode() != AreaModeType::PVPDungeon) return ToFloat(critical) / 100;
    // In this mode only the bonus above 100 shrinks, and it shrinks more when the defence lets
    // more through. With 150, a share of 0.5 and a tuned factor of 0.4 the result is 1 + 50 * 0.8
    // / 100 = 1.4.
    return 1 + ToFloat(critical - 100) * (1 - through * Tuned("c_arena_cridmg_reduce_factor")) / 100;
}

float Spread(float damage, const PlayerBase& target) {
    // Forecasts come through here as well and ask for a roll of their own. A roll of 0 gives the
    // least factor and 100 the most; between 0.9 and 1.1 a roll of 50 gives 1.
    int roll = GetRandomSeed(target, _tagRT::Damage);
    float least = Tuned("c_dmg_factor_min"), most = Tuned("c_dmg_factor_max");
    damage *= least + (most - least) * ToFloat(roll) / 100;
    DamageLog("Damage Flow 7 Random {0}, Damage {1}", roll, damage);
    return damage;
}

// The bonus is a percentage of shield and health together: a shield of 200, a health of 800 and a
// state of 10 add 100. A forecast includes the bonus too and only leaves out the payment.
float WithOwnHealth(float damage, PlayerBase& attacker, bool isForecast) {
    InstantHero& hero = HeroOf(attacker);
    if (hero.m_nState_hp_change_dmg <= 0) return damage;
    // A negative shield value counts as none, so it cannot eat into the health that the bonus is
    // taken from.
    float health = std::max(0.f, hero.m_nState_hp_shield) + ToFloat(hero.GetHP(true));
    int extra = ToInt(health * hero.m_nState_hp_change_dmg / 100);
    if (extra < 1) return damage;
    damage += ToFloat(extra);
    DamageLog("Damage Flow 7 ** State_hp_change_dmg  CurHP{0}, AddHPDamage {1} Damage {2} ", health, extra,
              damage);
    // The bonus is fixed before the payment, so paying does not lower it. The final percentages
    // are worked out later, though, and those that depend on the attacker's health see what the
    // payment has left.
    if (!isForecast)
        Revival::FallIfSpared(attacker, Health::SetDamage(attacker, extra, &attacker, true).revive);
    return damage;
}

/// The states of both units that have the last word.
float WithStates(float damage, const PlayerBase& attacker, const PlayerBase& target) {
    const InstantHero& victim = HeroOf(target);
    // Each step hands over a value computed from the current damage; the old and the new one are
    // logged before the new one takes over, so the steps build on each other.
    auto change = [&](std::string_view line, float changed) {
        DamageLog(line, damage, changed);
        damage = changed;
    };
    // Zero already counts as provoked here, and only a negative value means that the state is
    // absent. The tuned value is a percentage taken off: 30 leaves 70 of 100.
    if (HeroOf(attacker).m_nState_provoke >= 0)
        change("========= Damage Flow 10 Damage{0}, State_provoke DownDamage {1} ==========",
               damage * (100 - Tuned("c_State_provoke_dmg_down")) / 100);
    if (victim.m_State_dmg_increase > 0)
        change("Damage Flow 11 State_dmg_increase PrevDamageValue{0} LastDmageValue{1}",
               damage * (victim.m_State_dmg_increase + 100) / 100);
    // No opponent is passed on, so the passives behind the limit are judged without one. A limit
    // of 30 on a maximum health of 10000 holds the damage at 3000, and the count bonus below
    // multiplies the value after this cap.
    if (int limit = GetReduce_dmg_limit_by_hp(target, nullptr); limit > 0) {
        DamageLog("Damage Flow 12 Reduce_dmg_limit_by_hp Value{0}", limit);
        change(RESULT_LINE, std::min(damage, PercentOf(limit, victim.GetMaxHP(true, false))));
    }
    // Each count adds the full percentage: 3 counts at 5 percent turn 1000 into 1150.
    int count = victim.m_sCnd_add_common_count.getCommonCount();
    if (count > 0 && victim.m_nH_common_count_dmg_increase_mul > 0)
        change("Damage Flow 13 H_common_count_dmg_increase_mul PrevDamageValue{0} LastDmageValue{1}",
               damage * (1 + victim.m_nH_common_count_dmg_increase_mul * ToFloat(count) / 100));
    return damage;
}

/// The sources of "more damage", or of "less damage".
struct FinalPercent {
    // These are references into the hero's own data, so an instance must not outlive the hero; the
    // two callers use theirs within a single call.
    const InstantHero::ConditionList& byCondition;
    int always;
    const InstantHero::ByHealth& byHealth;
    const InstantHero::ByBuffCount& byEffects;
    // The buff count tables of the two sides use different units; this brings both to percent.
    float effectsDivisor;

    // Everything is added up, not multiplied. A fixed 10, a passive of 15 whose condition holds,
    // and 20 by health at half health give 10 + 15 + 10 = 35. The cap is left to the callers.
    float For(const PlayerBase& my, const PlayerBase& other, const InGameAttackTargetState& state) const {
        int whole = always;
        for (auto& passive : byCondition)
            if (Conditions::CheckConditionEffect(passive, my, &other, state)) whole += passive.m_nStatUpParam;
        float sum = ToFloat(whole);
        // The first entry grows with the health that is left and the second with the health that
        // is lost. At 30 percent health, an entry of 50 is worth 15 in the first place and 35 in
        // the second.
        if (byHealth[0] > 0) sum += my.GetHPPecent() * ToFloat(byHealth[0]) / 100;
        if (byHealth[1] > 0) sum += (100 - my.GetHPPecent()) * ToFloat(byHealth[1]) / 100;
        // The order must match the entries of the table, since one index reads both, and the table
        // may not have more entries than this list.
        static constexpr BuffType COUNTED[] = {BuffType::ALL, BuffType::BUFF, BuffType::DEBUFF};
        for (size_t i = 0; i < byEffects.size(); ++i)
            if (byEffects[i] >= 1)
                sum += ToFloat(byEffects[i]) / effectsDivisor * ToFloat(EffectsOf(my).BuffCount(COUNTED[i]));
        return sum;
    }
};

}  // namespace

// For a defender's kind the two units change places, so the stat is read from the target with the
// attacker as its opponent.
float GetDamageValueType(DataHero_SkillBase::SkillDamageValueType type, ElementRelationType relation,
                         const PlayerBase& sAttacker, const PlayerBase& sTarget) {
    using enum DataHero_SkillBase::SkillDamageValueType;
    // The comparison relies on the defender's kinds lying next to each other in the enum, with
    // these two at the ends.
    bool ofDefender = type >= DEFENDER_ATK && type <= DEFENDER_MAX_HP;
    const PlayerBase& unit = ofDefender ? sTarget : sAttacker;
    const PlayerBase& other = ofDefender ? sAttacker : sTarget;
    const InstantHero& hero = HeroOf(unit);
    switch (ofDefender ? decltype(type){static_cast<int>(type) - ABOUT_DEFENDER} : type) {
        case NONE:
            return 0;
        case ATTACKER_DEF:
            return ToFloat(hero.GetDef(unit, &other));
        case ATTACKER_AGI:
            return ToFloat(hero.GetTurnSpeed(unit));
        case ATTACKER_LV:
            return ToFloat(hero.m_nLevel);
        case ATTACKER_MAX_HP:
            return ToFloat(hero.GetMaxHP(true, false));
        // Attack power is also the answer for a kind without a case of its own. It is the only
        // stat here that takes the element relation into account.
        default:
            return ToFloat(hero.GetAtk(unit, relation, &other));
    }
}

// The result multiplies the strength, so 1 means that the circumstance changes nothing.
float GetDamageSurppotValueType(const Skill& skill, const PlayerBase& sAttacker, const PlayerBase& sTarget) {
    using enum DataHero_SkillBase::SkillDamageSupportValueType;
    auto type = skill.eSurppotSkillDamageValueType;
    bool ofDefender = type >= DEFENDER_CUR_HP_PERCENT && type <= DEFENDER_TURN_SPEED_LOW;
    const PlayerBase& unit = ofDefender ? sTarget : sAttacker;
    int percent = skill.excelData.main_act_stat3_dmg_mul;
    // Turns a share of the circumstance into a factor: a share of 0.4 with 50 percent gives 1.2.
    auto by = [=](float share) { return 1 + share * (ToFloat(percent) / 100); };
    auto speedAbove = [&](int speed) { return ToFloat(HeroOf(unit).GetTurnSpeed(unit) - speed); };
    // Clamped, so a turn value beyond a full gauge brings no more than the full bonus.
    float gauge = Clamp01(sTarget.m_nTurnValue / PlayerBase::FULL_GAUGE);

    switch (ofDefender ? decltype(type){static_cast<int>(type) - ABOUT_DEFENDER} : type) {
        case ATTACKER_CUR_HP_PERCENT:
            return by(HealthShare(unit));
        case ATTACKER_REVERSE_CUR_HP_PERCENT:
            return by(1 - HealthShare(unit));
        case ATTACKER_BUFF_COUNT:
            // Every buff counts in full and nothing caps them here: 3 buffs at 10 percent give
            // 1.3.
            return 1 + ToFloat(Buffs(unit) * percent) / 100;
        case ATTACKER_DEBUFF_COUNT:
            return 1 + ToFloat(Debuffs(unit) * percent) / 100;
        case ATTACKER_TURN_SPEED_HIGH:
            // The share rises ever more slowly towards 1.5. A speed of 210 gives 1.5 * (1 - 1/3) =
            // 1, and a speed of 100 or less gives 0, because the maximum cuts off the negative
            // side.
            return by(std::max(0.f, 1.5f * (1 - Pow(1.f / 3, speedAbove(100) / 110))));
        case ATTACKER_TURN_SPEED_LOW:
            // The full share holds up to a speed of 50 and falls to nothing at 100; a speed of 75
            // gives half.
            return by(1 - Clamp01(speedAbove(50) / 50));
        case DEFENDER_ZERO_BUFF:
            // The condition turns into 1 or 0, so the bonus comes whole or not at all. This kind
            // and those below ask about the target directly, as they have no counterpart for the
            // attacker.
            return by(Buffs(sTarget) == 0);
        case DEFENDER_BOSS_UNIT:
            return by(sTarget.m_bBoss);
        case DEFENDER_NORMAL_UNIT:
            return by(!IsAnyBoss(sTarget));
        case DEFENDER_TURN_RATIO_HIGH:
            return by(gauge);
        case DEFENDER_TURN_RATIO_LOW:
            return by(1 - gauge);
        case DEFENDER_STUN_STATE:
            return by(HeroOf(sTarget).m_nState_stun > 0);
        default:
            return 1;
    }
}

float GetFinalDamageUp(const PlayerBase& my, const PlayerBase& other, const InGameAttackTargetState& state) {
    const InstantHero& hero = HeroOf(my);
    FinalPercent more{hero.m_lCnd_extra_dmg_mul,
                      std::max(hero.m_nExtra_dmg, 0) + std::max(hero.m_nExtra_dmg_mul_double_atk, 0),
                      hero.m_aExtra_dmg_mul_hp_ratio, hero.m_aExtra_dmg_mul_buff_count, 1};
    // The cap covers the sum of these sources only. The extra for big units and the pincer bonus
    // are added afterwards, outside it.
    return std::min(Tuned("c_dmg_extra_limit"), more.For(my, other, state));
}

float GetFinalDamageDown(const PlayerBase& my, const PlayerBase& other,
                         const InGameAttackTargetState& state) {
    const InstantHero& hero = HeroOf(my);
    // Tables give what each effect takes off in hundredths of a percent.
    FinalPercent less{hero.m_lCnd_reduce_dmg_mul, std::max(hero.m_nReduce_dmg_mul, 0),
                      hero.m_aReduce_dmg_mul_hp_ratio, hero.m_aReduce_dmg_mul_buff_count, 100};
    return std::min(Tuned("c_dmg_reduction_limit"), less.For(my, other, state));
}

// With two limits the stricter one wins: 30 and 20 give 20. When one is 0 the sum is simply the
// other, so 30 and 0 give 30.
int GetReduce_dmg_limit_by_hp(const PlayerBase& my, const PlayerBase* other) {
    int byPassive = Passives::GetCndPassive_Value(HeroOf(my).m_lCnd_reduce_dmg_limit_by_hp, my, other);
    int byState = HeroOf(my).m_nReduce_dmg_limit_by_hp;
    return byPassive < 1 || byState < 1 ? byPassive + byState : std::min(byPassive, byState);
}

// The log lines follow the steps, so their numbers help to find where a value changed.
int GetDamage(int nSkillID, ElementRelationType relation, PlayerBase& sAttacker, const PlayerBase& sTarget,
              const InGameAttackTargetState& sAttackState, float nPincerAttackValue, bool bPreGetDamage) {
    DamageLog("=================== Damage Flow Start ====================");
    // Leaving this early also means that the attacker pays no health for a blow on an invincible
    // unit.
    if (HeroOf(sTarget).m_nState_invincible > 0) return 0;
    auto skill = DataHero_SkillBase::Instance()->GetResource(nSkillID);
    if (!skill) return 1;

    Strength strength(*skill, relation, sAttacker, sTarget);
    DamageLog("Damage Flow 1 - 2 Attacker Value {0}", ToInt(strength.main));
    int defence = DefenceAgainst(sAttacker, sTarget);
    strength.Log("Damage Flow 5", *skill);

    // Needed even for skills that ignore defence, because the critical factor can depend on it.
    float through = ShareThrough(defence);
    float byState = FactorOf(sAttackState.eAttackStateType, sAttacker, sTarget, through);
    float byLevel = ToFloat(skill->excelData.skill_lv_up_dmg_mul) / 100;
    // The level bonus is added to the state's factor, not multiplied with it: a critical 1.5 and
    // 20 from levels make 1.7.
    float damage = strength.Whole() * (byState + byLevel);
    DamageLog("Damage Flow 6 AttackStateType {0}, AttackStateBonusValue {1} LevelupDmg_mul {2} Damage {3}",
              NameOf(sAttackState.eAttackStateType), byState, byLevel, damage);
    // The roll comes first, so the part from the attacker's own health is not spread at random,
    // yet defence and the final percentages still act on it.
    damage = WithOwnHealth(Spread(damage, sTarget), sAttacker, bPreGetDamage);

    // A type above 0 goes past the defence and leaves the damage as it is.
    if (skill->excelData.main_damage_type <= 0) {
        damage *= through;
        DamageLog("Damage Flow 7 Red_factor {0}, Def {1}", through, defence);
        DamageLog("========= Damage {0} ==========", damage);
    } else {
        DamageLog("Damage Flow 7  IgnoreTargetDef Red_factor {0}", through);
    }

    // Each side is asked as the owner of its own effects: the attacker for what it deals, the
    // target for what it takes.
    float up = GetFinalDamageUp(sAttacker, sTarget, sAttackState);
    float down = GetFinalDamageDown(sTarget, sAttacker, sAttackState);
    // An area strikes several parts of a big unit; this makes up for it.
    if (sTarget.IsBig() && skill->excelData.range_code == 0) up += Tuned("c_partdmg_multiply_rangecode");
    float pincer = std::min(nPincerAttackValue, Tuned("c_state_pincer_attack_max_dmg_mul"));
    // The percentages are summed before they act once: 30 up, 10 from the pincer and 20 down give
    // a factor of 1.2.
    float raised = damage * (up + pincer - down + 100) / 100;
    DamageLog("Damage Flow 8 BuffFinalDamage Up{0}, Down {1} PincerAttack {2} Value{3}", up, down, pincer,
              up + pincer - down);
    DamageLog(RESULT_LINE, damage, raised);

    return RoundUp(WithStates(raised, sAttacker, sTarget));
}

int HealDamage(int nSkillID, const PlayerBase& sAttacker, const PlayerBase& sTarget) {
    auto skill = DataHero_SkillBase::Instance()->GetResource(nSkillID);
    if (!skill) return 0;
    // A draw stands for the element relation, since a heal has no matchup to judge.
    Strength strength(*skill, ElementRelationType::DRAW, sAttacker, sTarget);
    strength.Log("HealDamage Flow 1", *skill);
    float heal = strength.Whole();
    // The receiver's state counts, and it may be negative: 1000 with 20 becomes 1200, with -20 it
    // becomes 800.
    if (int more = HeroOf(sTarget).State_hp_recovery_up; more != 0) {
        heal = heal * ToFloat(more + 100) / 100;
        DamageLog("HealDamage Flow 2 State_hp_recovery_up {0} Damage {1}", more, heal);
    }
    int byLevel = skill->excelData.skill_lv_up_dmg_mul;
    heal *= ToFloat(byLevel) / 100 + 1;
    DamageLog("HealDamage Flow 3 skill_lv_up_dmg_mul {0} Damage {1}", byLevel, heal);
    // A state below -100 turns the value negative; this stops it at 0, so that a heal never takes
    // health.
    return RoundUp(std::max(0.f, heal));
}

}  // namespace DamageFormula
