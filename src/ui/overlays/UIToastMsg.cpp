/*
 * Shows one message at a time on a single overlay: the static calls find it, Show clears the last
 * message and starts the Toast coroutine, which fades the new one in and out. HideAtOnce stops
 * that coroutine as well as hiding the screen.
 */
#include "ui/overlays/UIToastMsg.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/OverlayTime.h"

using namespace UtilFunction;

COMPONENT(UIToastMsg, Overlay)
FIELDS(_screen, _text, _pos)
HANDLERS(OnCloseButton)
NEEDS(_screen, _text, _pos);

void UIToastMsg::ShowToolTip(const std::string& text, float duration, float posY) {
    if (auto toast = Instance()) toast->Show(text, duration, posY);
}
void UIToastMsg::ShowAtAnySpeed(const std::string& text) {
    float speed = Clock::TimeScale();
    // At speed 3 this asks for 6 seconds of game time, which pass in 2 real ones; at speed 0 the
    // factor falls back to 1.
    ShowToolTip(text, 2 * (speed > 0 ? speed : 1));
}

void UIToastMsg::ShowAtAnySpeed(int message) {
    ShowAtAnySpeed(ResManagerMessage::GetMsg(message));
}

void UIToastMsg::HideTooltip() {
    Hide("UIToastMsg");
}
bool UIToastMsg::IsShowingToolTip() {
    auto toast = Existing<UIToastMsg>("UIToastMsg");
    return toast && GetUI_ActiveSelf(toast->_screen);
}
void UIToastMsg::IsClicked(bool isclick) {
    if (auto toast = Instance()) toast->_screen->SetBlocksTouches(isclick);
}

void UIToastMsg::Show(const std::string& text, float duration, float posY) {
    AudioController::PlayEffect("RUNE_product_ui_notice");
    HideAtOnce();
    _pos->SetPosition({0, posY, 0});
    SetUI_Text(_text, text);
    StartRoutine(Toast(duration));
}

Routine UIToastMsg::Toast(float duration) {
    constexpr float FADE = 0.25f;  // share of the time, at the beginning and at the end
    SetUI_ActiveSelf(_screen, true);
    for (float passed = 0; passed < duration; passed += OverlayTime::Delta()) {
        // In a toast of 2 seconds each fade lasts 0.5: after 0.25 the share is 0.5, with the
        // ground full and the text still at 0; after 0.5 both are full.
        float share = std::min(passed, duration - passed) / duration / FADE;
        _screen->SetAlpha(std::min(1.f, 2 * share));  // first the ground, or a text behind would show through
        _text->SetAlpha(std::clamp(2 * share - 1, 0.f, 1.f));
        co_await NextFrame();
    }
    SetUI_ActiveSelf(_screen, false);
}

void UIToastMsg::HideAtOnce() {
    StopAllRoutines();
    SetUI_ActiveSelf(_screen, false);
}
