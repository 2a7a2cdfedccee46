#pragma once
#include "engine/objects/Ref.h"

class PlayerBase;

/// What a death changes at once. How long the body stays is flow/DeathSequence's.
namespace Death {

/// Books the rewards, counts the death and fires the unit's last skills. Nobody dies twice.
void Dead(PlayerBase& unit);
inline void Suicide(PlayerBase& unit) {
    Dead(unit);
}
/// True when it has no health left. Without a killer nobody is named.
bool DieIfSpent(PlayerBase& unit, const Ref<PlayerBase>& killer);
void AllEnemyDead();

}  // namespace Death
