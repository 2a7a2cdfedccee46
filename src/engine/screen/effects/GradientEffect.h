#pragma once
#include "engine/base/Color.h"
#include "engine/screen/effects/Effect.h"

/// Two colours from top to bottom, multiplied with those of the graphic; in texts over each letter.
class GradientEffect : public Effect {
public:
    const Color& Top() const { return m_top; }
    const Color& Bottom() const { return m_bottom; }
    void SetColors(const Color& top, const Color& bottom) { m_top = top, m_bottom = bottom, Changed(); }

    void Apply(std::vector<UiVertex>& quads) const override;

protected:
    Color m_top, m_bottom;
};
