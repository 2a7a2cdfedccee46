/*
 * Turns the target type of an effect into a list of units. Choose first tries the types that name
 * one unit outright, then looks the type up in a table whose row says which side is eligible, how
 * to pick and what to test or compare. Candidates gathers the eligible units in the order of the
 * unit list. PickOne then takes one per round, until the asked number is reached or it finds
 * nobody.
 */
#include "battle/rules/effects/BuffTargets.h"

#include "battle/rules/RuleTerms.h"

namespace BuffTargets {
namespace {

using namespace RuleTerms;
using enum SystemEffectTargetType;

enum Among { FRIENDS, OTHER_FRIENDS, FOES, BOTH };  // the living, without the parts of big units
enum How {
    EVERYBODY,  // at once, towers too; the others pick one unit after the other, and no tower
    BY_CHANCE,
    HIGHEST,
    LOWEST,
};
/// A test for `EVERYBODY` and `BY_CHANCE`, else what is compared.
using Measure = float (*)(const PlayerBase&);

// True becomes 1, which passes the test against 0 in Candidates.
float Anybody(const PlayerBase&) {
    return true;
}
float Leads(const PlayerBase& unit) {
    return unit.m_bHaveLeaderSkill;
}
float IsBoss(const PlayerBase& unit) {
    return unit.m_bBoss;
}
float StandsStill(const PlayerBase& unit) {
    return HeroOf(unit).GetTurnSpeed(unit) < 1;
}
float ByHealth(const PlayerBase& unit) {
    return unit.GetHPPecent();
}
float ByAttack(const PlayerBase& unit) {
    return ToFloat(HeroOf(unit).GetAtk());
}
float ByDefence(const PlayerBase& unit) {
    return ToFloat(HeroOf(unit).GetDef());
}
float ByBuffs(const PlayerBase& unit) {
    return ToFloat(Buffs(unit));
}

struct Choice {
    SystemEffectTargetType type;
    Among among;
    How how;
    Measure measure = Anybody;
};

// A row without a measure gets Anybody, which suits only rows that test; under HIGHEST or LOWEST
// all units would tie and the first would win.
constexpr Choice CHOICES[] = {
    {AttackerTeam, FRIENDS, EVERYBODY},
    {AttackerTeam_OutAttacker, OTHER_FRIENDS, EVERYBODY},
    {AttackerTeam_LeaderSkill, FRIENDS, EVERYBODY, Leads},
    {AttackerTeam_Random, FRIENDS, BY_CHANCE},
    {AttackerTeam_ZeroTurn_Random, FRIENDS, BY_CHANCE, StandsStill},
    {AttackerTeam_HIGH_HP, FRIENDS, HIGHEST, ByHealth},
    {AttackerTeam_Low_HP, FRIENDS, LOWEST, ByHealth},
    {AttackerTeam_HIGH_HP_OutAttacker, OTHER_FRIENDS, HIGHEST, ByHealth},
    {AttackerTeam_LOW_HP_OutAttacker, OTHER_FRIENDS, LOWEST, ByHealth},
    {TargetTeam, FOES, EVERYBODY},
    {OtherTeam_LeaderSkill, FOES, EVERYBODY, Leads},
    {OtherTeam_Random, FOES, BY_CHANCE},
    {OtherTeam_HIGH_HP, FOES, HIGHEST, ByHealth},
    {OtherTeam_LOW_HP, FOES, LOWEST, ByHealth},
    {OtherTeam_HIGH_ATT, FOES, HIGHEST, ByAttack},
    {OtherTeam_HIGH_DEF, FOES, HIGHEST, ByDefence},
    {OtherTeam_HIGH_BUFF, FOES, HIGHEST, ByBuffs},
    {ALL_HERO, BOTH, EVERYBODY},
    {ALL_HERO_Random, BOTH, BY_CHANCE},
    {ALL_BOSS, BOTH, EVERYBODY, IsBoss},
};

/// The four types that name their unit; null for nobody.
PlayerBase* Named(SystemEffectTargetType type, PlayerBase& caster, PlayerBase* struck) {
    if (type == Attacker) return &caster;
    if (type == Target) return struck;
    // The two remaining named types need a struck unit that is not the caster. Without one the
    // null sends Choose on to the table, where they have no row, so the list stays empty.
    if (!struck || struck == &caster) return nullptr;
    return type == Diff_Attacker ? &caster : type == Pass_Attacker ? struck : nullptr;
}

bool IsAmong(const PlayerBase& unit, Among among, const PlayerBase& caster) {
    if (unit.bDead || unit.IsDummy()) return false;
    if (among == BOTH) return true;
    // For FOES the comparison turns the ally test round: an ally gives true != true and drops out,
    // an enemy gives false != true and stays.
    return AreAllies(unit, caster) != (among == FOES) && !(among == OTHER_FRIENDS && &unit == &caster);
}

Units Candidates(const Choice& choice, const PlayerBase& caster, bool bySkill) {
    // A compared measure is not tested against 0, so a unit without buffs can still be the one
    // with the most when nobody has more.
    bool isCompared = choice.how == HIGHEST || choice.how == LOWEST;
    // Towers also count when a skill compares friends, but not for the rows that leave out the
    // caster.
    bool withTowers = choice.how == EVERYBODY || (bySkill && isCompared && choice.among == FRIENDS);
    Units units;
    for (auto& unit : PlayerManager::GetAllUnit())
        if (IsAmong(*unit, choice.among, caster) && (withTowers || !unit->m_bTowerHero) &&
            (isCompared || choice.measure(*unit) != 0))
            units.push_back(unit);
    return units;
}

/// Of equals the first. Empty for nobody.
Ref<PlayerBase> PickOne(const Choice& choice, const Units& left, PlayerBase& caster, bool bySkill, int roll) {
    if (choice.how == BY_CHANCE) {
        // Roll 7 among 3 units takes index 1; with that one gone, 7 among 2 takes index 1 again.
        // One roll thus serves all rounds.
        if (!left.empty()) return left[static_cast<size_t>(roll) % left.size()];
        // With nobody left the caster fills the remaining picks, so it may come several times.
        return choice.type == AttackerTeam_Random ? &caster : nullptr;
    }
    // Outside a skill the caster leads from the start of each round, and a friend must have
    // strictly more health to replace it.
    Ref<PlayerBase> best = choice.type == AttackerTeam_HIGH_HP && !bySkill ? &caster : nullptr;
    // Turning the sign lets one comparison serve both ways: for LOWEST, 30 beats 50 because -30 >
    // -50.
    float sign = choice.how == HIGHEST ? 1 : -1;
    for (auto& unit : left)
        if (!best || sign * choice.measure(*unit) > sign * choice.measure(*best)) best = unit;
    return best;
}

}  // namespace

Units Choose(const stSystemEffect& effect, PlayerBase& caster, PlayerBase* struck, int roll) {
    auto type = effect.eSystemEffectTarget;
    // A negative number must become 0 before the cast, or it would turn into a huge count.
    auto picks = static_cast<size_t>(std::max(effect.SystemEffectTargetNumber, 0));
    // The named unit is repeated, so a number of 2 lists it twice and 0 lists nobody.
    if (PlayerBase* unit = Named(type, caster, struck)) return Units(picks, unit);
    auto choice = std::ranges::find(CHOICES, type, &Choice::type);
    if (choice == std::end(CHOICES)) return {};

    Units left = Candidates(*choice, caster, struck != nullptr);
    // The asked number does not limit a whole group.
    if (choice->how == EVERYBODY) return left;
    if (type == OtherTeam_Random) roll = GetRandomSeed(caster, _tagRT::Judge_AI);
    Units chosen;
    while (chosen.size() < picks) {
        auto unit = PickOne(*choice, left, caster, struck != nullptr, roll);
        if (!unit) break;
        chosen.push_back(unit);
        std::erase(left, unit);
    }
    return chosen;
}

std::vector<SystemEffectTargetType> All() {
    // The named types have no row in the table, so they are listed by hand; another one in Named
    // has to be added here too.
    std::vector types = {Target, Attacker, Diff_Attacker, Pass_Attacker};
    for (auto& choice : CHOICES) types.push_back(choice.type);
    return types;
}

}  // namespace BuffTargets
