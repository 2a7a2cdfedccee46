/*
 * Does the arithmetic of health. SetDamage takes a blow, or a heal as a negative number, past
 * invincibility and the shield, sets off what the loss causes, clamps the health and finally asks
 * whether a revival spares the unit. In its answer, nDamage is what got past the shield, and lost
 * is what shield and health gave up together. The Get functions change nothing and only work out
 * amounts, which callers pass back negated.
 */
#include "battle/rules/Health.h"

#include "battle/field/Reports.h"
#include "battle/rules/Gauges.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/rules/effects/Passives.h"

namespace Health {
namespace {

using namespace RuleTerms;

constexpr int SHIELD_GROUP = 204;  // the base index of all shields

/// Answers with what gets through.
int SpendShield(InstantHero& hero, int damage) {
    // Heals pass by the shield. A shield of 100 keeps 70 after a blow of 30; a blow of 150 uses it
    // up and 50 gets through.
    if (damage <= 0 || hero.m_nState_hp_shield <= 0) return damage;
    int shield = ToInt(hero.m_nState_hp_shield);
    if (hero.m_nState_hp_shield > ToFloat(damage)) {
        hero.m_nState_hp_shield = ToFloat(shield - damage);
        return 0;
    }
    hero.m_nState_hp_shield = 0;
    // A shield that exactly equals the blow ends here as well, so that no effect remains with
    // nothing left in it.
    hero.m_SystemEffects.DispelTargetBuff(hero, SHIELD_GROUP);
    return damage - shield;
}

void HastenByPain(PlayerBase& unit, int lost) {
    float perStep = HeroOf(unit).m_nState_lost_hp_per_spd_gauge_up;
    if (perStep <= 0) return;
    float step = PercentOf(Tuned("c_state_lost_hp_per_spd_gauge_up"), HeroOf(unit).GetMaxHP(false, false));
    // Whole steps count and the rest is not saved: with steps of 50, a loss of 120 makes 2, and at
    // 10 for each step the gauge rises by 20. The test keeps a step of 0 out of the division.
    int steps = step > 0 ? ToInt(ToFloat(lost) / step) : 0;
    if (steps >= 1) Gauges::AddTurnSpeedGauge_Lost_HP(unit, ToInt(perStep * ToFloat(steps)));
}

void BreakMaximum(PlayerBase& unit, int lost, const PlayerBase& attacker) {
    if (IsAnyBoss(unit) || unit.m_bTowerHero) return;
    const InstantHero& breaker = HeroOf(attacker);
    auto& passives = breaker.m_lCnd_H_maxhp_decrease;
    float ofMaximum =
        breaker.m_nState_maxhp_decrease + ToFloat(Passives::GetCndPassive_Value(passives, attacker, &unit));
    float ofDamage = breaker.m_nState_maxhp_decrease_Limit +
                     ToFloat(Passives::GetCndPassive_Value2(passives, attacker, &unit));
    // The smaller bound wins: 10 percent of a maximum of 1000 is 100, but 50 percent of a loss of
    // 120 is 60, so 60 is broken off.
    float broken = std::min(PercentOf(ofMaximum, unit.m_nIncludeEffectInitMaxHP), PercentOf(ofDamage, lost));
    if (broken > 0) Gauges::AddInstantnMaxhpDecreaseValue(unit, ToInt(broken), attacker);
}

_tagREVIVE_MAGIC_TYPE WhatSpares(const PlayerBase& unit) {
    using enum _tagREVIVE_MAGIC_TYPE;
    auto& passives = HeroOf(unit).m_lCnd_State_revive;
    // The buff goes before the passive, of which only the first in the list is asked.
    if (HeroOf(unit).m_nState_revive > 0) return BUFF;
    return !passives.empty() && Conditions::CheckConditionEffectByAttacker(passives[0], unit) ? PASSIVE
                                                                                              : NONE;
}

int AsHeal(float amount) {
    // Rounding up makes 150.15 into 151, so a small positive amount still heals 1. A negative
    // amount becomes 0 and cannot turn into damage.
    return RoundUp(std::max(0.f, amount));
}

// The two ways round alike only nearly.
float PlusRecovery(const InstantHero& hero, float amount) {
    return amount + amount * ToFloat(hero.State_hp_recovery_up) / 100;
}
float TimesRecovery(const InstantHero& hero, float amount) {
    return hero.State_hp_recovery_up == 0 ? amount : amount * ToFloat(hero.State_hp_recovery_up + 100) / 100;
}

}  // namespace

Change SetDamage(PlayerBase& unit, int nDamage, const PlayerBase* sAttacker, bool bSkipInvincivle) {
    InstantHero& hero = HeroOf(unit);
    // Taken before SpendShield, so that what the shield absorbs is part of the loss.
    float before = hero.m_nState_hp_shield + ToFloat(hero.m_nCurHP);
    Change change;
    bool isUnhurt = hero.m_nState_invincible > 0 && !bSkipInvincivle;
    // Invincibility stops damage but not healing: 200 becomes 0, -50 stays -50.
    change.nDamage = isUnhurt ? std::min(nDamage, 0) : SpendShield(hero, nDamage);

    // In the training stage a blow can use up the shield, but it takes no health and kills nobody.
    if (GameManager::Mode() != AreaModeType::TrainnigStage) {
        // Damage beyond the health left does not count: at 80 health, a blow of 200 loses 80.
        if (int lost = std::min(hero.m_nCurHP, change.nDamage); lost > 0) {
            Reports::AddReportData(_tagArenaReportType::totalDamage, hero.m_bPlayerTeam, lost);
            HastenByPain(unit, lost);
            if (sAttacker) BreakMaximum(unit, lost, *sAttacker);
        }
        // The maximum is read after BreakMaximum, which may just have lowered it. The wider type
        // keeps the subtraction from overflowing when a heal is very large.
        int64_t left = int64_t{hero.m_nCurHP} - change.nDamage, most = hero.GetMaxHP(false, false);
        // What lies above a maximum that has sunk goes, too, but the blow has not taken it.
        if (change.nDamage > 0) before -= ToFloat(static_cast<int>(std::max<int64_t>(0, left - most)));
        hero.m_nCurHP = static_cast<int>(std::max<int64_t>(0, std::min(left, most)));
        if (hero.m_nCurHP < 1) change.revive = WhatSpares(unit);
        // With 1 health left, Death::DieIfSpent does not take the unit for dead; the caller learns
        // from revive what spared it.
        if (change.revive != _tagREVIVE_MAGIC_TYPE::NONE) hero.m_nCurHP = 1;
    }
    // For example, 1000 health takes a blow of 100 while the maximum sinks to 850. Health ends at
    // 850, 50 of that drop was taken off before, and the loss is 100.
    change.lost = ToInt(before - ToFloat(hero.m_nCurHP) - hero.m_nState_hp_shield);
    return change;
}

int SetPartDamage(InstantHero& part, int nDamage) {
    // A negative number heals here, too, up to the part's maximum. Neither shield nor
    // invincibility is asked.
    return part.m_nPartCurHP = std::max(0, std::min(part.m_nPartCurHP - nDamage, part.GetMaxPartHP()));
}

int GetHPPercentDamage(const InstantHero& hero, int nPercent, bool bSkipBuff) {
    float amount = PercentOf(nPercent, hero.GetMaxHP(true, false));
    return AsHeal(bSkipBuff ? amount : PlusRecovery(hero, amount));
}

int GetPartHPPercentDamage(const InstantHero& hero, int nPercent) {
    return AsHeal(PercentOf(nPercent, hero.GetMaxPartHP()));
}

int GetHPLeftDamage(const InstantHero& hero, int nPercent) {
    // At 300 of 1000, 20 percent of the missing 700 is 140, before the recovery bonus. Health
    // above the maximum gives 0.
    return AsHeal(PlusRecovery(hero, PercentOf(nPercent, hero.GetMaxHP(true, false) - hero.m_nCurHP)));
}

int GetVampireDamage(const InstantHero& hero, int nDamage) {
    // With a recovery bonus of 20, 50 becomes 60; at -100 nothing is left.
    return AsHeal(TimesRecovery(hero, ToFloat(nDamage)));
}

int GetDotHealDamage(const InstantHero& hero) {
    if (hero.m_nState_no_heal >= 1) return 0;
    return AsHeal(TimesRecovery(hero, PercentOf(hero.m_nState_dot_heal, hero.GetMaxHP(true, false))));
}

int GetReviveHealDamage(const InstantHero& hero) {
    // The recovery bonus plays no part in a revival.
    return AsHeal(PercentOf(hero.m_nState_revive, hero.GetMaxHP(true, false)));
}

}  // namespace Health
