#pragma once
#include <functional>

#include "engine/objects/Routine.h"

namespace NetworkManager {

/// For what a screen asks by itself and not for a tap: waits until the request before has its answer, for one
/// that is sent right behind it is dropped. The screen starts it as a routine, so it ends with the screen.
Routine SendWhenFree(std::function<void()> send);

}  // namespace NetworkManager
