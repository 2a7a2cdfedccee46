#pragma once
#include "engine/base/Clock.h"

/// The servers' clock: GMT seconds since 1970.
inline int Now() {
    return static_cast<int>(Clock::DeviceTime() / 1000);
}
