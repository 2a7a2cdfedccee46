#pragma once
#include "engine/base/Clock.h"

/// The time that passes for a motion. What its screen took to load lies in the frame after it begins: that
/// one counts nothing, so that every motion is seen from its start.
class MotionTime {
public:
    void Begin() { m_first = Clock::FrameNumber() + 1; }
    float Passed(bool realTime) const {
        if (Clock::FrameNumber() <= m_first) return 0;
        return realTime ? Clock::RealDelta() : Clock::Delta();
    }

private:
    int m_first = 0;
};
