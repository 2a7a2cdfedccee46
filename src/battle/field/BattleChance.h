#pragma once
#include <cstdint>

/// What a battle draws outside of its table of numbers: its seed, starting places, drops. Nothing that is
/// only looked at draws from it, so the same seed gives the same battle, however many particles fly.
namespace BattleChance {

int Range(int from, int to);  // from `from` up to, and never, `to`; an empty range gives `from`
float Range(float from, float to);

/// Without it every run differs.
void Seed(uint32_t seed);

}  // namespace BattleChance
