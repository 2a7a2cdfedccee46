#pragma once
#include <algorithm>

#include "engine/base/Clock.h"

/// Real time for what goes on while the game stands still or runs faster. It moves once a frame.
namespace UnScaledTime {

/// Seconds since the start.
inline double time() {
    return Clock::RealTime();
}
/// Seconds since the last frame; a long break, as when the phone slept, counts as one.
inline float deltaTime() {
    return std::clamp(Clock::RealDelta(), 0.f, 1.f);
}

}  // namespace UnScaledTime
