#pragma once
#include "engine/objects/Component.h"

/// Base of what a canvas must know of when it goes through the objects below it: what is drawn there, and
/// what changes the look or the touches of everything below its own object.
class ScreenPart : public Component {
public:
    enum Kind { GRAPHIC, GROUP, SELECTABLE, MASK, FILTER, EFFECT, CANVAS };
    virtual Kind PartKind() const = 0;
};
