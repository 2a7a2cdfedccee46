/*
 * Maps the text keys of effects and conditions to what they do to an InstantHero. An effect's row
 * names a member or a function, a direction and flags; adding the effect runs WorksOn, the row's
 * adjustment and then ApplyRow, and removing it runs ApplyRow with the direction reversed. Summed
 * members keep no record of single effects, so a removal must take off exactly what the adding put
 * on; adjustments are therefore written into the effect itself. Condition rows name a list or a
 * function and are only looked up here.
 */
#include "util/hero/EffectKinds.h"

#include "engine/base/Numbers.h"
#include "util/hero/Fired.h"
#include "util/hero/InBattle.h"

namespace StructSystemEffect {
namespace {

using Hero = InstantHero;
using Effect = CSystemEffectPassive;
using enum EffectKind::Sign;
using enum EffectKind::Flags;

// Looks only at whether the sign is above 0, while int members are multiplied by it; the two agree
// as long as a sign is 1 or -1.
float Signed(float amount, int sign) {
    return sign > 0 ? amount : -amount;
}

// Goes through ToInt, so float sums take the same whole amounts as int members.
float WholeOf(float amount) {
    return static_cast<float>(ToInt(amount));
}

/// The third parameter, unless it is 0, is a speed that this effect does not lift anybody above.
void UpToSpeedCap(const Hero& hero, Effect& effect) {
    int cap = ToInt(effect.m_nParam3);
    if (cap == 0) return;
    // A hero at or above the cap gains nothing. With a cap of 100 and a speed of 95, a bonus of 10
    // becomes 5; the reduced value stays in m_nParam, so removal takes off 5 and not 10.
    if (hero.m_nTurnSpeed >= cap)
        effect.m_nParam = 0;
    else if (effect.m_nParam3 <= static_cast<float>(hero.m_nTurnSpeed + ToInt(effect.m_nParam)))
        effect.m_nParam = static_cast<float>(cap - hero.m_nTurnSpeed);
}

// Changes the percent in place, so the lessened value is also what removal gives back.
void LessenSlowing(const Hero& hero, float& percent) {
    if (hero.m_State_spd_down_mul_reduce > 0) percent *= (100 - hero.m_State_spd_down_mul_reduce) / 100;
}

void ResistSlowing(const Hero& hero, Effect& effect) {
    LessenSlowing(hero, effect.m_nParam);
}

// The slowing part is in m_nParam2 here; the damage over time in m_nParam is not lessened.
void ResistSlowPoison(const Hero& hero, Effect& effect) {
    LessenSlowing(hero, effect.m_nParam2);
}

void SlowPoison(Hero& hero, const Effect& effect, int sign) {
    hero.m_nState_dot_dmg += Signed(effect.m_nParam, sign);
    // The slowing is given as a positive percent, hence the minus: 20 lowers the sum by 20, and
    // removal, with sign -1, adds it back.
    hero.m_nH_spd_up_mul -= Signed(WholeOf(effect.m_nParam2), sign);
}

void HeavyArms(Hero& hero, const Effect& effect, int sign) {
    hero.m_nBasic_Atk_up_mul += Signed(effect.m_nParam, sign);
    // The second parameter is the price in move range, subtracted on adding and returned on
    // removal.
    hero.m_nMoveRange -= sign * ToInt(effect.m_nParam2);
}

void Guard(Hero& hero, const Effect& effect, int sign) {
    // Both go to the same sums as H_atk_up_mul and H_def_up_mul, so they add up with those.
    hero.m_nAtk_up_mul += Signed(WholeOf(effect.m_nParam), sign);
    hero.m_nDef_up_mul += Signed(WholeOf(effect.m_nParam2), sign);
}

void DoubleAttack(Hero& hero, const Effect& effect, int sign) {
    hero.m_nExtra_dmg_mul_double_atk += sign * ToInt(effect.m_nParam2);
}

void BreakHealth(Hero& hero, const Effect& effect, int sign) {
    hero.m_nState_maxhp_decrease += Signed(effect.m_nParam, sign);
    hero.m_nState_maxhp_decrease_Limit += Signed(effect.m_nParam2, sign);
}

// Keeps one entry for each debuff with the counts summed: 2 from one effect and 1 from another
// make 3, and removing the first leaves 1. Immune_debuff and Immune_debuff_group share this list.
void Immunity(Hero& hero, const Effect& effect, int sign) {
    auto& immunities = hero.m_Immune_debuff;
    int debuff = ToInt(effect.m_nParam), count = ToInt(effect.m_nParam2);
    auto found = std::ranges::find(immunities, debuff, &IntKeyData::m_nKey);
    if (found == immunities.end()) {
        if (sign > 0) immunities.push_back({debuff, count});
        // Nothing is left to take back when the entry is gone already.
        return;
    }
    found->m_nValue += sign * count;
    // Drops the entry once its count is used up, so a later adding starts afresh instead of from 0
    // or less.
    if (sign < 0 && found->m_nValue < 1) immunities.erase(found);
}

// These set and clear; two of a kind do not add up.

void HealthShield(Hero& hero, const Effect& effect, int sign) {
    // With 20 percent of 5000 health the shield is 1000 points. It is fixed at the time of adding
    // and does not follow later changes of the maximum health.
    float points = effect.m_nParam / 100 * static_cast<float>(hero.GetMaxHP(true, false));
    hero.m_nState_hp_shield = hero.m_nMaxState_hp_shield = sign > 0 ? points : 0;
}

void LevelShield(Hero& hero, const Effect& effect, int sign) {
    float points = effect.m_nParam * static_cast<float>(hero.m_nLevel);
    hero.m_nState_hp_shield = hero.m_nMaxState_hp_shield = sign > 0 ? points : 0;
}

void Provoke(Hero& hero, const Effect& effect, int sign) {
    // The cleared state is -1, so 0 remains usable as a value.
    hero.m_nState_provoke = sign > 0 ? ToInt(effect.m_nParam) : -1;
}

void Panic(Hero& hero, const Effect& effect, int sign) {
    hero.m_nState_Panic = sign > 0 ? ToInt(effect.m_nParam) : -1;
}

void ShareDamage(Hero& hero, const Effect& effect, int sign) {
    // The slot and both shares are set and cleared together, so no share remains without its slot.
    hero.m_nState_dmg_share_slot = sign > 0 ? ToInt(effect.m_nParam) : -1;
    hero.m_nState_dmg_share = sign > 0 ? effect.m_nParam2 : 0;
    hero.m_nState_dmg_share_Other = sign > 0 ? effect.m_nParam3 : 0;
}

void DrainForTheWeakest(Hero& hero, const Effect& effect, int sign) {
    hero.m_State_vampire_hp_low = sign > 0 ? WholeOf(effect.m_nParam) : 0;
    hero.m_State_vampire_hp_low_Target_count = sign > 0 ? ToInt(effect.m_nParam2) : 0;
}

// The type of the member picks how ApplyRow works on it. Where a stat has both an up and a down
// row, they share one member and differ in sign. A row with BY_ELEMENT reads the element from
// m_nParam2, so its function must not use that parameter for anything else. Keys must be unique,
// as the last row of a key would win.
constexpr EffectKind EFFECT_KINDS[] = {
    // Stats, by an amount.
    {"H_atk_up_add", &Hero::m_nAtk, ADD, BY_ELEMENT},
    {"H_atk_down_add", &Hero::m_nAtk, SUBTRACT, BY_ELEMENT},
    {"H_def_up_add", &Hero::m_nDef, ADD, BY_ELEMENT},
    {"H_def_down_add", &Hero::m_nDef, SUBTRACT, BY_ELEMENT},
    {"H_spd_up_add", &Hero::m_nTurnSpeed, ADD, BY_ELEMENT, UpToSpeedCap},
    {"H_spd_down_add", &Hero::m_nTurnSpeed, SUBTRACT, BY_ELEMENT},
    {"H_maxhp_up_add", &Hero::m_nInitHP, ADD, BY_ELEMENT},
    {"H_maxhp_down_add", &Hero::m_nInitHP, SUBTRACT, BY_ELEMENT},
    {"H_cri_up_add", &Hero::m_nCriticalRate, ADD, BY_ELEMENT},
    {"H_cri_dmg_up_add", &Hero::m_nCriticalDamage, ADD, BY_ELEMENT},
    {"H_acc_up_add", &Hero::m_nAccuracy, ADD, BY_ELEMENT},
    {"H_acc_down_add", &Hero::m_nAccuracy, SUBTRACT, BY_ELEMENT},
    {"H_res_up_add", &Hero::m_nResistance, ADD, BY_ELEMENT},
    {"H_res_down_add", &Hero::m_nResistance, SUBTRACT, BY_ELEMENT},
    {"H_move_up_add", &Hero::m_nMoveRange, ADD, BY_ELEMENT},
    {"H_move_down_add", &Hero::m_nMoveRange, SUBTRACT, BY_ELEMENT},
    {"H_glancing_up_add", &Hero::m_nGlancingRate},

    // Stats, in percent.
    {"H_atk_up_mul", &Hero::m_nAtk_up_mul, ADD, BY_ELEMENT},
    {"H_atk_down_mul", &Hero::m_nAtk_up_mul, SUBTRACT, BY_ELEMENT},
    {"H_def_up_mul", &Hero::m_nDef_up_mul, ADD, BY_ELEMENT},
    {"H_def_down_mul", &Hero::m_nDef_up_mul, SUBTRACT, BY_ELEMENT},
    {"H_maxhp_up_mul", &Hero::m_nH_maxhp_up_mul, ADD, BY_ELEMENT},
    {"H_maxhp_down_mul", &Hero::m_nH_maxhp_up_mul, SUBTRACT, BY_ELEMENT},
    {"H_spd_up_mul", &Hero::m_nH_spd_up_mul, ADD, BY_ELEMENT},
    {"H_spd_down_mul", &Hero::m_nH_spd_up_mul, SUBTRACT, BY_ELEMENT | WHOLE, ResistSlowing},
    {"H_final_atk_up_mul", &Hero::m_nH_Final_Atk_up_mul, ADD, BY_ELEMENT},
    {"H_final_def_up_mul", &Hero::m_nH_Final_Def_up_mul, ADD, BY_ELEMENT},
    {"H_final_def_down_mul", &Hero::m_nH_Final_Def_up_mul, SUBTRACT, BY_ELEMENT},
    {"Basic_atk_up_mul", &Hero::m_nBasic_Atk_up_mul, ADD, BY_ELEMENT},
    {"Basic_atk_down_mul", &Hero::m_nBasic_Atk_up_mul, SUBTRACT, BY_ELEMENT},
    {"Basic_def_up_mul", &Hero::m_nBasic_Def_up_mul, ADD, BY_ELEMENT},
    {"Basic_def_down_mul", &Hero::m_nBasic_Def_up_mul, SUBTRACT, BY_ELEMENT},
    {"Basic_maxhp_up_mul", &Hero::m_nBasic_H_maxhp_up_mul, ADD, BY_ELEMENT},
    {"Basic_maxhp_down_mul", &Hero::m_nBasic_H_maxhp_up_mul, SUBTRACT, BY_ELEMENT},
    {"Basic_spd_up_mul", &Hero::m_nBasic_H_spd_up_mul, ADD, BY_ELEMENT},
    {"Basic_spd_down_mul", &Hero::m_nBasic_H_spd_up_mul, SUBTRACT, BY_ELEMENT | WHOLE},
    {"Basic_atk_up_mul_move_down_add", HeavyArms},
    {"State_guard", Guard},

    // What grows with health, effects, the fallen or the unit's count.
    {"H_atk_up_add_hp_ratio", &Hero::m_aH_atk_up_add_hp_ratio},
    {"H_atk_up_mul_hp_ratio", &Hero::m_aH_atk_up_mul_hp_ratio},
    {"H_def_up_add_hp_ratio", &Hero::m_aH_def_up_add_hp_ratio},
    {"H_def_up_mul_hp_ratio", &Hero::m_aH_def_up_mul_hp_ratio},
    {"H_spd_up_add_hp_ratio", &Hero::m_aH_spd_up_add_hp_ratio},
    {"H_spd_up_mul_hp_ratio", &Hero::m_aH_spd_up_mul_hp_ratio},
    {"H_cri_up_add_hp_ratio", &Hero::m_aH_cri_up_add_hp_ratio},
    {"H_cri_dmg_up_add_hp_ratio", &Hero::m_aH_cri_dmg_up_add_hp_ratio},
    {"H_acc_up_add_hp_ratio", &Hero::m_aH_acc_up_add_hp_ratio},
    {"H_res_up_add_hp_ratio", &Hero::m_aH_res_up_add_hp_ratio},
    {"Extra_dmg_mul_hp_ratio", &Hero::m_aExtra_dmg_mul_hp_ratio},
    {"Reduce_dmg_mul_hp_ratio", &Hero::m_aReduce_dmg_mul_hp_ratio},
    {"H_spd_up_add_dead_count", &Hero::m_aH_spd_up_add_dead_count},
    {"Extra_dmg_mul_buff_count", &Hero::m_aExtra_dmg_mul_buff_count},
    {"Reduce_dmg_mul_buff_count", &Hero::m_aReduce_dmg_mul_buff_count},
    {"H_common_count_atk_up_mul", &Hero::m_nH_common_count_atk_up_mul},
    {"H_common_count_dmg_increase_mul", &Hero::m_nH_common_count_dmg_increase_mul},
    {"H_common_count_final_atk_up_mul", &Hero::m_nH_common_count_final_atk_up_mul},

    // Health.
    {"State_hp_shield", HealthShield, ADD, BY_ELEMENT},
    {"State_lv_shield", LevelShield, ADD, BY_ELEMENT},
    {"State_dot_heal", &Hero::m_nState_dot_heal, ADD, BY_ELEMENT | CREDITED},
    {"State_dot_dmg", &Hero::m_nState_dot_dmg, ADD, BY_ELEMENT | CREDITED},
    {"State_dot_dmg_reduce", &Hero::m_nState_dot_dmg_reduce, ADD, BY_ELEMENT},
    {"State_poisoning_dmg_increase", SlowPoison, ADD, CREDITED, ResistSlowPoison},
    {"State_no_heal", &Hero::m_nState_no_heal, ADD, BY_ELEMENT},
    {"State_hp_recovery_up", &Hero::State_hp_recovery_up},
    {"State_hp_recovery_down", &Hero::State_hp_recovery_up, SUBTRACT},
    {"State_revive", &Hero::m_nState_revive, ADD, WHOLE},

    // What holds a unit back.
    {"State_stun", &Hero::m_nState_stun, ADD, BY_ELEMENT},
    {"State_sleep", &Hero::m_nState_sleep, ADD, BY_ELEMENT},
    {"State_no_skilluse", &Hero::m_nState_no_skilluse, ADD, BY_ELEMENT},
    {"State_provoke", Provoke, ADD, BY_ELEMENT},
    {"State_panic", Panic, ADD, BY_ELEMENT},
    {"State_move_hold", &Hero::m_State_move_hold},
    {"State_buff_immune", &Hero::m_nState_buff_immune, ADD, BY_ELEMENT},
    {"State_dmg_increase", &Hero::m_State_dmg_increase, ADD, WHOLE},

    // What protects it.
    {"State_invincible", &Hero::m_nState_invincible, ADD, BY_ELEMENT},
    {"State_hide", &Hero::m_nState_Hide},
    {"State_debuff_immune", &Hero::m_nState_debuff_immune, ADD, BY_ELEMENT},
    {"State_all_immune", &Hero::m_nState_All_buff_immune, ADD, BY_ELEMENT},
    {"State_cc_immune", &Hero::m_State_cc_immune},
    {"Immune_debuff", Immunity},
    {"Immune_debuff_group", Immunity},
    {"State_spd_down_mul_reduce", &Hero::m_State_spd_down_mul_reduce, ADD, WHOLE},
    {"State_spd_gauge_down_reduce", &Hero::m_State_spd_gauge_down_reduce, ADD, WHOLE},
    {"State_posfunc_hold", &Hero::m_nState_posfunc_hold},
    {"State_rotate_hold", &Hero::m_nState_rotate_hold},
    {"State_move_direct", &Hero::m_nState_move_direct},
    {"State_dmg_share", ShareDamage},
    {"Reduce_dmg_mul", &Hero::m_nReduce_dmg_mul},
    {"Reduce_dmg_limit_by_hp", &Hero::m_nReduce_dmg_limit_by_hp},

    // When it is struck.
    {"State_revenge", &Hero::m_nState_revenge, ADD, BY_ELEMENT},
    {"State_cri_revenge", &Hero::m_nState_cri_revenge, ADD, BY_ELEMENT},
    {"State_dmg_reflect", &Hero::m_State_dmg_reflect, ADD, BY_ELEMENT},
    {"State_debuff_reflect", &Hero::m_nState_debuff_reflect},
    {"State_lost_hp_per_spd_gauge_up", &Hero::m_nState_lost_hp_per_spd_gauge_up},

    // When it strikes.
    {"Extra_dmg_mul", &Hero::m_nExtra_dmg},
    {"Extra_dmg_mul_double_atk", DoubleAttack},
    {"State_element_breaker", &Hero::m_State_element_breaker},
    {"State_element_notweak", &Hero::m_State_element_notweak},
    {"Instant_stun", &Hero::m_nInstant_stun, ADD, BY_ELEMENT},
    {"Instant_destruction_self", &Hero::m_nInstant_destruction_self, ADD, BY_ELEMENT},
    {"State_hp_change_dmg", &Hero::m_nState_hp_change_dmg, ADD, WHOLE},
    {"State_vampire", &Hero::m_State_vampire, ADD, WHOLE},
    {"State_vampire_hp_low", DrainForTheWeakest},
    {"State_maxhp_decrease", BreakHealth},
    {"Ignore_limit_Cnd_H_maxhp_decrease", &Hero::m_nIgnore_limit_Cnd_H_maxhp_decrease},
    {"State_pincer_attack", &Hero::m_nState_pincer_attack},
    {"State_def_penetration", &Hero::m_State_def_penetration, SUBTRACT},  // tables give it below 0
};

// Sets the limit and the condition only; a count reached so far is not touched.
void StartCounting(Hero& hero, const CSystemEffectConditionPassive& passive) {
    auto& count = hero.m_sCnd_add_common_count;
    count.nCommon_Count_Max = passive.m_nStatUpParam;
    count.eCondition = static_cast<ConditionCommonCountPassive::Condition>(passive.m_nStatUpParam2);
}

/// The values: the only hero for whom it works, a slot, and the skill for it.
void ChangeHeroSkill(Hero& hero, const CSystemEffectConditionPassive& passive) {
    // The change is made through the parent, so a hero without one is left as it is.
    if (hero.m_sParentPlayerBase && hero.m_nHeroID == passive.m_nStatUpParam)
        InBattle::ChangeSkill(*hero.m_sParentPlayerBase, passive.m_nStatUpParam2, passive.m_nStatUpParam3);
}

// The rows name a list of the hero by its member; the last two name a function, which gets the
// passive's values to work with.
constexpr ConditionKind CONDITION_KINDS[] = {
    {"Cnd_H_atk_up_add", &Hero::m_lCnd_H_atk_up_add},
    {"Cnd_H_atk_up_mul", &Hero::m_lCnd_H_atk_up_mul},
    {"Cnd_H_def_up_add", &Hero::m_lCnd_H_def_up_add},
    {"Cnd_H_def_up_mul", &Hero::m_lCnd_H_def_up_mul},
    {"Cnd_H_spd_up_add", &Hero::m_lCnd_H_spd_up_add},
    {"Cnd_H_spd_up_mul", &Hero::m_lCnd_H_spd_up_mul},
    {"Cnd_H_cri_up_add", &Hero::m_lCnd_H_cri_up_add},
    {"Cnd_H_cri_dmg_up_add", &Hero::m_lCnd_H_cri_dmg_up_add},
    {"Cnd_H_acc_up_add", &Hero::m_lCnd_H_acc_up_add},
    {"Cnd_H_res_up_add", &Hero::m_lCnd_H_res_up_add},
    {"Cnd_H_move_up_add", &Hero::m_lCnd_H_move_up_add},
    {"Cnd_H_revenge", &Hero::m_lCnd_H_revenge},
    {"Cnd_H_maxhp_decrease", &Hero::m_lCnd_H_maxhp_decrease},
    {"Cnd_extra_dmg_mul", &Hero::m_lCnd_extra_dmg_mul},
    {"Cnd_reduce_dmg_mul", &Hero::m_lCnd_reduce_dmg_mul},
    {"Cnd_reduce_dmg_limit_by_hp", &Hero::m_lCnd_reduce_dmg_limit_by_hp},
    {"Cnd_State_revive", &Hero::m_lCnd_State_revive},
    {"Cnd_turn_start_evt_cast", &Hero::m_lCnd_turn_start_evt_cast},
    {"Cnd_turn_end_evt_cast", &Hero::m_lCnd_turn_end_evt_cast},
    {"Cnd_atk_end_evt_cast", &Hero::m_lCnd_atk_end_evt_cast},
    {"Cnd_atk_end_evt_cast_team", &Hero::m_lCnd_atk_end_evt_cast_team},
    {"Cnd_pincer_atk_end_evt_cast", &Hero::m_lCnd_pincer_atk_end_evt_cast},
    {"Cnd_Dead_evt_cast", &Hero::m_lCnd_Dead_evt_cast},
    {"Cnd_add_common_count", StartCounting},
    {"Cnd_Change_Hero_Skill", ChangeHeroSkill},
};

template <class Kind>
const Kind* FindKind(std::span<const Kind> kinds, std::string_view key) {
    // Built once for each Kind, on the first call and from that call's table; a later call with
    // another table of the same Kind would still search the first. The map points into the table,
    // which must therefore outlive it.
    static const auto byKey = [&] {
        std::unordered_map<std::string_view, const Kind*> map;
        for (auto& kind : kinds) map[kind.key] = &kind;
        return map;
    }();
    auto found = byKey.find(key);
    // An unknown key gives null, so callers have to check.
    return found == byKey.end() ? nullptr : found->second;
}

bool WorksOn(const Hero& hero, const Effect& effect) {
    int element = ToInt(effect.m_nParam2);
    // Kinds without BY_ELEMENT work on every hero; with it, element 0 means all of them and any
    // other number must match the hero's.
    return !(effect.m_kind->flags & BY_ELEMENT) || element == 0 ||
           element == static_cast<int>(hero.GetHeroElement());
}

/// Does what the row of an effect says, or undoes it.
struct ApplyRow {
    Hero& hero;
    const Effect& effect;
    int sign;

    // The amount is made whole before the sign is applied, so adding and removing cancel exactly.
    void operator()(int Hero::* number) const { hero.*number += sign * ToInt(effect.m_nParam); }
    void operator()(float Hero::* number) const {
        // Only for float members does WHOLE matter: without it the sum keeps fractions.
        hero.*number +=
            Signed(effect.m_kind->flags & WHOLE ? WholeOf(effect.m_nParam) : effect.m_nParam, sign);
    }
    // For these arrays m_nParam is the place and m_nParam2 the amount: 3 and 10 add 10 at place 3.
    void operator()(Hero::ByHealth Hero::* numbers) const { AddAt(hero.*numbers, ToInt(effect.m_nParam)); }
    void operator()(Hero::ByBuffCount Hero::* numbers) const {
        int type = ToInt(effect.m_nParam);
        // BuffType::ALL is moved to place 0; every other type is its own place.
        AddAt(hero.*numbers, type == static_cast<int>(BuffType::ALL) ? 0 : type);
    }
    void operator()(EffectKind::Change change) const { change(hero, effect, sign); }

    void AddAt(std::span<int> numbers, int place) const {
        // Places outside the array are ignored, on adding and on removing alike, so the sums stay
        // balanced.
        if (place >= 0 && place < std::ssize(numbers))
            numbers[static_cast<size_t>(place)] += sign * ToInt(effect.m_nParam2);
    }
};

}  // namespace

std::span<const EffectKind> AllEffectKinds() {
    return EFFECT_KINDS;
}

std::span<const ConditionKind> AllConditionKinds() {
    return CONDITION_KINDS;
}

const EffectKind* FindEffectKind(std::string_view key) {
    return FindKind(AllEffectKinds(), key);
}

const ConditionKind* FindConditionKind(std::string_view key) {
    return FindKind(AllConditionKinds(), key);
}

void CSystemEffectPassive::OnAddEffect(InstantHero& pOwner) {
    if (!WorksOn(pOwner, *this)) return;
    // Must come before the row is applied, because it changes the parameters that ApplyRow reads.
    // An effect that does not work on this hero is neither adjusted nor reported to Fired.
    if (m_kind->adjust) m_kind->adjust(pOwner, *this);
    std::visit(ApplyRow{pOwner, *this, m_kind->sign}, m_kind->what);
    Fired::Effect(m_kind->key);
}

void CSystemEffectPassive::OnDelEffect(InstantHero& pOwner) const {
    // No adjustment here: the parameters still hold the adjusted values, and adjusting again could
    // take off a different amount. WorksOn is asked again so that an effect that was not applied
    // to this hero is not taken off either.
    if (WorksOn(pOwner, *this)) std::visit(ApplyRow{pOwner, *this, -m_kind->sign}, m_kind->what);
}

}  // namespace StructSystemEffect
