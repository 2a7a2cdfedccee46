/*
 * Heals units and deals their damage over time, and credits both in the battle report. A heal gets
 * its amount from Health or DamageFormula, and Raise then applies it, shows it and measures the
 * gain, which is what the healer is credited with. Effects over time may have several authors, so
 * AmongCasters splits the result among them. Healing a boss's part goes its own way, without a
 * number or a report.
 */
#include "battle/rules/Heals.h"

#include "battle/field/Reports.h"
#include "battle/rules/Death.h"
#include "battle/rules/Health.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/attack/DamageFormula.h"
#include "battle/rules/attack/UnitDamage.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/HeroReportData.h"

namespace Heals {
namespace {

using namespace RuleTerms;
using enum _tagBattleReportType;

constexpr int MENDING_RUNE_SET = 13;

/// Shows the number, and answers with the health gained.
int Raise(PlayerBase& unit, int amount, TextType type, glm::vec3 place, float delay = 0) {
    InstantHero& hero = HeroOf(unit);
    // Zeroed here, so that a unit that cannot be healed still passes through and shows its 0
    // below; other amounts of 0 show nothing.
    if (hero.m_nState_no_heal >= 1) amount = 0;
    int before = hero.m_nCurHP;
    Health::SetDamage(unit, -amount);
    if (amount != 0 || hero.m_nState_no_heal >= 1) Say::Number(place, amount, type, delay);
    // Measured and not assumed: at 950 of 1000, a heal of 200 shows 200 and answers 50. In the
    // training stage SetDamage leaves health alone, so the answer is 0.
    return hero.m_nCurHP - before;
}

struct Share {
    int casterHRSN, amount;
};

/// Divides an amount among those who cast the unit's effects of these kinds, by how many each has cast.
std::vector<Share> AmongCasters(const PlayerBase& unit, std::initializer_list<std::string_view> kinds,
                                int amount) {
    std::vector<Share> shares;
    int all = 0;
    for (auto& effect : EffectsOf(unit).GetSystemEffectList()) {
        if (std::ranges::find(kinds, effect.m_sEffectID) == kinds.end()) continue;
        ++all;
        auto found = std::ranges::find(shares, effect.m_nCasterHRSN, &Share::casterHRSN);
        if (found == shares.end())
            shares.push_back({effect.m_nCasterHRSN, 1});
        else
            ++found->amount;
    }
    // Until here the field holds a count, from now on a share. Division drops the remainder:
    // counts of 2 and 1 split 100 into 66 and 33. Without a matching effect there are no shares,
    // so nothing is divided by 0.
    for (auto& share : shares) share.amount = share.amount * amount / all;
    return shares;
}

int DamageOverTime(const PlayerBase& unit) {
    const InstantHero& hero = HeroOf(unit);
    // Units that meet this test are measured by GetMaxHP, others by m_nIncludeEffectInitMaxHP.
    bool hasBars = hero.m_bossRaid || (hero.m_bigHero && hero.GetMaxBossRaidSingleHP() >= 1);
    int health = hasBars ? hero.GetMaxHP(true, false) : unit.m_nIncludeEffectInitMaxHP;
    int damage = ToInt(PercentOf(hero.m_nState_dot_dmg, health));
    if (hero.m_nState_dot_dmg_reduce > 0 && damage >= 1)
        damage = ToInt(PercentOf(100 - hero.m_nState_dot_dmg_reduce, damage));
    return damage;
}

/// Empty when he has left the map.
Ref<PlayerBase> FirstCaster(const std::vector<Share>& shares) {
    // Shares with a serial of 0 are passed over. Only the first other caster is looked for; if he
    // is gone, the next is not tried and the death names no killer.
    auto first = std::ranges::find_if(shares, [](auto& share) { return share.casterHRSN != 0; });
    if (first == shares.end()) return {};
    for (auto& unit : PlayerManager::GetAllUnit())
        if (BattleReportData::GetHeroReportSN(unit) == first->casterHRSN) return unit;
    return {};
}

}  // namespace

void HealPlayer(PlayerBase& unit, PlayerBase& healer, int nDamage, float delay, bool bTextBodyPos) {
    int gained =
        Raise(unit, nDamage, TextType::HEAL, bTextBodyPos ? Say::Over(unit) : Say::AtHex(unit), delay);
    // The report gets the health gained, so healing beyond the maximum earns nothing.
    Reports::AddBattleReportData(&healer, Heal_Normal, gained);
}

void HealDamage(PlayerBase& unit, PlayerBase& healer, float delay) {
    HealPlayer(unit, healer, DamageFormula::HealDamage(healer.m_nSelectSkillID, healer, unit), delay);
}

void AddPerecntHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay) {
    // The recovery bonus counts here, and it is that of the unit being healed.
    HealPlayer(unit, healer, Health::GetHPPercentDamage(HeroOf(unit), nAddPercent, false), delay);
}

void AddAttacketPerecntHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay) {
    // The amount rests on the healer's maximum, and true leaves out the recovery bonus, which
    // would be the healer's as well.
    HealPlayer(unit, healer, Health::GetHPPercentDamage(HeroOf(healer), nAddPercent, true), delay);
}

void AddFindMyTeamHighHPPerecntHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent,
                                          float delay) {
    const InstantHero* sturdiest = nullptr;
    for (auto& mate : PlayerManager::GetAllUnit()) {
        if (!AreAllies(*mate, unit)) continue;
        // Among equals the first one found stays. Its recovery bonus, too, goes into the amount
        // below.
        if (!sturdiest || HeroOf(*mate).GetMaxHP(true, false) > sturdiest->GetMaxHP(true, false))
            sturdiest = &HeroOf(*mate);
    }
    if (sturdiest)
        HealPlayer(unit, healer, Health::GetHPPercentDamage(*sturdiest, nAddPercent, false), delay, true);
}

void AddLeftHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay, bool bTurnStart) {
    // The turn's start matters for this text alone; the heal is the same either way.
    if (bTurnStart && HeroOf(unit).GetEquipRuneSet(MENDING_RUNE_SET))
        Say::Text(Say::Over(unit), Say::RUNE_OF_MENDING, TextType::PLAYSKILL, 0, "i_rune_text_13");
    HealPlayer(unit, healer, Health::GetHPLeftDamage(HeroOf(unit), nAddPercent), delay);
}

void AddPerecntPartHealDamage(PlayerBase& unit, int nAddPercent, int nAddMaxPartPecent) {
    InstantHero& part = HeroOf(unit);
    // Raised before GetMaxPartHP is read, on which both the amount and its upper bound rest.
    part.m_AddMaxPartHPPecent += nAddMaxPartPecent;
    Health::SetPartDamage(part, -Health::GetPartHPPercentDamage(part, nAddPercent));
    part.m_ZeroPartHPAfterTurnCount = 0;
}

void AddVampireDamage(PlayerBase& unit, int nAddHealDamage) {
    // The effect is left out for a unit that cannot be healed, while the number 0 and the text
    // still appear.
    if (HeroOf(unit).m_nState_no_heal < 1) Say::Effect(unit, "Ef_Buff_Recovery");
    int amount = Health::GetVampireDamage(HeroOf(unit), nAddHealDamage);
    Reports::AddBattleReportData(&unit, Heal_Vampire, Raise(unit, amount, TextType::HEAL, Say::AtHex(unit)));
    Say::Text(Say::AtHex(unit), Say::LIFE_DRAINED, TextType::BUFF_HEAL_TEXT);
}

void VampireHealDamage(PlayerBase& unit, int nDamage, PlayerBase& drainer) {
    // A negative amount must not get through, since Raise would turn it into damage.
    if (nDamage >= 1) HealPlayer(unit, drainer, nDamage, 0);
}

void updateOtherTeamVampireHeal(PlayerBase& drainer, int amount, int count) {
    Units team;
    for (auto& unit : PlayerManager::GetAllUnit())
        if (AreAllies(*unit, drainer) && !unit->IsDummy()) team.push_back(unit);
    if (count < UnitBuffs::ALL) {
        // The weakest are those with the lowest percentage, not the fewest points, and equals keep
        // their order.
        std::ranges::stable_sort(team, {}, [](auto& unit) { return unit->GetHPPecent(); });
        // A negative count is raised to 0 before the cast, which would otherwise make it a huge
        // number and select the whole team.
        team.resize(std::min(team.size(), static_cast<size_t>(std::max(count, 0))));
    }
    for (auto& unit : team) VampireHealDamage(*unit, amount, drainer);
}

bool DotHealDamage(PlayerBase& unit) {
    if (HeroOf(unit).m_nState_dot_heal <= 0) return false;
    int gained = Raise(unit, Health::GetDotHealDamage(HeroOf(unit)), TextType::BUFF_HEAL, Say::AtHex(unit));
    Say::Text(Say::AtHex(unit), Say::HEAL_OVER_TIME, TextType::BUFF_HEAL_TEXT);
    // What is divided is the health gained, so a unit at its maximum brings its casters nothing.
    for (auto [caster, share] : AmongCasters(unit, {"State_dot_heal"}, gained))
        Reports::AddBattleReportData(caster, Heal_Dot, share);
    return true;
}

bool DotDamage(PlayerBase& unit) {
    if (HeroOf(unit).m_nState_dot_dmg <= 0) return false;
    int lost = UnitDamage::Suffer(unit, DamageOverTime(unit), Say::AtHex(unit), Say::DAMAGE_OVER_TIME);
    // Both kinds are counted in one split: a caster with one effect of each has a count of 2.
    auto shares = AmongCasters(unit, {"State_dot_dmg", "State_poisoning_dmg_increase"}, lost);
    for (auto [caster, share] : shares) {
        Reports::AddReportData(_tagArenaReportType::Arena_Damage, BattleReportData::IsPlayerTeam(caster),
                               share, BattleReportData::GetHSN(caster));
        Reports::AddBattleReportData(caster, Attack_Dot, share);
        // A big unit's damage is entered under a second type besides the general one.
        if (unit.IsBig()) Reports::AddBattleReportData(caster, Attack_Dot_RaidBoss, share);
    }
    if (unit.IsBig()) g_Hud->UpdateScoreUI();
    // The kill goes to the first caster that can be named, not to the one with the largest share.
    Death::DieIfSpent(unit, FirstCaster(shares));
    return true;
}

}  // namespace Heals
