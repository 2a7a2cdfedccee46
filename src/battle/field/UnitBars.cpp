// The shares that PlayerBase gives to bars, to conditions and to the AI.
#include "battle/field/GameManager.h"
#include "battle/field/PlayerBase.h"
#include "util/hero/InstantHero.h"

namespace {

/// Health as a bar shows it.
struct HealthBar {
    float health, most;

    // `oneBar` goes to both getters, so that health and maximum are measured on the same scale.
    static HealthBar Of(const InstantHero& hero, bool oneBar = true) {
        return {static_cast<float>(hero.GetHP(oneBar)), static_cast<float>(hero.GetMaxHP(oneBar, false))};
    }
    static HealthBar OfPart(const InstantHero& hero) {
        return {static_cast<float>(hero.GetPartHP()), static_cast<float>(hero.GetMaxPartHP())};
    }
    static HealthBar Shown(const InstantHero& hero) { return hero.m_bossRaidDummy ? OfPart(hero) : Of(hero); }

    // While health and whole shield fit into the maximum, the bar keeps its length; otherwise the
    // whole shield is added to it. With a maximum of 100 and a shield of 30, health 60 gives 100,
    // but health 80 gives 130.
    float Length(float wholeShield) const { return wholeShield + health <= most ? most : most + wholeShield; }
    // Health 80 of 100 with a whole shield of 30 fills 80/130, about 0.62; with 20 of the shield
    // left it is 100/130, about 0.77. A bar without length gives 0 instead of a division by zero.
    float Share(float wholeShield, float shieldLeft = 0) const {
        float length = Length(wholeShield);
        return length > 0 ? (shieldLeft + health) / length : 0;
    }
    float Percent() const { return most < 1 ? 0 : health / most * 100; }
};

// Without `counts` the shield is 0, and `Length` then comes to the plain maximum in both of its
// cases.
float WholeShield(const InstantHero& hero, bool counts = true) {
    return counts ? hero.m_nMaxState_hp_shield : 0;
}

// A value at or above `most` gives 1, and so does a `most` of 0 or less, which also keeps the
// division from zero. 30 of 120 gives 0.25.
float ShareOf(int value, int most) {
    return value < most && most > 0 ? static_cast<float>(value) / static_cast<float>(most) : 1;
}

}  // namespace

float PlayerBase::GetTurnRatio() const {
    return std::min(m_nTurnValue / FULL_GAUGE, 1.f);
}

float PlayerBase::GetHPRatio(bool bCheckShield) const {
    return HealthBar::Shown(*m_sInstantHero).Share(WholeShield(*m_sInstantHero, bCheckShield));
}

float PlayerBase::GetPartHPRatio(bool bCheckShield) const {
    return HealthBar::OfPart(*m_sInstantHero).Share(WholeShield(*m_sInstantHero, bCheckShield));
}

// A part of a big hero answers with the health and the shield of its parent. If the parent is
// empty, it falls back on its own.
float PlayerBase::GetHPRatioBigHero(bool bCheckShield, bool singleHP) const {
    Ref<PlayerBase> whole = m_sInstantHero->m_bigHeroDummy ? m_sInstantHero->m_sParentBossRaid : nullptr;
    const InstantHero& hero = whole ? *whole->m_sInstantHero : *m_sInstantHero;
    return HealthBar::Of(hero, singleHP).Share(WholeShield(hero, bCheckShield));
}

// Uses the same length as `GetHPRatio` with the shield counted, so the two results can be drawn on
// one bar: the gap between them is the shield that is left.
float PlayerBase::GetShieldHPRatio() const {
    const InstantHero& hero = *m_sInstantHero;
    return HealthBar::Shown(hero).Share(WholeShield(hero), hero.m_nState_hp_shield);
}

float PlayerBase::GetPartShieldHPRatio() const {
    const InstantHero& hero = *m_sInstantHero;
    return HealthBar::OfPart(hero).Share(WholeShield(hero), hero.m_nState_hp_shield);
}

float PlayerBase::GetMaxHPAndShield() const {
    return HealthBar::Shown(*m_sInstantHero).Length(WholeShield(*m_sInstantHero));
}

float PlayerBase::GetMaxPartHPAndShield() const {
    return HealthBar::OfPart(*m_sInstantHero).Length(WholeShield(*m_sInstantHero));
}

// From 0 to 100 rather than 0 to 1, and without shields. It takes `Of`, not `Shown`, so a boss
// raid part is not switched to its part health here.
float PlayerBase::GetHPPecent() const {
    return HealthBar::Of(*m_sInstantHero).Percent();
}

float PlayerBase::GetPartHPPecent() const {
    return HealthBar::OfPart(*m_sInstantHero).Percent();
}

float PlayerBase::GetTurnSpeedRatio(int nTurnSpeed) const {
    return ShareOf(nTurnSpeed, GameManager::GetInstance()->m_nMaxTurnSpeed);
}

float PlayerBase::GetAtkRatio(int nAtk) const {
    return ShareOf(nAtk, GameManager::GetInstance()->m_nMaxAttValue);
}

float PlayerBase::GetDefRatio(int nDef) const {
    return ShareOf(nDef, GameManager::GetInstance()->m_nMaxDefValue);
}

float PlayerBase::GetCommonCountRatio() const {
    const auto& count = m_sInstantHero->m_sCnd_add_common_count;
    return ShareOf(count.getCommonCount(), count.nCommon_Count_Max);
}
