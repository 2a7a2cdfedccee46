/*
 * Turns the state of the mouse into one shared touch, which `iPhoneInput` only reads. Each
 * `OnUpdate` moves it on by at most one phase: Began, then Stationary or Moved while held, then
 * Ended, then Cancelled, which means no touch.
 */
#include "framework/device/iPhoneTouchMouse.h"

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Input.h"
#include "framework/device/iPhoneInput.h"

COMPONENT(iPhoneTouchMouse, Component);

static Static<iPhoneTouch> s_touch;

const iPhoneTouch& iPhoneInput::GetTouch(int) {
    return *s_touch;
}
int iPhoneInput::touchCount() {
    return s_touch->phase == iPhoneTouch::Cancelled ? 0 : 1;
}

static void SetPhase(iPhoneTouch::Phase phase) {
    s_touch->phase = phase;
    s_touch->deltaTime = static_cast<float>(Clock::RealTime());
}

static void PlaceFinger(iPhoneTouch::Phase phase) {
    glm::vec2 mouse = Input::Position();
    *s_touch = {.position = mouse, .startpos = mouse};
    SetPhase(phase);
}

void iPhoneTouchMouse::ResetTouch() {
    s_touch->position = {0, 0};
    SetPhase(iPhoneTouch::Cancelled);
}

void iPhoneTouchMouse::OnCreate() {
    PlaceFinger(iPhoneTouch::Cancelled);
}

void iPhoneTouchMouse::OnUpdate() {
    iPhoneTouch& touch = *s_touch;
    switch (touch.phase) {
        // Neither position nor button is read here, so even a very short tap passes through
        // Stationary before it ends.
        case iPhoneTouch::Began:
            return SetPhase(iPhoneTouch::Stationary);
        case iPhoneTouch::Moved:
        case iPhoneTouch::Stationary:
            touch.deltaPosition = Input::Position() - touch.position;
            touch.position = Input::Position();
            // Tested after the position is taken, so Ended still carries the last place and
            // movement.
            if (!Input::IsDown()) return SetPhase(iPhoneTouch::Ended);
            if (touch.deltaPosition != glm::vec2(0)) return SetPhase(iPhoneTouch::Moved);
            // Only on the change from Moved, so `deltaTime` keeps the moment at which the finger
            // came to rest.
            if (touch.phase == iPhoneTouch::Moved) SetPhase(iPhoneTouch::Stationary);
            return;
        case iPhoneTouch::Ended:
            return SetPhase(iPhoneTouch::Cancelled);
        case iPhoneTouch::Cancelled:
            if (Input::IsPressed()) PlaceFinger(iPhoneTouch::Began);
    }
}
