/*
 * Keeps one entry for each waiting name, with its own text and time limit, and derives the busy
 * screen from them. ShowWaiter and OnUpdate change the entries and then call Refresh, which starts
 * DrawLoading or WaitDisable when the screen has to appear or go. HideWaiter goes round Refresh
 * and resets the same state at once.
 */
#include "framework/overlays/UIWaiter.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/OverlayTime.h"
#include "ui/popups/OpTypedPopup.h"

using namespace UtilFunction;

COMPONENT(UIWaiter, Overlay) FIELDS(_screen, _visible, _text) NEEDS(_screen, _visible);

void UIWaiter::OnCreate() {
    SetUI_ActiveSelf(_screen, false);
}

void UIWaiter::ShowWaiter(bool showOrNot, const std::string& snDesc, const std::string& showText,
                          bool bUseMaxDelay) {
    constexpr float LONGEST = 10.5f, LONGEST_OF_ALL = 30;
    Ref<UIWaiter> waiter = Instance();
    if (!waiter) return;
    // A repeated name is overwritten in place: its time starts at 0 again, but its position stays.
    // If A and then B wait, both with texts, a repeated A does not take the text over from B.
    auto found = std::ranges::find(waiter->m_waits, snDesc, &Wait::snDesc);
    Wait wait{snDesc, showText, bUseMaxDelay ? LONGEST : LONGEST_OF_ALL};
    if (found == waiter->m_waits.end()) {
        if (showOrNot) waiter->m_waits.push_back(wait);
    } else if (showOrNot) {
        *found = wait;
    } else {
        waiter->m_waits.erase(found);
    }
    waiter->Refresh();
}

void UIWaiter::Refresh() {
    // Waits stay in the list and grow older during a question; OnUpdate calls Refresh again, so
    // the screen returns afterwards if some are left.
    bool isShown = !m_waits.empty() && !OpTypedPopup::IsAsking();
    if (isShown) {
        auto told =
            std::ranges::find_if(m_waits.rbegin(), m_waits.rend(), [](auto& w) { return !w.text.empty(); });
        SetUI_Text(_text, told == m_waits.rend() ? "" : told->text);
        SetUI_ActiveSelf(_text, told != m_waits.rend());
    }
    // OnUpdate comes here in every frame with waits. Without this test DrawLoading would start
    // anew each time, and its half second would never pass.
    if (std::exchange(m_isShown, isShown) == isShown) return;
    if (isShown) SetUI_ActiveSelf(_screen, true);
    // A WaitDisable still running would otherwise switch the screen off under a new wait.
    SetUI_StopCoroutine(m_appearing);
    m_appearing = StartRoutine(isShown ? DrawLoading() : WaitDisable());
}

Routine UIWaiter::DrawLoading() {
    _visible->SetAlpha(0);
    co_await OverlayTime::Rest(0.5f);
    _visible->SetAlpha(1);
}

Routine UIWaiter::WaitDisable() {
    _visible->SetAlpha(0);
    co_await OverlayTime::Rest(0.1f);
    SetUI_ActiveSelf(_screen, false);
}

void UIWaiter::HideWaiter() {
    Ref<UIWaiter> waiter = Existing<UIWaiter>("UIWaiter");
    if (!waiter) return;
    waiter->m_waits.clear();
    // If this stayed true, the next ShowWaiter would see no change in Refresh and leave the screen
    // off.
    waiter->m_isShown = false;
    SetUI_StopCoroutine(waiter->m_appearing);
    SetUI_ActiveSelf(waiter->_screen, false);
}

// Follows the screen, not the list: still true during the 0.1 seconds of WaitDisable.
bool UIWaiter::IsShowingWaiter() {
    Ref<UIWaiter> waiter = Existing<UIWaiter>("UIWaiter");
    return waiter && GetUI_ActiveSelf(waiter->_screen);
}

void UIWaiter::OnUpdate() {
    if (m_waits.empty()) return;
    for (Wait& wait : m_waits) wait.lastTime += OverlayTime::Delta();
    std::erase_if(m_waits, [this](const Wait& wait) {
        if (wait.lastTime <= wait.longest) return false;
        LogError(Format("*** Error, name={0} -> TimeOver #0, SceneDesc={1}, lastTime={2}",
                        LogComponentName(this), wait.snDesc, wait.lastTime));
        return true;
    });
    Refresh();
}
