#pragma once

class PlayerBase;

/// How much a unit that the computer plays wants to aim its selected skill at a target.
namespace TargetPriority {

/// Higher is better. In tiers: what the skill prefers, the target's own level, the player's setting, a
/// provoker above all; the target's roll breaks ties.
float GetAttackPriorityPointTypeValue(const PlayerBase& unit, const PlayerBase& sTarget);

/// The first tier, for a skill that prefers nothing in particular.
float GetAttackPriorityPoint(const PlayerBase& unit, const PlayerBase& sTarget);
float GetAttackSkillPriorityPoint(const PlayerBase& unit, const PlayerBase& sTarget);
float GetHealSkillPriorityPoint(const PlayerBase& sTarget);

/// Whom the player has told his hero to prefer.
enum class Setting { NONE, ANYBODY, MINIONS, BOSS, BOSS_PARTS };
Setting SettingOf(const PlayerBase& unit);

}  // namespace TargetPriority
