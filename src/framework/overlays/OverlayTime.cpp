/*
 * Gives overlays a clock that does not stop with the game, and a wait built on it.
 */
#include "framework/overlays/OverlayTime.h"

#include "engine/base/Clock.h"
#include "framework/time/UnScaledTime.h"

float OverlayTime::Delta() {
    return Clock::TimeScale() > 0 ? Clock::Delta() : UnScaledTime::deltaTime();
}

Routine OverlayTime::Rest(float seconds) {
    // The step is read anew each frame, so a wait goes on in real time if the game stops midway.
    // With 0 or less it ends at once.
    for (; seconds > 0; seconds -= Delta()) co_await NextFrame();
}
