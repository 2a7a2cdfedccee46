#pragma once
#include <glm/vec2.hpp>

#include "engine/base/Color.h"
#include "engine/screen/effects/Effect.h"

/// Draws the graphic a second time, behind it.
class Shadow : public Effect {
public:
    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color) { m_color = color, Changed(); }
    glm::vec2 Distance() const { return m_distance; }

    void Apply(std::vector<UiVertex>& quads) const override;

protected:
    Color m_color{0, 0, 0, 0.5f};
    glm::vec2 m_distance{1, -1};  // units, y up
};
