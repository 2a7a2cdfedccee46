#pragma once

/// What a stage gives to units before the first turn. Both teams must stand, and not be finished yet.
namespace StageEffects {

/// A group of powers for the enemies.
void AddStageSystemEffect(int nEmPowerGroup);
/// The same for the big ones alone.
void AddBossRaidStageSystemEffect(int nEmPowerGroup);
/// The player's talismans for his heroes.
void AddLabyrintyTalismanSystemEffect();

}  // namespace StageEffects
