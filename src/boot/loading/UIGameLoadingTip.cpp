/*
 * Covers the way into a battle until the loading screen has opened and a minimum time has passed.
 */
#include "boot/loading/UIGameLoadingTip.h"

#include "boot/loading/LoadingScreen.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/overlays/UILoading.h"

COMPONENT(UIGameLoadingTip, Overlay) FIELDS(_screen, waitTimeMin) NEEDS(_screen);

void UIGameLoadingTip::ShowGameLoading() {
    // Ends a slideOut left from an earlier showing, which would otherwise hide this one too soon.
    StopAllRoutines();
    UILoading::ShowLoading(false);
    _screen->SetActive(true);
    // Counted from the call, not from the end of loading. Called at 100 with a minimum of 5, it
    // ends at 105: a callback at 103 waits about 2 seconds more, one at 107 hides the screen at
    // once.
    double waitEndTime = Clock::GameTime() + waitTimeMin;
    LoadingScreen::OpenBattle({"ZiVuriLoadingTip", "ZiVuriLoading_arena"},
                              Safe([=, this](SSController&) { StartRoutine(slideOut(waitEndTime)); }));
}

bool UIGameLoadingTip::IsShowing() const {
    return _screen->ActiveSelf();
}

void UIGameLoadingTip::HideAtOnce() {
    _screen->SetActive(false);
}

Routine UIGameLoadingTip::slideOut(double waitEndTime) {
    while (Clock::GameTime() < waitEndTime) co_await Seconds(0.2f);
    HideAtOnce();
}
