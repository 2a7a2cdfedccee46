#pragma once
#include "battle/field/InGameAttackTargetState.h"
#include "util/hero/InstantHero.h"

/// What passives add up to as things stand, and which of them answer a blow. `my` has them.
namespace Passives {

using StructSystemEffect::ConditionList;

/// The sum of the first, or the second, value of those whose condition holds.
int GetCndPassive_Value(const ConditionList& lCndData, const PlayerBase& my, const PlayerBase* other);
int GetCndPassive_Value2(const ConditionList& lCndData, const PlayerBase& my, const PlayerBase* other);
/// What the health that it has gives, and what the health that it lacks.
int GetPassive_HP_Ratio_Value(const InstantHero::ByHealth& aHpRatio, const PlayerBase& my);
int GetTowerPassive_Dead_Ratio_Value(const std::array<int, 2>& aDeadRatio, const PlayerBase& my);

/// Whether it strikes back at `other` by its chance; by a condition.
bool GetRevenge(const PlayerBase& my, const PlayerBase& other);
bool GetConditionRevenge(const PlayerBase& my, const PlayerBase& other,
                         const InGameAttackTargetState& sTargetState);
/// Whether it throws a debuff back at `other`.
bool GetDebuffReflect(const PlayerBase& my, const PlayerBase& other);
/// Whether that then glances off `other`, too; says so over both.
bool GetDebuffReflectCheckImmune(std::string_view sState, const PlayerBase& my, const PlayerBase& other,
                                 float nDelayTime);
/// Whether its blow stuns `other`.
bool GetInstantStun(const PlayerBase& my, const PlayerBase& other,
                    const InGameAttackTargetState& sTargetState);

}  // namespace Passives
