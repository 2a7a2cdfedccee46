/*
 * Turns touch events into notices for elements. `Take` starts or finds the way of a finger and
 * runs it through `Down`, `Move` and `Up`. The objects to tell of press, click and drag are chosen
 * in `Down`, while hovering follows what lies under the finger. Ways wait in `s_touch` between
 * events. `SetEnabled(false)` ends them as cancelled: release, end of drag and leave are still
 * told, but no click and no drop.
 */
#include "engine/screen/input/Touch.h"

#include "engine/base/Static.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasElements.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/TapSeries.h"

namespace {

/// One finger on its way, from coming down to leaving.
struct Way {
    Pointer pointer;
    // Each is looked for upwards by itself, so a press can go to a button and the drag to a list
    // around it.
    Ref<Object> press, click, drag;  // who is told of what
    std::vector<Ref<Object>> over;   // who knows that the finger is over it
};

struct TouchState {
    std::vector<Way> ways;
    int dragThreshold = 10;
    bool isEnabled = true;
};
Static<TouchState> s_touch;

/// Tells those that the finger has left and those that it has come over.
void Hover(Way& way, Ref<Object> element) {
    std::vector<Ref<Object>> over;
    for (Ref<Object> o = Touch::HandlerOf<HoverHandler>(element); o;
         o = Touch::HandlerOf<HoverHandler>(o->Parent()))
        over.push_back(o);
    auto before = std::exchange(way.over, over);
    Pointer pointer = way.pointer;
    // From A to B within one panel, A is told of the leaving and B of the entering, and the panel
    // hears nothing.
    for (auto& o : before)
        if (std::find(over.begin(), over.end(), o) == over.end())
            Touch::Tell(o, &HoverHandler::OnLeave, pointer);
    for (auto& o : over)
        if (std::find(before.begin(), before.end(), o) == before.end())
            Touch::Tell(o, &HoverHandler::OnEnter, pointer);
}

Ref<Object> ElementAt(glm::vec2 pixels) {
    Ref<Graphic> graphic = Touch::Find(pixels);
    return graphic ? &graphic->GetObject() : nullptr;
}

/// False when the finger counts for nothing.
bool Down(Way& way) {
    way.pointer.pressed = ElementAt(way.pointer.position);
    // Before the handlers, so they can ask `TapSeries` about this very tap.
    TapSeries::AddTap(way.pointer.position, way.pointer.pressed);
    way.press = Touch::HandlerOf<PressHandler>(way.pointer.pressed);
    way.click = Touch::HandlerOf<ClickHandler>(way.pointer.pressed);
    way.drag = Touch::HandlerOf<DragHandler>(way.pointer.pressed);
    // A second finger on the same press object is dropped here; without a way in the list, its
    // later events are ignored too.
    for (Way& other : s_touch->ways)  // one finger on one element
        if (way.press && other.press == way.press) return false;
    // What takes the keys loses them when the finger comes down elsewhere.
    auto* focus = dynamic_cast<Component*>(Input::Focus());
    // Before `OnPress`, so that a handler can take the focus afresh.
    if (focus && way.press != &focus->GetObject()) Input::SetFocus(nullptr);

    Hover(way, way.pointer.pressed);
    Touch::Tell(way.press, &PressHandler::OnPress, way.pointer);
    Touch::Tell(way.drag, &DragHandler::OnMayDrag, way.pointer);
    return true;
}

void BeginDrag(Way& way) {
    TapSeries::End();
    way.pointer.isDragging = true;
    way.pointer.dragged = way.drag;
    way.click = nullptr;
    // A press object that is not the dragged one is released now, and cleared so that `Up` does
    // not release it again.
    if (way.press && way.press != way.drag)
        Touch::Tell(std::exchange(way.press, nullptr), &PressHandler::OnRelease, way.pointer);
    Touch::Tell(way.drag, &DragHandler::OnBeginDrag, way.pointer);
}

void Move(Way& way, glm::vec2 position) {
    way.pointer.delta = position - way.pointer.position;
    way.pointer.position = position;
    Hover(way, ElementAt(position));
    // Straight from where it came down, not along its path: with a threshold of 10, a shift of (6,
    // 8) is exactly 10 and begins no drag yet.
    float distance = glm::distance(position, way.pointer.pressPosition);
    if (way.drag && !way.pointer.isDragging && distance > static_cast<float>(s_touch->dragThreshold))
        BeginDrag(way);
    if (way.pointer.isDragging) Touch::Tell(way.drag, &DragHandler::OnDrag, way.pointer);
}

void Up(Way& way, bool isCancelled) {
    Ref<Object> element = ElementAt(way.pointer.position);
    Touch::Tell(way.press, &PressHandler::OnRelease, way.pointer);
    // The click object has to match, not the graphic, so a finger may wander from a button's
    // picture to its text.
    if (!isCancelled && way.click && way.click == Touch::HandlerOf<ClickHandler>(element))
        Touch::Tell(way.click, &ClickHandler::OnClick, way.pointer);
    if (way.pointer.isDragging) {
        if (!isCancelled) Touch::Send(element, &DropHandler::OnDrop, way.pointer);
        Touch::Tell(way.drag, &DragHandler::OnEndDrag, way.pointer);
    }
    Hover(way, nullptr);
}

}  // namespace

Ref<Graphic> Touch::Find(glm::vec2 pixels) {
    auto canvases = Screens::InOrder();
    for (size_t i = canvases.size(); i-- > 0;)
        if (Graphic* found = canvases[i]->Elements().Find(pixels)) return found;
    return {};
}

int Touch::DragThreshold() {
    return s_touch->dragThreshold;
}
void Touch::SetDragThreshold(int pixels) {
    s_touch->dragThreshold = pixels;
}

bool Touch::IsEnabled() {
    return s_touch->isEnabled;
}
void Touch::SetEnabled(bool enabled) {
    s_touch->isEnabled = enabled;
    if (enabled) return;
    for (Way& way : std::exchange(s_touch->ways, {})) Up(way, true);
}

void Touch::Take(const InputEvent& event) {
    if (!s_touch->isEnabled) return;
    glm::vec2 position(event.x, event.y);
    if (event.kind == InputEvent::WHEEL) {
        // For the wheel, x and y are notches, so the place comes from `Input`.
        Pointer pointer{.position = Input::Position(), .scroll = position};
        Send(ElementAt(pointer.position), &WheelHandler::OnWheel, pointer);
        return;
    }

    // A way is not in the list while its handlers run, for they may end all touches.
    auto& ways = s_touch->ways;
    auto found =
        std::find_if(ways.begin(), ways.end(), [&](auto& w) { return w.pointer.finger == event.finger; });
    bool isDown = event.kind == InputEvent::TOUCH_DOWN;
    // A down needs an unknown finger, the rest a known one, which drops repeated downs and a mouse
    // that moves unpressed.
    if (isDown != (found == ways.end())) return;
    Way way;
    if (isDown) {
        way.pointer.finger = event.finger;
        way.pointer.position = way.pointer.pressPosition = position;
        if (!Down(way)) return;
    } else {
        way = *found;
        ways.erase(found);
        // Leaving may bring a new place too, which has to count for hover and drag before `Up`
        // runs.
        if (position != way.pointer.position) Move(way, position);
        if (event.kind == InputEvent::TOUCH_UP) return Up(way, false);
    }
    // A handler may have switched touches off; `SetEnabled` could not find this way in the list,
    // so it is cancelled here.
    if (s_touch->isEnabled)
        s_touch->ways.push_back(way);
    else
        Up(way, true);
}
