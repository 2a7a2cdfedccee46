/*
 * Turns the fields that set-up and effects have filled into the stats that are shown and used,
 * without changing any of them. The private `...With` methods hold the formulas and take the
 * passives' share as an argument; the plain getters pass only the percentage that needs no
 * condition. Account and costume amounts come after the percentages and aren't scaled by them,
 * except for health.
 */
#include "util/hero/InstantHero.h"

#include "engine/base/Numbers.h"
#include "util/hero/InBattle.h"

namespace {

float FactorOf(float percent) {
    return 1 + percent / 100;
}

/// The base with its own percentage, and the flat amounts that effects have added to it.
float BaseAndFlat(int base, float basePercent, int withFlat) {
    // A base of 100 with 20 percent, raised by effects to 130, gives 120 + 30 = 150: the
    // percentage doesn't touch the flat 30.
    return FactorOf(basePercent) * static_cast<float>(base) + static_cast<float>(withFlat - base);
}

}  // namespace

float InstantHero::AtkWith(Bonus bonus) const {
    float base = BaseAndFlat(m_nBasicAtk, m_nBasic_Atk_up_mul, m_nAtk) + static_cast<float>(bonus.flat);
    auto count = static_cast<float>(m_sCnd_add_common_count.getCommonCount());
    // The two final percentages are added before they multiply: 10 percent and a count of 3 at 5
    // percent each make a factor of 1.25.
    return base * FactorOf(bonus.percent) *
           FactorOf(m_nH_Final_Atk_up_mul + m_nH_common_count_final_atk_up_mul * count);
}

int InstantHero::GetAtk() const {
    float attack = AtkWith({m_nAtk_up_mul});
    // A positive attack counts as at least 1, but one pressed down to 0 or less stays 0. Defence
    // has no such case and is at least 1 before account and costumes.
    int own = attack > 0 ? ToInt(std::max(1.f, attack)) : 0;
    return own + mHeroAccountStat.nAccountAtk + mHeroCostumeStat.nCostumeAtk;
}

int InstantHero::DefWith(Bonus bonus, int flatByHealth) const {
    float base = BaseAndFlat(m_nBasicDef, m_nBasic_Def_up_mul, m_nDef) + static_cast<float>(bonus.flat) +
                 static_cast<float>(flatByHealth);
    float defence = base * FactorOf(bonus.percent) * FactorOf(m_nH_Final_Def_up_mul);
    return ToInt(std::max(1.f, defence)) + mHeroAccountStat.nAccountDef + mHeroCostumeStat.nCostumeDef;
}

int InstantHero::GetDef() const {
    return DefWith({m_nDef_up_mul}, 0);
}

int InstantHero::TurnSpeedWith(Bonus bonus, int instant) const {
    if (GetCheckBigHeroDummy()) return 0;
    // Made whole before the percentage is applied. `instant` comes after it, so it is never
    // scaled.
    int base = ToInt(BaseAndFlat(m_nBasicTurnSpeed, m_nBasic_H_spd_up_mul, m_nTurnSpeed) +
                     static_cast<float>(bonus.flat));
    float speed = FactorOf(bonus.percent) * static_cast<float>(base) + static_cast<float>(instant);
    return ToInt(std::max(0.f, speed)) + mHeroAccountStat.nAccountSpeed + mHeroCostumeStat.nCostumeSpeed;
}

int InstantHero::GetTurnSpeed() const {
    return TurnSpeedWith({m_nH_spd_up_mul}, 0);
}

int InstantHero::MoveRangeWith(int more) const {
    if (m_State_move_hold >= 1) return 0;
    // Hiding gives one more hex, unless the unit has that buff already.
    if (m_nState_Hide >= 1 && !CheckIngameBuff("H_move_up_add")) ++more;
    return std::max(InBattle::MinMoveRange(), m_nMoveRange + more);
}

int InstantHero::GetMoveRange() const {
    return MoveRangeWith(0);
}

int InstantHero::GetCriticalDamage() const {
    return m_nCriticalDamage + mHeroAccountStat.nAccountCriticalDamage +
           mHeroCostumeStat.nCostumeCriticalDamage;
}

float InstantHero::GetStateVampire() const {
    return m_State_vampire + static_cast<float>(mHeroCostumeStat.nCostumeVampire);
}

int InstantHero::GetHP(bool bBossRaidSingleHP) const {
    bool hasBars = m_bossRaid || (m_bigHero && m_nMax_Single_bossRaid_Value >= 1);
    return bBossRaidSingleHP && hasBars ? GetBossRaidSingleHP() : m_nCurHP;
}

int InstantHero::GetBossRaidSingleHP() const {
    // With 2500 health and bars of 1000, the current bar holds 500. A size of 0 means no bars and
    // would divide by zero.
    return m_nMax_Single_bossRaid_Value == 0 ? m_nCurHP : m_nCurHP % m_nMax_Single_bossRaid_Value;
}

int InstantHero::GetMaxHP(bool bBossRaidSingleHP, bool bGetBasicMaxHP) const {
    if (bBossRaidSingleHP && (m_bossRaid || (m_bigHero && m_nMax_Single_bossRaid_Value >= 1)))
        return m_nMax_Single_bossRaid_Value;
    // Here account and costumes are added before the final percentage, so that one raises them
    // too.
    float health = FactorOf(m_nH_maxhp_up_mul) * BaseAndFlat(m_nBasicHP, m_nBasic_H_maxhp_up_mul, m_nInitHP) +
                   static_cast<float>(mHeroAccountStat.nAccountHP) +
                   static_cast<float>(mHeroCostumeStat.nCostumeHP);
    health *= FactorOf(m_nH_Final_maxhp_up_mul);
    if (health <= 0) return 0;
    // What was broken off can't press a positive maximum below 1.
    return ToInt(std::max(1.f, bGetBasicMaxHP ? health : health - m_nH_State_Final_maxhp_value));
}

int InstantHero::GetMaxPartHP() const {
    return ToInt(FactorOf(static_cast<float>(m_AddMaxPartHPPecent)) * static_cast<float>(m_nPartInitHP));
}

bool InstantHero::IsImmuneTo(int nEffectIndex) const {
    if (m_nState_debuff_immune >= 1 || m_nState_All_buff_immune >= 1) return true;
    auto found = std::ranges::find(m_Immune_debuff, nEffectIndex, &StructSystemEffect::IntKeyData::m_nKey);
    return found != m_Immune_debuff.end() && found->m_nValue >= 1;
}
