/*
 * Boils a target down to one number, so that callers only have to compare.
 * `GetAttackPriorityPointTypeValue` starts with what the skill's row prefers and falls back on the
 * points for attack, heal or effects when the row names no preference. It then adds to that score
 * in a fixed order, and the sizes of the summands decide which consideration outranks another.
 * Anyone who changes a constant here has to check it against the others.
 */
#include "battle/ai/TargetPriority.h"

#include "battle/ai/MapQueries.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerBase.h"
#include "battle/field/Rolls.h"
#include "battle/rules/Gauges.h"
#include "engine/base/Numbers.h"
#include "state/stage/PreLocalStatus.h"
#include "util/hero/InstantHero.h"

namespace TargetPriority {
namespace {

// The preferences scaled by `Highest` and `Lowest` stay within 10,000,000, so for an attack the
// player's setting outranks them and a provoker outranks both. For other skills the setting weighs
// no more than a single point of such a value.
constexpr float ATTACK_WEIGHT = 100'000'000, OTHER_WEIGHT = 1'000, PROVOKER_BONUS = 1'000'000'000;
constexpr float LAST_RESORT_LEVEL = 10000;  // as a hero's `priority_target_level`

/// A replay knows neither the player's mark nor his setting, so they must not sway a unit that it plays anew.
bool HeedsPlayer(const PlayerBase& unit) {
    return GameManager::Mode() != AreaModeType::PVPDungeon || unit.ObeysPlayer();
}

// 250 gives 250,000. From 9,999 upwards all values score the same, which keeps this tier below the
// weight of an attack.
float Highest(int value) {
    return static_cast<float>(std::min(9999, value) * 1000);
}

// The mirror image: 250 gives 9,750,000, and 9,999 or more still gives 1,000, so the result never
// falls to 0.
float Lowest(int value) {
    return static_cast<float>(10'000'000 - std::min(9999, value) * 1000);
}

/// A quarter for each whole fifth of its health that is gone.
float ForWounds(float healthRatio) {
    // At half health, 0.5 / 0.2 is 2.5, which rounds down to 2 and gives 0.5. Small differences in
    // health thus leave two targets level.
    return std::floor((1 - healthRatio) / 0.2f) * 0.25f;
}

float Preferred(const PlayerBase& unit, const PlayerBase& target, int preference) {
    using enum DataHero_SkillBase::AI_SKILL_TARGET_TYPE;
    using StructSystemEffect::BuffType;
    const InstantHero& hero = *target.m_sInstantHero;
    const auto type = static_cast<DataHero_SkillBase::AI_SKILL_TARGET_TYPE>(preference);
    // Whatever is not the given high type counts as low, so each pair of cases has to pass its own
    // high member.
    auto by = [&](auto high, int value) { return type == high ? Highest(value) : Lowest(value); };
    switch (type) {
        case CUR_HP_HIGH:
            // Health in percent is used without the cap: a target at 30 percent scores 30,000 here
            // and 70,000 in the case below.
            return target.GetHPPecent() * 1000;
        case CUR_HP_LOW:
            return (100 - target.GetHPPecent()) * 1000;
        case MAX_HP_HIGH:
        case MAX_HP_LOW:
            return by(MAX_HP_HIGH, hero.GetMaxHP(false, false));
        case ATK_HIGH:
        case ATK_LOW:
            return by(ATK_HIGH, hero.GetAtk(target, UtilFunction::ElementRelationType::DRAW, nullptr));
        case DEF_HIGH:
        case DEF_LOW:
            return by(DEF_HIGH, hero.GetDef(target, nullptr));
        case TURN_SPEED_HIGH:
        case TURN_SPEED_LOW:
            return by(TURN_SPEED_HIGH, hero.GetTurnSpeed(target));
        case DEBUFF_COUNT_HIGH:
        case DEBUFF_COUNT_LOW:
            return by(DEBUFF_COUNT_HIGH, hero.m_SystemEffects.BuffCount(BuffType::DEBUFF));
        case BUFF_COUNT_HIGH:
        case BUFF_COUNT_LOW:
            return by(BUFF_COUNT_HIGH, hero.m_SystemEffects.BuffCount(BuffType::BUFF));
        case CUR_REAL_HP_LOW_PASS_ATTACKER:
            // The unit itself gets 0, while anyone else has at least 1,000, so it comes last.
            return &target == &unit ? 0 : Lowest(hero.m_nCurHP);
        case TURN_VALUE_HIGH:
        case TURN_VALUE_LOW:
            return by(TURN_VALUE_HIGH, ToInt(target.m_nTurnValue));
        default:
            return GetAttackPriorityPoint(unit, target);
    }
}

float WithRaidSetting(float score, Setting setting, const PlayerBase& target, float weight) {
    const InstantHero& hero = *target.m_sInstantHero;
    // A unit with both flags is neither body nor part, and then the settings for bosses and parts
    // pass it by.
    const bool isBody = hero.m_bossRaid && !hero.m_bossRaidDummy;
    const bool isPart = hero.m_bossRaidDummy && !hero.m_bossRaid;
    if (setting == Setting::MINIONS && !target.m_bBoss && !hero.m_bossRaid && !hero.m_bossRaidDummy)
        return score + weight;
    if (setting == Setting::BOSS && isBody) return score + weight;
    // Parts get four fifths, for an attack 80,000,000 against the body's 100,000,000: they come
    // after the body but ahead of the minions.
    if (setting == Setting::BOSS && isPart) return score + std::trunc(0.8f * weight);
    // Among parts, the most damaged leads: one at 40 percent gets another 60,000. The lower bound
    // of 0 keeps a value above 100 percent from costing points.
    if (setting == Setting::BOSS_PARTS && isPart)
        return score + weight + std::max((100 - target.GetPartHPPecent()) * 1000, 0.f);
    return score;
}

float WithSetting(float score, Setting setting, const PlayerBase& target, float weight) {
    if (GameManager::Mode() == AreaModeType::BossRaidDungeon)
        return WithRaidSetting(score, setting, target, weight);
    const InstantHero& hero = *target.m_sInstantHero;
    const Ref<PlayerBase>& whole = hero.m_sParentBossRaid;
    // A part of a big hero counts as a boss when the whole is one. A part without a whole is no
    // minion either, so unless it is a boss itself no setting favours it.
    const bool isBoss = target.m_bBoss || (hero.m_bigHeroDummy && whole && whole->m_bBoss);
    const bool isMinion = !isBoss && (!hero.m_bigHeroDummy || whole);
    bool isWanted = (setting == Setting::MINIONS && isMinion) || (setting == Setting::BOSS && isBoss);
    return isWanted ? score + weight : score;
}

}  // namespace

Setting SettingOf(const PlayerBase& unit) {
    if (!unit.m_bPlayerTeam || !HeedsPlayer(unit)) return Setting::NONE;
    // The stored number is the position in `Setting`, 2 for `MINIONS`, so the order of the
    // enumerators must not change.
    return static_cast<Setting>(PreLocalStatus::g_SelectStageInfo->GetIngameSetting_Target());
}

float GetAttackPriorityPointTypeValue(const PlayerBase& unit, const PlayerBase& sTarget) {
    auto skill = unit.SelectedSkill();
    const bool isAttack = skill && skill->eSkillType == DataHero_SkillBase::SkillType::Attack;
    const float weight = isAttack ? ATTACK_WEIGHT : OTHER_WEIGHT;
    float score = Preferred(unit, sTarget, skill ? skill->excelData.ai_skill_target : 0);

    if (auto hero = DataHero_HeroBase::Instance()->FindResource(sTarget.HeroID())) {
        float level = hero->excelData.priority_target_level;
        // The last resort replaces the preference instead of adding to it. For an attack it gives
        // -110,000,000, so even a setting that favours the target leaves it at about -10,000,000;
        // only the bonus of a provoker lifts it clear of that.
        score = level == LAST_RESORT_LEVEL ? -1.1f * weight : score + level;
    }
    score += static_cast<float>(sTarget.m_nAddTargetPoint);
    // The setting is about whom to strike, so targets of the player's own team go without it.
    if (!sTarget.m_bPlayerTeam) score = WithSetting(score, SettingOf(unit), sTarget, weight);
    // Below 0 nobody provokes the unit; otherwise it is the initial slot of the provoker.
    int provoker = unit.m_sInstantHero->m_nState_provoke;
    if (provoker >= 0 && sTarget.m_nInitSlot == provoker) score += PROVOKER_BONUS;
    return score + static_cast<float>(Rolls::GetRandomSeed(sTarget, _tagRT::Extra_1)) / 1000;
}

float GetAttackPriorityPoint(const PlayerBase& unit, const PlayerBase& sTarget) {
    using enum DataHero_SkillBase::AICheckSkillType;
    auto skill = unit.SelectedSkill();
    if (!skill) return GetAttackSkillPriorityPoint(unit, sTarget);
    switch (static_cast<DataHero_SkillBase::AICheckSkillType>(skill->excelData.ai_skill_type)) {
        case Heal:
            return GetHealSkillPriorityPoint(sTarget);
        case Debuff:
        case Buff:
            return static_cast<float>(MapQueries::CountWantedEffects(sTarget, *skill));
        case Skill_CoolTime:
            return static_cast<float>(Gauges::SkillRemainCoolTimeCount(sTarget));
        default:
            // The player's mark counts only here, so it does not sway heals, buffs, debuffs or
            // cooldown skills.
            return GetAttackSkillPriorityPoint(unit, sTarget) +
                   static_cast<float>(HeedsPlayer(unit) ? sTarget.m_nTargetPoint : 0);
    }
}

// Adds up small points: a target at a disadvantage, at half health and with lowered defence, gets
// 1 + 0.5 + 2 = 3.5. Effects count per entry in the list, so two of the same add twice.
float GetAttackSkillPriorityPoint(const PlayerBase& unit, const PlayerBase& sTarget) {
    using enum UtilFunction::ElementRelationType;
    const InstantHero& hero = *sTarget.m_sInstantHero;
    auto relation = UtilFunction::GetElementRelationType(*unit.m_sInstantHero, hero);
    float score = relation == ADVANTAGEOUS ? 1 : relation == PENALTY ? -1.5f : 0;
    // A raid part is judged by its own health, not by that of the whole.
    score += ForWounds(hero.m_bossRaidDummy ? sTarget.GetPartHPRatio(true) : sTarget.GetHPRatio(true));
    for (auto& effect : hero.m_SystemEffects.GetSystemEffectList()) {
        if (effect.m_sEffectID == "H_def_down_mul") score += 2;
        if (effect.m_sEffectID == "State_stun" || effect.m_sEffectID == "State_sleep") score -= 1;
    }
    return score;
}

float GetHealSkillPriorityPoint(const PlayerBase& sTarget) {
    return ForWounds(sTarget.GetHPRatio(false));
}

}  // namespace TargetPriority
