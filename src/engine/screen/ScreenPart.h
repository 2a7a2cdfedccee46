#pragma once
#include "engine/objects/Component.h"

class CanvasElements;

/// Base of what a canvas must know of when it goes through the objects below it: what is drawn there, and
/// what changes the look or the touches of everything below its own object.
class ScreenPart : public Component {
public:
    enum Kind { GRAPHIC, GROUP, SELECTABLE, MASK, FILTER, CANVAS };
    virtual Kind PartKind() const = 0;

private:
    friend class CanvasElements;
    Ptr<CanvasElements> m_elements;  // those of the canvas that it is on, once that has gone through it
    int m_element = -1;
};
