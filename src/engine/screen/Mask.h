#pragma once
#include <glm/vec2.hpp>

#include "engine/screen/ScreenPart.h"

/// Cuts everything below its object to its rectangle, and touches with it.
class Mask : public ScreenPart {
public:
    /// Inwards from the edges, in units, what is below fades in.
    glm::vec2 Softness() const { return m_softness; }

    Kind PartKind() const override { return MASK; }
    void OnPlaced() override;

protected:
    glm::vec2 m_softness{0, 0};
};
