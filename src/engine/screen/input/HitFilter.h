#pragma once
#include <glm/vec2.hpp>

#include "engine/screen/ScreenPart.h"

/// Base of components that may refuse a touch on their object or below it, where a graphic would take it.
class HitFilter : public ScreenPart {
public:
    /// `pixels` counts from the bottom left of the window; `Object::ToWorld` leads there.
    virtual bool TakesTouch(glm::vec2 pixels) = 0;

    Kind PartKind() const final { return FILTER; }
};
