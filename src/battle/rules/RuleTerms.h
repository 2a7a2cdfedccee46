/*
 * Gives the rules short names for what they ask about a unit, and one shared way to take
 * percentages and round them. HeroOf is the root of the hero and effect lookups here: EffectsOf
 * goes through it, and the buff counts go through EffectsOf. It follows the hero pointer without a
 * test, so a unit must have its hero before these are called.
 */
#pragma once
#include "battle/field/GameManager.h"
#include "battle/field/InGameAttackTargetState.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/Rolls.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Numbers.h"
#include "net/Tuning.h"
#include "util/hero/InstantHero.h"

/// The words in which the rules are written. For their .cpp files only.
namespace RuleTerms {

using Rolls::GetRandomSeed;
using StructSystemEffect::BuffType;
using UtilFunction::AttackStateType;
using UtilFunction::ElementRelationType;
using EffectRow = DataMain_SystemEffect::groupData;
using Passive = StructSystemEffect::CSystemEffectConditionPassive;
using SkillRow = DataHero_SkillBase::groupData;
using SkillType = DataHero_SkillBase::SkillType;

inline InstantHero& HeroOf(const PlayerBase& unit) {
    // A const unit still gives a hero that can be changed, since const does not reach through the
    // pointer.
    return *unit.m_sInstantHero;
}
inline StructSystemEffect::CSystemEffectManager& EffectsOf(const PlayerBase& unit) {
    return HeroOf(unit).m_SystemEffects;
}
inline int Buffs(const PlayerBase& unit) {
    return EffectsOf(unit).BuffCount(BuffType::BUFF);
}
inline int Debuffs(const PlayerBase& unit) {
    return EffectsOf(unit).BuffCount(BuffType::DEBUFF);
}

inline bool AreAllies(const PlayerBase& one, const PlayerBase& other) {
    return one.m_bPlayerTeam == other.m_bPlayerTeam;
}
/// The boss of a stage, a raid boss, or a part of that.
inline bool IsAnyBoss(const PlayerBase& unit) {
    return unit.m_bBoss || HeroOf(unit).m_bossRaid || HeroOf(unit).m_bossRaidDummy;
}
inline bool HasTheTurn(const PlayerBase& unit) {
    return PlayerManager::GetInstance()->m_sCurrentPlayer == &unit;
}

inline float Tuned(std::string_view key) {
    return static_cast<float>(DataMain_Config::GetConfigValue(key));
}
constexpr float ToFloat(int number) {
    return static_cast<float>(number);
}
/// In this order of steps; another would round differently.
template <class Percent, class Whole>
constexpr float PercentOf(Percent percent, Whole whole) {
    // The cast comes before the division, or 15 / 100 in whole numbers would be 0. Here 15 percent
    // of 200 is about 30.
    return static_cast<float>(percent) / 100 * static_cast<float>(whole);
}
inline int RoundUp(float number) {
    // 30.2 becomes 31 and -30.2 becomes -30.
    return ToInt(std::ceil(number));
}

}  // namespace RuleTerms
