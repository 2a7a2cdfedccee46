#pragma once
#include "engine/objects/Routine.h"

/// The time of what lies over all screens: game time, but real time while the game stands still, for what
/// covers the screen then would never go.
namespace OverlayTime {

float Delta();                // seconds since the last frame
Routine Rest(float seconds);  // waits so long

}  // namespace OverlayTime
