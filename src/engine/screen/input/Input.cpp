/*
 * Collects events and hands them out a frame at a time. `Add` puts them in a waiting list;
 * `BeginFrame` makes that the list of the frame and brings the fingers up to date, so code that
 * polls sees the whole frame at once. `Deliver` comes after it and passes touches and the wheel to
 * `Touch`, keys and text to the one taker in focus. All of them share `s_input`.
 */
#include "engine/screen/input/Input.h"

#include "engine/base/Static.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/TapSeries.h"
#include "engine/screen/input/Touch.h"

namespace {

struct InputState {
    std::vector<InputEvent> waiting, events;
    std::vector<Input::Finger> fingers;
    glm::vec2 position{0, 0};
    bool isBackUsed = false;
    // Not owned: a taker has to give up the focus before it is destroyed.
    Input::Taker* focus = nullptr;
};
Static<InputState> s_input;

void Follow(const InputEvent& event) {
    auto& fingers = s_input->fingers;
    // Fingers that have left are passed over, so an id that comes down again in the same frame
    // gets an entry of its own.
    auto finger = std::find_if(fingers.begin(), fingers.end(),
                               [&](auto& f) { return f.id == event.finger && !f.hasLeft; });
    glm::vec2 position(event.x, event.y);
    if (event.kind == InputEvent::TOUCH_DOWN) {
        if (finger != fingers.end()) return;
        fingers.push_back({event.finger, position, {0, 0}, true});
        s_input->position = position;
    }
    // Also without a finger down, as when a mouse moves unpressed.
    if (event.kind == InputEvent::TOUCH_MOVE) s_input->position = position;
    if (finger == fingers.end()) return;
    if (event.kind == InputEvent::TOUCH_MOVE || event.kind == InputEvent::TOUCH_UP) {
        // Adds up over the frame: moves from 10 to 13 and on to 18 give 8.
        finger->delta += position - finger->position;
        finger->position = s_input->position = position;
        finger->hasLeft = event.kind == InputEvent::TOUCH_UP;
    }
}

bool Any(bool Input::Finger::* what) {
    return std::any_of(s_input->fingers.begin(), s_input->fingers.end(), [&](auto& f) { return f.*what; });
}

}  // namespace

const std::vector<Input::Finger>& Input::Fingers() {
    return s_input->fingers;
}
glm::vec2 Input::Position() {
    return s_input->position;
}
bool Input::IsPressed() {
    return Any(&Finger::isNew);
}
bool Input::IsReleased() {
    return Any(&Finger::hasLeft);
}
bool Input::IsDown() {
    // A finger that came and left within one frame counts as pressed and as released, but not as
    // down.
    return std::any_of(s_input->fingers.begin(), s_input->fingers.end(), [](auto& f) { return !f.hasLeft; });
}

bool Input::IsBackPressed() {
    return !s_input->isBackUsed && IsKeyPressed(Key::BACK);
}
void Input::UseBack() {
    s_input->isBackUsed = true;
}
bool Input::IsKeyPressed(Key key) {
    return std::any_of(s_input->events.begin(), s_input->events.end(),
                       [&](auto& e) { return e.kind == InputEvent::KEY_DOWN && e.key == key; });
}

const std::vector<InputEvent>& Input::Events() {
    return s_input->events;
}
void Input::Add(const InputEvent& event) {
    s_input->waiting.push_back(event);
}

void Input::BeginFrame() {
    s_input->events = std::exchange(s_input->waiting, {});
    s_input->isBackUsed = false;
    // Before the new events, so those that left stay readable for the frame in which they did.
    std::erase_if(s_input->fingers, [](auto& f) { return f.hasLeft; });
    for (Finger& finger : s_input->fingers) finger.isNew = false, finger.delta = {0, 0};
    for (const InputEvent& event : s_input->events) Follow(event);
    if (IsKeyPressed(Key::BACK)) TapSeries::AddStroke();
}

void Input::Deliver() {
    auto events = s_input->events;  // a handler may run a frame of its own
    for (const InputEvent& event : events) {
        switch (event.kind) {
            case InputEvent::TOUCH_DOWN:
            case InputEvent::TOUCH_MOVE:
            case InputEvent::TOUCH_UP:
            case InputEvent::WHEEL:
                Touch::Take(event);
                break;
            case InputEvent::KEY_DOWN:
            case InputEvent::TEXT:
            case InputEvent::COMPOSE:
            case InputEvent::PASTE:
                // Read anew for each event, as a handler may move the focus halfway.
                if (s_input->focus) s_input->focus->OnInput(event);
                break;
            default:
                break;
        }
    }
}

void Input::SetFocus(Taker* taker) {
    if (s_input->focus == taker) return;
    // Already replaced when the old taker hears of it, so `Focus` gives the new one there.
    Taker* before = std::exchange(s_input->focus, taker);
    Screens::ShowKeyboard(taker != nullptr);
    if (before) before->OnFocusLost();
}
Input::Taker* Input::Focus() {
    return s_input->focus;
}
