#pragma once
#include "engine/base/Clock.h"

/// The servers' clock: GMT seconds since 1970. While they run, the client's functions of time
/// (`GetDailyInitTime`, the seasons) go by it, too.
inline int Now() {
    return static_cast<int>(Clock::ServerTime());
}

inline constexpr int AN_HOUR = 60 * 60, A_DAY = 24 * AN_HOUR, A_WEEK = 7 * A_DAY;
