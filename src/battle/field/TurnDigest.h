#pragma once
#include <string>

/// All that decides how a battle goes on, as it stands: the seed, and each unit's place, health, gauge,
/// cooldowns and effects. Two battles are the same as long as their digests are, turn for turn. It is a text
/// with a line for each unit, so that one sees where they part.
std::string TurnDigest();
