#pragma once
#include "framework/settings/StoredSetting.h"

/// Where the player was last in the modes that have no cleared stage to tell it. 0 before the first visit:
/// until then the way to the mode is marked as new.
namespace VisitedModes {

extern StoredSetting<int> tower, arena, bossRaid, labyrinth;

}  // namespace VisitedModes
