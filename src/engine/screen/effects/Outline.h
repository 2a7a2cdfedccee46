#pragma once
#include "engine/base/Color.h"
#include "engine/screen/effects/Effect.h"

/// A line around the letters of a text, or around a picture.
class Outline : public Effect {
public:
    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color) { m_color = color, Changed(); }
    float Width() const { return m_width; }
    void SetWidth(float width) { m_width = width, Changed(); }

    void Apply(std::vector<UiVertex>& quads) const override;

protected:
    Color m_color{0, 0, 0, 1};
    float m_width = 1;
};
