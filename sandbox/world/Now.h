#pragma once
#include "engine/base/Clock.h"
#include "engine/base/TimeSpans.h"

/// The servers' clock: GMT seconds since 1970. While they run, the client's functions of time
/// (`GetDailyInitTime`, the seasons) go by it, too.
inline int Now() {
    return static_cast<int>(Clock::ServerTime());
}
