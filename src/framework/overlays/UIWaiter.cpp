#include "framework/overlays/UIWaiter.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/OverlayTime.h"

using namespace UtilFunction;

COMPONENT(UIWaiter, Overlay) FIELDS(_screen, _visible, _text) NEEDS(_screen, _visible);

void UIWaiter::OnCreate() {
    SetUI_ActiveSelf(_screen, false);
}

void UIWaiter::ShowWaiter(bool showOrNot, const std::string& snDesc, const std::string& showText,
                          bool bUseMaxDelay) {
    Ref<UIWaiter> waiter = Instance();
    if (!waiter || waiter->m_isShown == showOrNot) return;
    waiter->m_isShown = showOrNot;
    if (showOrNot) return waiter->Show(snDesc, showText, bUseMaxDelay);
    SetUI_StopCoroutine(waiter->m_appearing);
    waiter->m_appearing = waiter->StartRoutine(waiter->WaitDisable());
}

void UIWaiter::Show(const std::string& snDesc, const std::string& showText, bool bUseMaxDelay) {
    _sceneDesc = snDesc;
    _bUseMaxDelay = bUseMaxDelay;
    _lastTime = 0;
    SetUI_ActiveSelf(_screen, true);
    SetCaption(showText);
    SetUI_StopCoroutine(m_appearing);
    m_appearing = StartRoutine(DrawLoading());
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
    waiter->m_isShown = false;
    SetUI_StopCoroutine(waiter->m_appearing);
    SetUI_ActiveSelf(waiter->_screen, false);
}

void UIWaiter::SetText(const std::string& showText) {
    Ref<UIWaiter> waiter = Existing<UIWaiter>("UIWaiter");
    if (!waiter) return;
    waiter->SetCaption(showText);
    waiter->_lastTime = 0;  // who still writes has not forgotten it
}
void UIWaiter::SetCaption(const std::string& showText) {
    SetUI_Text(_text, showText);
    SetUI_ActiveSelf(_text, !showText.empty());
}

bool UIWaiter::IsShowingWaiter() {
    Ref<UIWaiter> waiter = Existing<UIWaiter>("UIWaiter");
    return waiter && GetUI_ActiveSelf(waiter->_screen);
}

void UIWaiter::OnUpdate() {
    constexpr float LONGEST = 10.5f, LONGEST_OF_ALL = 30;
    if (!m_isShown) return;
    _lastTime += OverlayTime::Delta();
    if (_lastTime <= (_bUseMaxDelay ? LONGEST : LONGEST_OF_ALL)) return;
    LogError(Format("*** Error, name={0} -> TimeOver #0, SceneDesc={1}, lastTime={2}", LogComponentName(this),
                    _sceneDesc, _lastTime));
    _lastTime = 0;
    ShowWaiter(false, _sceneDesc);
}
