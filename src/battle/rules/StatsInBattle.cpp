// The stats that depend on who stands against whom, and what else a unit's numbers ask of the battle.
#include "battle/rules/RuleTerms.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/rules/effects/Passives.h"
#include "util/hero/InBattle.h"

namespace {

/// What passives of both sorts add to one number.
int AddedByPassives(const InstantHero::ConditionList& byCondition, const InstantHero::ByHealth& byHealth,
                    const PlayerBase& my, const PlayerBase* other) {
    // The opponent matters only to the first part; the second looks at the unit alone. Callers
    // without an opponent pass null.
    return Passives::GetCndPassive_Value(byCondition, my, other) +
           Passives::GetPassive_HP_Ratio_Value(byHealth, my);
}

float AttackByElement(UtilFunction::ElementRelationType relation) {
    using enum UtilFunction::ElementRelationType;
    // Every relation other than these two takes the neutral value.
    return RuleTerms::Tuned(relation == ADVANTAGEOUS ? "c_atk_correction_att_strong"
                            : relation == PENALTY    ? "c_atk_correction_att_weak"
                                                     : "c_atk_correction_att_neutral");
}

}  // namespace

// All percentages are gathered into one sum and all flat bonuses into another before AtkWith
// applies them. Without an opponent, `other` is null and is handed on to the passives as such.
int InstantHero::GetAtk(const PlayerBase& my, UtilFunction::ElementRelationType e,
                        const PlayerBase* other) const {
    using RuleTerms::ToFloat;
    // The element's value is a term of the sum and not a factor on top of it: 120 from the element
    // and 30 from buffs make 150, not 156.
    float percent = AttackByElement(e) + m_nAtk_up_mul +
                    ToFloat(Passives::GetCndPassive_Value(m_lCnd_H_atk_up_mul, my, other));
    // This bonus grows with the common count: 5 percent at a count of 3 adds 15. A count or a
    // bonus below 1 adds nothing.
    int count = m_sCnd_add_common_count.getCommonCount();
    if (count >= 1 && m_nH_common_count_atk_up_mul > 0)
        percent += m_nH_common_count_atk_up_mul * ToFloat(count);
    percent += ToFloat(Passives::GetPassive_HP_Ratio_Value(m_aH_atk_up_mul_hp_ratio, my));
    int flat = AddedByPassives(m_lCnd_H_atk_up_add, m_aH_atk_up_add_hp_ratio, my, other);
    // The floor of 1 holds for the battle part alone. The account's and the costume's attack are
    // added after it, so no percentage raises them.
    return ToInt(std::max(1.f, AtkWith({percent, flat}))) + mHeroAccountStat.nAccountAtk +
           mHeroCostumeStat.nCostumeAtk;
}

// Unlike in GetAtk, the flat bonus that hangs on health stays out of `flat` and goes to DefWith as
// an argument of its own.
int InstantHero::GetDef(const PlayerBase& my, const PlayerBase* other) const {
    int percent = AddedByPassives(m_lCnd_H_def_up_mul, m_aH_def_up_mul_hp_ratio, my, other);
    int flat = Passives::GetCndPassive_Value(m_lCnd_H_def_up_add, my, other);
    return DefWith({m_nDef_up_mul + RuleTerms::ToFloat(percent), flat},
                   Passives::GetPassive_HP_Ratio_Value(m_aH_def_up_add_hp_ratio, my));
}

// Speed belongs to no single opponent, so the passives are asked with null. Only the flat sum also
// counts the dead, through the tower passive.
int InstantHero::GetTurnSpeed(const PlayerBase& my) const {
    int percent = AddedByPassives(m_lCnd_H_spd_up_mul, m_aH_spd_up_mul_hp_ratio, my, nullptr);
    int flat = AddedByPassives(m_lCnd_H_spd_up_add, m_aH_spd_up_add_hp_ratio, my, nullptr) +
               Passives::GetTowerPassive_Dead_Ratio_Value(m_aH_spd_up_add_dead_count, my);
    return TurnSpeedWith({m_nH_spd_up_mul + RuleTerms::ToFloat(percent), flat}, m_nInstantTurnSpeed);
}

int InstantHero::GetMoveRange(const PlayerBase& my) const {
    return MoveRangeWith(Passives::GetCndPassive_Value(m_lCnd_H_move_up_add, my, nullptr));
}

// The overload without arguments gives the part that needs no battle, and the passives come on
// top. No limit is applied to the sum here; the same holds for the three stats below.
int InstantHero::GetCriticalRate(const PlayerBase& my, const PlayerBase* other) const {
    return GetCriticalRate() + AddedByPassives(m_lCnd_H_cri_up_add, m_aH_cri_up_add_hp_ratio, my, other);
}

int InstantHero::GetCriticalDamage(const PlayerBase& my, const PlayerBase* other) const {
    return GetCriticalDamage() +
           AddedByPassives(m_lCnd_H_cri_dmg_up_add, m_aH_cri_dmg_up_add_hp_ratio, my, other);
}

int InstantHero::GetAccuracy(const PlayerBase& my, const PlayerBase* other) const {
    return GetAccuracy() + AddedByPassives(m_lCnd_H_acc_up_add, m_aH_acc_up_add_hp_ratio, my, other);
}

int InstantHero::GetResistance(const PlayerBase& my, const PlayerBase* other) const {
    return GetResistance() + AddedByPassives(m_lCnd_H_res_up_add, m_aH_res_up_add_hp_ratio, my, other);
}

namespace InBattle {

std::optional<AreaModeType> Mode() {
    // Empty when there is no GameManager, so a caller can tell "no battle" from a real mode.
    auto game = GameManager::GetInstance();
    return game ? std::optional(game->m_eAreaModeType) : std::nullopt;
}

const PreLocalStatus::BattleChoice& Battle() {
    return GameManager::Battle();
}

int MinMoveRange() {
    auto game = GameManager::GetInstance();
    return game ? game->m_nMinMoveRange : 0;
}

bool IsOnPlayerTeam(const PlayerBase& unit) {
    return unit.m_bPlayerTeam;
}

void ChangeSkill(PlayerBase& unit, int slot, int firstLevelSkill) {
    // Slots count from 1, so slot 3 is place 2 in the list. A number outside the list changes
    // nothing.
    if (slot < 1 || slot > std::ssize(unit.m_lSkillData)) return;
    UnitSkillData& data = unit.m_lSkillData[static_cast<size_t>(slot - 1)];
    // The last digit of the old id carries over: with 4501003 in the slot and 7702000 given, the
    // new skill is 7702003. If there is no such row the old skill stays. The slot's lock and its
    // remaining turns are kept either way.
    if (auto skill = DataHero_SkillBase::Instance()->GetResource(firstLevelSkill + data.nSkillID % 10))
        UnitSetUp::PutSkill(unit, data, *skill);
}

}  // namespace InBattle
