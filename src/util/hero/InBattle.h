#pragma once
#include <optional>

#include "data/stage/AreaModeType.h"
#include "engine/objects/Ref.h"

class PlayerBase;
namespace PreLocalStatus {
struct BattleChoice;
}

/// The little that a unit's numbers need to know of the battle around them. The battle defines it, in
/// battle/rules/StatsInBattle.cpp.
namespace InBattle {

std::optional<AreaModeType> Mode();  // none in the menus
const PreLocalStatus::BattleChoice& Battle();
int MinMoveRange();  // 0 in the menus
bool IsOnPlayerTeam(const PlayerBase& unit);

/// Puts another skill into a slot, which counts from 1, at the level of the one that was there.
void ChangeSkill(PlayerBase& unit, int slot, int firstLevelSkill);

}  // namespace InBattle
