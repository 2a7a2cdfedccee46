#pragma once
#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/TimeSpans.h"

/// The servers' clock: GMT seconds since 1970. While they run, the client's functions of time
/// (`GetDailyInitTime`, the seasons) go by it, too.
inline int Now() {
    return static_cast<int>(Clock::ServerTime());
}

/// For the moment CLOCK_SET_BACK: what was to come later than that comes then.
inline void NoLater(int& time, int latest = Now()) {
    time = std::min(time, latest);
}
