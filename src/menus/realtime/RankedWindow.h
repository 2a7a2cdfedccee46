#pragma once

struct GMEventDatas;

/// The stretch of time in which ranked duels can be played: the one that is open, or else the next.
struct RankedWindow {
    static RankedWindow At(const GMEventDatas& events, int now);

    int secondsLeft = 0;    // 0: it is not open
    int secondsToWait = 0;  // 0: it is open, or none is to come

    bool IsOpen() const { return secondsLeft > 0; }
};
