#pragma once
#include <cstdint>

/// Chance for what is only looked at: sounds, effects, idle motions. Battles roll by their own table.
/// Main thread only.
namespace Random {

/// From `from` up to, and never, `to`. An empty range gives `from`.
int Range(int from, int to);
float Range(float from, float to);

/// The same seed gives the same sequence. Without it every run differs.
void Seed(uint32_t seed);

}  // namespace Random
