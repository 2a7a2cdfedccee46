/*
 * Holds a list of names that are being waited for and shows a full-view screen while that list has
 * entries. ShowSceneAnimWaiter adds or removes one name and ClearWaiter drops them together; both
 * end in CheakWaiter, which derives the screen's state from the list. OnUpdate runs a single clock
 * for the whole list and clears it when the time is up.
 */
#include "framework/overlays/UISceneAnimWaiter.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/OverlayTime.h"

using namespace UtilFunction;

COMPONENT(UISceneAnimWaiter, Overlay) FIELDS(_screenWaiter, m_spinner) NEEDS(_screenWaiter);

void UISceneAnimWaiter::OnCreate() {
    SetUI_ActiveSelf(_screenWaiter, false);
}

void UISceneAnimWaiter::ShowSceneAnimWaiter(bool showWater, const std::string& snName, bool hasSpinner) {
    Ref<UISceneAnimWaiter> waiter = Instance();
    if (!waiter) return;
    auto& waiting = waiter->listSceneWait;
    // Erasing first keeps a name in the list at most once, so one hide ends its wait however often
    // it was shown.
    bool isThere = std::erase(waiting, snName) > 0;
    if (showWater) {
        waiting.push_back(snName);
        SetUI_ActiveSelf(waiter->m_spinner, hasSpinner);
        // The clock is shared: a show at 8 seconds also gives a name that has waited since 0 time
        // until 18.
        waiter->_lastTime = 0;
    }
    // Expected are a show of an absent name and a hide of a present one. A hide too many is
    // tolerated for names ending in "OnEnable". This decides about the warning alone; the list has
    // changed already.
    bool isExpected = isThere != showWater || (!showWater && snName.ends_with("OnEnable"));
    if (!isExpected && IsDebugTime())
        LogWarning(Format("*** Warning, name={0}::ShowSceneAnimEnded() #1, sceneName={1}, showWater={2}",
                          LogComponentName(waiter.Get()), snName, showWater));
    waiter->CheakWaiter();
}

void UISceneAnimWaiter::ClearWaiter() {
    Ref<UISceneAnimWaiter> waiter = Existing<UISceneAnimWaiter>("UISceneAnimWaiter");
    if (!waiter) return;
    waiter->listSceneWait.clear();
    waiter->CheakWaiter();
}

bool UISceneAnimWaiter::IsShowingWaiter() {
    Ref<UISceneAnimWaiter> waiter = Existing<UISceneAnimWaiter>("UISceneAnimWaiter");
    return waiter && GetUI_ActiveSelf(waiter->_screenWaiter);
}

void UISceneAnimWaiter::CheakWaiter() {
    SetUI_ActiveSelf(_screenWaiter, !listSceneWait.empty());
}

void UISceneAnimWaiter::OnUpdate() {
    constexpr float LONGEST = 10, LONG_ANIMATION = 30;
    constexpr char TREASURE_HUNT[] = "ZiVuriPopup_Event_TreasureHunt.RunHero";
    if (listSceneWait.empty()) return;
    // One such entry raises the limit from 10 to 30 seconds for the other names, too.
    bool isLong = std::find(listSceneWait.begin(), listSceneWait.end(), TREASURE_HUNT) != listSceneWait.end();
    _lastTime += OverlayTime::Delta();
    if (_lastTime <= (isLong ? LONG_ANIMATION : LONGEST)) return;
    for (size_t i = listSceneWait.size(); i-- > 0;)
        LogError(Format("*** Error, name={0} -> TimeOver #0, Count={1}, n1={2}, snName={3}",
                        LogComponentName(this), i + 1, i, listSceneWait[i]));
    _lastTime = 0;
    ClearWaiter();
}
