/*
 * Works out everything that happens when a skill lands: damage, healing, buffs, drained and
 * reflected health, and whether the target strikes back. One `Resolution` serves one blow.
 * `ReachAll` goes through the targets and gathers sums and flags on the way; `Recoil` then settles
 * the sums on the attacker and `IsCountered` reads the flags, so both have to come after it. An
 * attack and a counter-attack share the class and differ by their `Manner`. What the skill lends
 * the attacker against one target is replaced before the next and taken back in `Recoil`.
 */
#include "battle/field/FlowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/rules/Death.h"
#include "battle/rules/Heals.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "battle/rules/attack/Attack.h"
#include "battle/rules/attack/AttackTally.h"
#include "battle/rules/attack/Pincer.h"
#include "battle/rules/attack/UnitDamage.h"
#include "battle/rules/effects/InstantEffects.h"
#include "battle/rules/effects/Passives.h"
#include "battle/rules/effects/SkillBuffs.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "engine/base/Random.h"
#include "util/hero/Fired.h"

namespace Attack {
namespace {

using namespace RuleTerms;
using Conditions::Successes;

// Seconds after the blow.
constexpr float EFFECT_TEXTS = 0.4f, PASSIVE_TEXTS = 0.6f, FALL_OF_A_BOSS = 2;
constexpr float STAGGER = 0.1f;  // the numbers of several targets do not come in one frame

/// Where an attack and a counter-attack differ.
struct Manner {
    bool isCounter;
    bool hasPincer;
    bool namesPassives;
    bool mayDestroyItself;
};
constexpr Manner ATTACK{
    .isCounter = false, .hasPincer = true, .namesPassives = true, .mayDestroyItself = true};
// Fields left out are false, so a counter-attack looks for no pincer, names no passives and does
// not let its unit destroy itself.
constexpr Manner COUNTER_ATTACK{.isCounter = true};

/// One skill, at the moment in which it lands.
class Resolution {
public:
    // Keeps references only: both units and the skill row must outlive the object. The sums and
    // flags are not reset, so each blow needs a new one.
    Resolution(const Manner& manner, PlayerBase& attacker, PlayerBase& mainTarget, const SkillRow& skill)
        : m_manner(manner),
          m_attacker(attacker),
          m_mainTarget(mainTarget),
          m_skill(skill),
          m_tally(attacker) {}

    void ReachAll(Units targets);
    /// What comes back to the attacker. True when he died of it.
    bool Recoil();
    bool IsCountered() const;

    bool HasKilledMainTarget() const { return m_mainTargetKilled; }
    float TextSeconds() const { return m_textSeconds; }
    bool HasFelledBigUnit() const { return m_bigUnitFell; }

private:
    /// One of its targets.
    struct Hit {
        PlayerBase& struck;
        PlayerBase& unit;  // the same, or the big unit whose part that is
        // Filled step by step: counts before the blow, then the damage, the sleep, and the counts
        // after it. Effects and passives are checked against it, so the order of these steps
        // matters.
        InGameAttackTargetState state;
        float delay = Random::Range(0.f, STAGGER);
        float pincer = 0;
        // Stays empty unless the struck unit is the main target of an attack with a pincer.
        Units partners;
    };

    void NoteWideAttack(const Units& targets);
    void Reach(PlayerBase& struck, int place, int forecast);
    void Strike(Hit& hit, bool isFirst, int forecast);
    void NameDamagePassives(const Hit& hit, bool isFirst) const;
    void Shake(const Hit& hit);
    void Inflict(const Hit& hit, std::string_view state, float value);
    void ApplySideEffects(Hit& hit);
    // `forTeam` changes only when the passive's name appears, not what is cast.
    void CastAfterBlow(InstantHero::ConditionList& passives, PlayerBase& target,
                       InGameAttackTargetState& state, float delay, bool forTeam);
    int Drained(int amount) const;
    void WaitUntil(float seconds) { m_textSeconds = std::max(m_textSeconds, seconds); }
    float SecondsFor(int texts) const {
        return PlayerManager::GetInstance()->nSuccessBuffDelay * ToFloat(texts);
    }

    const Manner& m_manner;
    PlayerBase& m_attacker;
    PlayerBase& m_mainTarget;
    const SkillRow& m_skill;
    AttackTally m_tally;

    int m_reflected = 0, m_drained = 0, m_drainedForFriends = 0;
    bool m_allCritical = true;
    bool m_onBigUnit = false, m_bigUnitFell = false;
    bool m_mainTargetKilled = false;
    bool m_mainTargetDown = false;  // killed, or lying until it rises
    bool m_counteredByCondition = false;
    // Runs on over all targets; `SecondsFor` turns it into waiting time, so texts of later effects
    // come later.
    int m_texts = 0;
    float m_textSeconds = 0;
};

// Takes the list by value, so removing the null entries leaves the map's own list as it was. The
// forecasts are made for all targets before the first blow, then each target is reached in the
// order of the list, and the passives for the team come once at the end.
void Resolution::ReachAll(Units targets) {
    std::erase(targets, nullptr);
    bool isAttack = m_skill.eSkillType == SkillType::Attack;
    m_onBigUnit = m_mainTarget.IsBig() || m_mainTarget.IsDummy();
    if (isAttack && targets.size() >= 2) NoteWideAttack(targets);

    // With nobody to reach, the loop below lends nothing, so the skill's loans are settled against
    // the main target here; the passives for the team are still cast.
    if (targets.empty()) PreAttackSystemEffect(m_skill, m_attacker, m_mainTarget, 0);
    // Other kinds of skill get zeros, one for each target, so that the loop can index both lists
    // alike.
    auto forecasts = isAttack ? GetAllPreDamage(m_attacker, m_mainTarget, targets, m_skill)
                              : std::vector<int>(targets.size());
    for (size_t place = 0; place < targets.size(); ++place)
        Reach(*targets[place], static_cast<int>(place), forecasts[place]);

    InstantHero& hero = HeroOf(m_attacker);
    hero.m_nLastAttack_CriticalHit = m_allCritical;
    // A fresh state: the team's passives do not see the damage or the counts of a single target.
    InGameAttackTargetState forTeam{.bRevengeAttack = m_manner.isCounter};
    CastAfterBlow(hero.m_lCnd_atk_end_evt_cast_team, m_mainTarget, forTeam, EFFECT_TEXTS, true);
    m_tally.Finish();
}

void Resolution::NoteWideAttack(const Units& targets) {
    m_tally.CountWideAttack(targets);
    // One big unit among the enemies is enough to cut all the health drained by this attack, not
    // just the share that came from it.
    for (auto& target : targets)
        m_onBigUnit |= !target->m_bPlayerTeam && (target->IsBig() || target->IsDummy());
}

// Handles one target from start to end. Counts, loans and damage concern the whole unit, while
// `Strike` is also told which part was struck.
void Resolution::Reach(PlayerBase& struck, int place, int forecast) {
    Hit hit{struck, *struck.Whole(), {.bRevengeAttack = m_manner.isCounter}};
    hit.state.nBeforeAttackBuffCount = Buffs(hit.unit);
    hit.state.nBeforeAttackDeBuffCount = Debuffs(hit.unit);
    // Must come before the healing or the blow, since `GetAllPreDamage` left the attacker with the
    // loans meant for the last target.
    PreAttackSystemEffect(m_skill, m_attacker, hit.unit, place);

    if (m_skill.eSkillType == SkillType::Heal) Heals::HealDamage(hit.unit, m_attacker, hit.delay);
    if (m_skill.eSkillType == SkillType::Attack) Strike(hit, place == 0, forecast);
    ApplySideEffects(hit);

    float delay = hit.delay + PASSIVE_TEXTS;
    CastAfterBlow(HeroOf(m_attacker).m_lCnd_atk_end_evt_cast, hit.unit, hit.state, delay, false);
    // The partners of a pincer use their own passives, on themselves as the casting unit, and only
    // a cast that works is noted as fired.
    for (auto& partner : hit.partners)
        for (auto& passive : HeroOf(*partner).m_lCnd_pincer_atk_end_evt_cast)
            if (auto cast = SkillBuffs::CastOf(passive);
                cast && SkillBuffs::TurnSkillAddBuff(*partner, *cast, m_texts))
                Fired::Passive(HeroOf(*partner), passive);
    if (!m_manner.isCounter) WaitUntil(delay);
}

void Resolution::Strike(Hit& hit, bool isFirst, int forecast) {
    auto& state = hit.state;
    // Compares the part that was struck, so the pincer counts for the aimed unit alone and not for
    // others in a wide attack.
    if (m_manner.hasPincer && &hit.struck == &m_mainTarget) {
        hit.pincer = Pincer::checkPincerAttack(m_attacker, m_mainTarget);
        hit.partners = Pincer::GetPincerUnit(m_attacker, m_mainTarget);
        if (hit.pincer > 0) WaitUntil(Tuned("c_pincer_attack_turnend_delay"));
    }
    // The tally has to look at the target on both sides of `runDamage`, because it reports groups
    // of effects as they stood before the blow.
    m_tally.BeforeBlow(hit.struck);
    UnitDamage::runDamage(hit.struck, m_attacker, state, forecast, hit.delay, hit.pincer);
    m_tally.AfterBlow(hit.struck, state);
    NameDamagePassives(hit, isFirst);

    auto partOfDamage = [&](float percent) {
        // Rounded for each target separately, so the sum over several targets can differ from
        // rounding the total once.
        return percent > 0 ? RoundUp(PercentOf(percent, state.nDamage)) : 0;
    };
    bool isDown = state.bDead || state.bRevive, isMainTarget = &hit.unit == &m_mainTarget;
    // One who died, or lies until he rises, reflects nothing; the drain below counts his damage
    // all the same.
    if (!isDown) m_reflected += partOfDamage(HeroOf(hit.unit).m_State_dmg_reflect);
    m_drained += partOfDamage(HeroOf(m_attacker).GetStateVampire());
    m_drainedForFriends += partOfDamage(HeroOf(m_attacker).GetStateVampireHPLow());
    // A single blow that is not critical clears this for the whole attack.
    m_allCritical &= state.eAttackStateType == AttackStateType::Critical;
    m_bigUnitFell |= state.bDead && hit.struck.IsDummy();
    m_mainTargetKilled |= state.bDead && &hit.struck == &m_mainTarget;
    // Also set when he will rise again, which rules out a counter-attack, whereas
    // `m_mainTargetKilled` needs a real death.
    m_mainTargetDown |= isDown && isMainTarget;

    // Noted before `Shake` wakes him, so that the side effects and passives that follow still
    // learn that he slept.
    state.bTargetSleepState = HeroOf(hit.unit).m_nState_sleep > 0;
    if (!state.bDead) Shake(hit);
    if (isMainTarget && !m_mainTargetDown)
        m_counteredByCondition |= Passives::GetConditionRevenge(m_mainTarget, m_attacker, state);
}

// Only shows names; the damage has already been dealt. The attacker's passives are named once for
// the whole attack, at the first target, and the defender's only if the main target was struck and
// lives.
void Resolution::NameDamagePassives(const Hit& hit, bool isFirst) const {
    auto name = [&](const InstantHero::ConditionList& passives, const PlayerBase& my,
                    const PlayerBase& other) {
        for (auto& passive : passives)
            if (Conditions::CheckConditionEffect(passive, my, &other, hit.state))
                Say::PassiveName(my, passive.m_nID, 0);
    };
    if (isFirst) name(HeroOf(m_attacker).m_lCnd_extra_dmg_mul, m_attacker, m_mainTarget);
    if (hit.state.bDead || &hit.struck != &m_mainTarget) return;
    name(HeroOf(m_mainTarget).m_lCnd_reduce_dmg_mul, m_mainTarget, m_attacker);
    name(HeroOf(m_mainTarget).m_lCnd_reduce_dmg_limit_by_hp, m_mainTarget, m_attacker);
}

/// What a blow does by itself to one who outlives it: it wakes him, and may stun or weaken him.
void Resolution::Shake(const Hit& hit) {
    if (hit.state.bTargetSleepState) {
        EffectsOf(hit.unit).DispelTargetBuff(HeroOf(hit.unit), "State_sleep");
        UnitBuffs::UpdateBuffIcon(hit.unit);
    }
    if (Passives::GetInstantStun(m_attacker, hit.unit, hit.state)) Inflict(hit, "State_stun", 1);

    // In a counter-attack the pincer stays 0, so it always ends here.
    if (hit.pincer <= 0 || IsAnyBoss(hit.unit)) return;
    // With a pincer of 2 and a rate of 15 the chance is 30: a roll of 30 still weakens the target,
    // a roll of 31 does not.
    int chance = ToInt(hit.pincer * Tuned("c_state_pincer_attack_debuff_rate"));
    float more = Tuned("c_state_pincer_attack_debuff_value");
    if (more > 0 && chance >= GetRandomSeed(m_attacker, _tagRT::Extra_1))
        Inflict(hit, "State_dmg_increase", more);
}

// Puts a state on the target, or back on the attacker when the target reflects it. In that case
// the two units swap roles in the call, and an attacker who proves immune is spared, so nobody
// gets the state.
void Resolution::Inflict(const Hit& hit, std::string_view state, float value) {
    float delay = hit.delay + EFFECT_TEXTS;
    ++m_texts;
    if (!Passives::GetDebuffReflect(hit.unit, m_attacker)) {
        UnitBuffs::AddInstantState(m_attacker, state, hit.unit, delay,
                                   m_manner.isCounter && HasTheTurn(hit.unit), value);
    } else if (!Passives::GetDebuffReflectCheckImmune(state, hit.unit, m_attacker, delay)) {
        UnitBuffs::AddInstantState(hit.unit, state, m_attacker, delay, HasTheTurn(m_attacker), value);
        Say::Text(Say::Over(hit.unit), Say::DEBUFF_REFLECTED, TextType::BUFF, delay);
    }
}

void Resolution::ApplySideEffects(Hit& hit) {
    // Counted again after the blow and `Shake`, which may have changed the effects; the counts
    // from before the blow stay beside them in the state.
    hit.state.nInitBuffCount = Buffs(hit.unit);
    hit.state.nInitDeBuffCount = Debuffs(hit.unit);
    float delay = hit.delay + EFFECT_TEXTS;
    // Each effect is handed the results of those before it in the list, so the order of
    // `listSystemEffect` can matter.
    Successes worked;
    for (size_t place = 0; place < m_skill.listSystemEffect.size(); ++place)
        worked[place] = SkillBuffs::SkillAddBuff(static_cast<int>(place), m_attacker, hit.unit, hit.state,
                                                 *m_skill.listSystemEffect[place], delay, worked, m_texts);
    WaitUntil(delay + SecondsFor(m_texts));
}

// Casts the attacker's passives that follow a blow. For `m_lCnd_atk_end_evt_cast` it runs once for
// each target, so a wide attack can use up several rations at once.
void Resolution::CastAfterBlow(InstantHero::ConditionList& passives, PlayerBase& target,
                               InGameAttackTargetState& state, float delay, bool forTeam) {
    Successes worked;
    for (size_t place = 0; place < passives.size(); ++place) {
        Passive& passive = passives[place];
        auto cast = SkillBuffs::CastOf(passive);
        if (!cast) continue;
        WaitUntil(delay);
        // What stays for good is rationed: the values of its condition are the uses so far, and in all.
        bool isRationed = passive.m_nStatUpDuration <= 0 &&
                          !InstantEffects::checkInstantSysteEffect(cast->sSystemEffect->SystemEffectID);
        // With values 0 and 2, two casts that work raise the first to 1 and then 2; from then on 2
        // >= 2 skips the passive. A cast that fails costs no use.
        if (isRationed && passive.m_nConditionValue1 >= passive.m_nConditionValue2) continue;

        // Worked out before the cast, so the name waits for the texts noted up to now.
        float nameDelay = forTeam ? 0 : isRationed ? delay : delay + SecondsFor(m_texts);
        if (!SkillBuffs::SkillAddBuff(static_cast<int>(place), m_attacker, target, state, *cast, delay,
                                      worked, m_texts))
            continue;
        Fired::Passive(HeroOf(m_attacker), passive);
        // Places beyond the size of `worked` are still cast, but their success is not recorded.
        if (place < worked.size()) worked.set(place);
        if (isRationed) ++passive.m_nConditionValue1;
        if (m_manner.namesPassives && !passive.m_bIsItemPassive)
            Say::PassiveName(m_attacker, passive.m_nID, nameDelay);
    }
}

// With a reduction of 70, a drain of 200 from a big unit gives 60. A drain of 1 would come to
// nothing and is raised to 1. The callers ask only for amounts above 0.
int Resolution::Drained(int amount) const {
    if (!m_onBigUnit) return amount;
    return std::max(1, ToInt(PercentOf(100 - Tuned("c_raidboss_vampire_reduce"), amount)));
}

// Settles what the blow costs and brings the attacker. His own healing comes before the reflected
// damage, so drained health can help him outlive it. If he destroys himself he is neither healed
// nor struck by the reflection, but his friends still get their share.
bool Resolution::Recoil() {
    InstantHero& hero = HeroOf(m_attacker);
    int friends = hero.m_State_vampire_hp_low_Target_count;  // it may have been lent for this blow only
    // Ends the loans for the last target. The count of friends has to be read before this.
    hero.m_SystemEffects.SpendAllPreAttackBuff(hero);
    bool isDead = m_manner.mayDestroyItself && hero.m_nInstant_destruction_self >= 1;
    if (isDead)
        Death::Suicide(m_attacker);
    else if (m_drained > 0)
        Heals::AddVampireDamage(m_attacker, Drained(m_drained));
    if (m_drainedForFriends > 0)
        Heals::updateOtherTeamVampireHeal(m_attacker, Drained(m_drainedForFriends), friends);
    return isDead || (m_reflected >= 1 && UnitDamage::ReflectDamage(m_attacker, m_mainTarget, m_reflected));
}

// Asked after `Recoil`, and only for an attacker who lives. A counter-attack comes either from
// `GetRevenge` or from a condition met during the blow; the second way also needs a target who is
// not made to pass and an attacker who is not hidden.
bool Resolution::IsCountered() const {
    if (m_mainTargetDown || m_mainTarget.bDead || AreAllies(m_attacker, m_mainTarget)) return false;
    return Passives::GetRevenge(m_mainTarget, m_attacker) ||
           (m_counteredByCondition && !UnitBuffs::GetPassBuffState(m_mainTarget) &&
            !m_attacker.CheckHideSkillState(SkillType::Attack));
}

float SecondsToWatch(const Resolution& resolution) {
    // The fall of a big unit holds the scene for at least 2 seconds, even if the texts are done
    // sooner.
    return std::max(resolution.TextSeconds(), resolution.HasFelledBigUnit() ? FALL_OF_A_BOSS : 0);
}

}  // namespace

Outcome SkillDamageAndBuffAnimation() {
    auto units = PlayerManager::GetInstance();
    // Own copies of both, so the blow keeps the same two units whatever happens to the manager's
    // fields meanwhile.
    Ref<PlayerBase> attacker = units->m_sAttackPlayer, target = units->m_sDefenderPlayer;
    auto skill = attacker ? attacker->SelectedSkill() : nullptr;
    if (!skill || !target) return {};

    Resolution resolution(ATTACK, *attacker, *target, *skill);
    resolution.ReachAll(MapManager::GetInstance()->m_lAttackTargetUnits);
    Outcome outcome{.nTextDelayTime = SecondsToWatch(resolution)};
    // Leaves before `Recoil`, so a tower takes no reflected damage and is not countered.
    if (attacker->IsArenaTower()) return outcome;  // nothing reaches it

    outcome.bAttackerDead = resolution.Recoil();
    outcome.bRevenge = !outcome.bAttackerDead && resolution.IsCountered();
    // The roles are swapped: the target is now the one who strikes.
    if (outcome.bRevenge) g_Flow->RevengeAttackAnimation(target, attacker, resolution.TextSeconds());
    return outcome;
}

Outcome RevengeSkillDamageAndBuffAnimation(PlayerBase& sAttacker, PlayerBase& sDefender) {
    // Must come before the skill is read, since a counter-attack uses slot 0 and not what was
    // selected last.
    sAttacker.setSkillSlot(0);
    auto skill = sAttacker.SelectedSkill();
    if (!skill) return {};
    Resolution resolution(COUNTER_ATTACK, sAttacker, sDefender, *skill);
    resolution.ReachAll(MapManager::GetInstance()->m_lRevengeAttackTargetUnits);
    resolution.Recoil();
    // The one whose turn it is stands here as the main target, so his death is what gets reported.
    // `bRevenge` stays false, which ends the exchange.
    return {.bAttackerDead = resolution.HasKilledMainTarget(), .nTextDelayTime = SecondsToWatch(resolution)};
}

void PreAttackSystemEffect(const SkillRow& sSkillBase, PlayerBase& sAttackerUnit,
                           const PlayerBase& sTargetUnit, int nEffectIndex) {
    constexpr int LAST_ROLL = 3;
    InstantHero& hero = HeroOf(sAttackerUnit);
    // Taken back first, so that loans made for one target do not pile up on the next.
    hero.m_SystemEffects.SpendAllPreAttackBuff(hero);
    for (auto& act : sSkillBase.listPreAct) {
        const stSystemEffect& effect = *act->sSystemEffect;
        if (effect.SystemEffectValue1 == 0) continue;
        // The first four targets have indices 0 to 3; from the fifth on, all share index 3.
        if (Conditions::CheckRunBuff(std::min(nEffectIndex, LAST_ROLL), *act, sAttackerUnit, sTargetUnit))
            hero.m_SystemEffects.AddBuff(hero, effect.SystemEffectID, ToFloat(effect.SystemEffectValue1),
                                         ToFloat(effect.SystemEffectValue2), 0, 1, true);
    }
}

// Deals no damage, but changes the attacker: he ends up with the loans for the last target. The
// list must hold no null, which `ReachAll` sees to.
std::vector<int> GetAllPreDamage(PlayerBase& sAttackerUnit, PlayerBase& sDefenderUnit,
                                 const Units& sTargetUnits, const SkillRow& sSkillBase) {
    std::vector<int> forecasts;
    for (auto& target : sTargetUnits) {
        // The size of the list so far equals the target's place, so the loans are checked with the
        // same index as in the real blow.
        PreAttackSystemEffect(sSkillBase, sAttackerUnit, *target->Whole(),
                              static_cast<int>(forecasts.size()));
        float pincer = target == &sDefenderUnit ? Pincer::checkPincerAttack(sAttackerUnit, *target) : 0;
        bool isAttack = sSkillBase.eSkillType == SkillType::Attack;
        forecasts.push_back(isAttack ? UnitDamage::GetPreDamage(*target, sAttackerUnit, pincer) : 0);
    }
    return forecasts;
}

}  // namespace Attack
