#pragma once
#include <vector>

#include "engine/draw/UiVertex.h"
#include "engine/screen/ScreenPart.h"

/// Base of what changes how the graphic of the same object is drawn. Texts look at their effects themselves,
/// for they draw them with their letters.
class Effect : public ScreenPart {
public:
    virtual void Apply(std::vector<UiVertex>& quads) const = 0;

    Kind PartKind() const final { return EFFECT; }

protected:
    void Changed();
};
