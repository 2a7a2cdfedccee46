#pragma once

class PlayerBase;

/// Heals on `unit`, with their numbers and their entries in the report. Who cannot be healed gets 0.
namespace Heals {

/// The number shows what was given, also when less was lacking.
void HealPlayer(PlayerBase& unit, PlayerBase& healer, int nDamage, float delay, bool bTextBodyPos = false);
void HealDamage(PlayerBase& unit, PlayerBase& healer, float delay);  // by the healer's selected skill

// So many percent: of its own greatest health; of the healer's; of the greatest in its team; of what it
// lacks.
void AddPerecntHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay);
void AddAttacketPerecntHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay);
void AddFindMyTeamHighHPPerecntHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay);
void AddLeftHealDamage(PlayerBase& unit, PlayerBase& healer, int nAddPercent, float delay, bool bTurnStart);
/// A boss's part grows back, and may grow stronger.
void AddPerecntPartHealDamage(PlayerBase& unit, int nAddPercent, int nAddMaxPartPecent);

/// Life that it has drained for itself; that a friend has drained for it.
void AddVampireDamage(PlayerBase& unit, int nAddHealDamage);
void VampireHealDamage(PlayerBase& unit, int nDamage, PlayerBase& drainer);
/// Each of so many of the weakest in the drainer's team gets that much; 99 is all of them.
void updateOtherTeamVampireHeal(PlayerBase& drainer, int amount, int count);

// At the start of its turn. False when it has no such effect.
bool DotHealDamage(PlayerBase& unit);
bool DotDamage(PlayerBase& unit);  // it may die of it

}  // namespace Heals
