#pragma once
#include "battle/field/PlayerBase.h"

namespace Knockback {

/// Moves the attacker, his target or both, as a skill says: so many hexes, or with a `nRange` above 100 to
/// the first free hex of that pattern. `curIndex` counts the skill's targets. True when somebody moved.
bool KnockbackSkill(PlayerBase& sAttackerUnit, PlayerBase& sDefenderUnit,
                    DataHero_SkillBase::SkillPosType eSkillPosType, int nRange, int curIndex);

}  // namespace Knockback
