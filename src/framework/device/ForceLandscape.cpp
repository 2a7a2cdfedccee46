/*
 * Turns the screen to landscape in a routine and reports through `isLandscape` and an optional
 * callback. `ForceLandscapeLeft` starts `ForceAndFixLandscape`, which awaits `Turn` until the
 * screen is in landscape or its tries are spent. `FixWrongInitialScreenOrientation` stands apart:
 * it turns once, without waiting, and leaves the flag alone.
 */
#include "framework/device/ForceLandscape.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Screens.h"
#include "framework/Logging.h"

using Device::Orientation;
using namespace UtilFunction;

COMPONENT(ForceLandscape, Component);

static Orientation Now() {
    return Device::Now().screenOrientation;
}

void ForceLandscape::ForceLandscapeLeft(NoParamCallback action) {
    StartRoutine(ForceAndFixLandscape(std::move(action)));
}

Routine ForceLandscape::ForceAndFixLandscape(NoParamCallback action) {
    Log(Format(
        "ForceAndFixLandscape() #0, ScreenOrientation={0}, deviceOrientation={1}, Screen height={2} , "
        "width={3}, autorotateToLandscapeLeft=True, autorotateToLandscapeRight=True, "
        "autorotateToPortrait=False, autorotateToPortraitUpsideDown=False",
        Device::Name(Now()), Device::Name(Device::Now().orientation), Screens::Size().y, Screens::Size().x));
    // Steps 1 and 3 make two tries at most, each about a second long; a screen already in
    // landscape gets none.
    for (int step = 1; step <= 3 && !Device::IsLandscape(Now()); step += 2) {
        LogWarning(Format("ForceAndFixLandscape() #{0}, ScreenOrientation={1}", step, Device::Name(Now())));
        co_await Turn();
    }
    // Set even when both tries failed, so whoever waits for it goes on, and before `action`, which
    // may read it.
    isLandscape = true;
    if (action) action();
}

Routine ForceLandscape::Turn() {
    constexpr float LONGEST = 0.5f, SETTLE = 0.5f;  // seconds
    // Any change from this orientation ends the wait, even one to another upright position; the
    // caller's loop checks for landscape.
    Orientation before = Now();
    double start = Clock::RealTime();
    Device::TurnScreen(Orientation::LANDSCAPE_LEFT);
    while (Now() == before && Clock::RealTime() < start + LONGEST) co_await NextFrame();
    co_await Seconds(SETTLE);
}

bool ForceLandscape::FixWrongInitialScreenOrientation() {
    Orientation device = Device::Now().orientation;
    if (Screens::Size().x >= Screens::Size().y || !Device::IsLandscape(device)) return false;
    LogWarning(Format("Fixing wrong screen orientation ({0}) to right device orientation: {1}",
                      Device::Name(Now()), Device::Name(device)));
    Device::TurnScreen(device);
    return true;
}
