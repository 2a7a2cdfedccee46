/*
 * Switches a full-screen cover on and off by hand, with no list of scenes and no time limit.
 */
#include "framework/overlays/UILoading.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(UILoading, Overlay) FIELDS(_screen) NEEDS(_screen);

void UILoading::ShowLoading(bool showOrNot) {
    // Hiding goes through `Find`, so it does not create the overlay just to switch it off.
    if (!showOrNot) return Hide("UILoading");
    if (auto loading = Instance()) loading->_screen->SetActive(true);
}

bool UILoading::IsShowingLoading() {
    // Likewise, asking creates nothing, and without the overlay the answer is false.
    auto loading = Existing<UILoading>("UILoading");
    return loading && loading->_screen->ActiveSelf();
}

void UILoading::HideAtOnce() {
    _screen->SetActive(false);
}
