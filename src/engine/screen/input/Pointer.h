#pragma once
#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/objects/Object.h"

/// What a finger does on the screen. Positions are pixels from the bottom left of the window, like the world
/// positions of elements.
struct Pointer {
    int64_t finger = 0;
    glm::vec2 position{0, 0};
    glm::vec2 pressPosition{0, 0};
    glm::vec2 delta{0, 0};   // since the last notice
    glm::vec2 scroll{0, 0};  // notches of the wheel
    Ref<Object> pressed;     // the element under the finger when it came down
    Ref<Object> dragged;     // what is being dragged
    bool isDragging = false;
};

// A component that wants to know of touches derives from one or more of these beside Component. The nearest
// object upwards from the touched graphic that has one gets the notice.

/// Told when a finger comes down on it and when it leaves, wherever it then is.
class PressHandler {
public:
    virtual void OnPress(const Pointer&) {}
    virtual void OnRelease(const Pointer&) {}

protected:
    ~PressHandler() = default;
};

/// Told when a finger came down and left on the same element and dragged nothing in between.
class ClickHandler {
public:
    virtual void OnClick(const Pointer&) = 0;

protected:
    ~ClickHandler() = default;
};

/// Told when a finger that is down comes over the element or anything below it, and when it leaves it.
class HoverHandler {
public:
    virtual void OnEnter(const Pointer&) {}
    virtual void OnLeave(const Pointer&) {}

protected:
    ~HoverHandler() = default;
};

/// Told once a finger has moved on it for more than `Touch::DragThreshold()`, until it leaves the screen.
class DragHandler {
public:
    virtual void OnMayDrag(const Pointer&) {}  // a finger came down that may come to drag it
    virtual void OnBeginDrag(const Pointer&) {}
    virtual void OnDrag(const Pointer&) = 0;
    virtual void OnEndDrag(const Pointer&) {}

protected:
    ~DragHandler() = default;
};

/// Told when something that was dragged is let go over it.
class DropHandler {
public:
    virtual void OnDrop(const Pointer&) = 0;

protected:
    ~DropHandler() = default;
};

/// Told when the wheel turns over it.
class WheelHandler {
public:
    virtual void OnWheel(const Pointer&) = 0;

protected:
    ~WheelHandler() = default;
};
