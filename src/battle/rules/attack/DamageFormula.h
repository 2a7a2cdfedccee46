#pragma once
#include "battle/field/InGameAttackTargetState.h"
#include "data/hero/DataHero_SkillBase.h"

/// From a skill and two units to a number.
namespace DamageFormula {

using Skill = DataHero_SkillBase::groupData;
using UtilFunction::ElementRelationType;

/// The damage of one blow that lands as `sAttackState` says. Unless it is a forecast, an attacker who puts
/// his own health into his blows pays for it here.
int GetDamage(int nSkillID, ElementRelationType relation, PlayerBase& sAttacker, const PlayerBase& sTarget,
              const InGameAttackTargetState& sAttackState, float nPincerAttackValue, bool bPreGetDamage);
/// What a healing skill gives; 0 when there is no such skill.
int HealDamage(int nSkillID, const PlayerBase& sAttacker, const PlayerBase& sTarget);

/// The stat from which a skill takes its strength.
float GetDamageValueType(DataHero_SkillBase::SkillDamageValueType type, ElementRelationType relation,
                         const PlayerBase& sAttacker, const PlayerBase& sTarget);
/// The factor by which circumstances raise it.
float GetDamageSurppotValueType(const Skill& skill, const PlayerBase& sAttacker, const PlayerBase& sTarget);

// Percent more that `my` deals, and less that it takes.
float GetFinalDamageUp(const PlayerBase& my, const PlayerBase& other, const InGameAttackTargetState& state);
float GetFinalDamageDown(const PlayerBase& my, const PlayerBase& other, const InGameAttackTargetState& state);
/// The most that one blow takes, in percent of its health; below 1 there is no limit.
int GetReduce_dmg_limit_by_hp(const PlayerBase& my, const PlayerBase* other);

}  // namespace DamageFormula
