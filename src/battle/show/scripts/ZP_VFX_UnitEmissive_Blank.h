#pragma once
#include "engine/objects/Component.h"

/// The figure of its object grows brighter and darker again, without end. Times are seconds.
class ZP_VFX_UnitEmissive_Blank : public Component {
public:
    void OnEnable() override { StartRoutine(Pulse()); }

protected:
    float MaxEmissive = 1, LowEmissive = 0.2f;
    float BlankFaidInTime = 0.5f, BlankHighWaitTime = 1, BlankFaidOutTime = 0.5f, BlankLowWaitTime = 0.5f;

private:
    Routine Pulse();
    Routine Glow(float from, float to, float seconds);
};
