#pragma once
#include "engine/screen/controls/Slider.h"

/// A gauge that slides to its value. Who owns it calls `Step` each frame.
class SlidingGauge {
public:
    void Set(Slider& slider, float value);
    void Slide(const Slider& slider, float value, float seconds);
    void Step(Slider& slider);
    /// For a gauge that follows a value and begins anew when that falls: the turn's. Steps, too.
    void Refill(Slider& slider, float value);

    float Goal() const { return m_to; }

private:
    float m_from = 0, m_to = 0;
    float m_seconds = 0, m_left = 0;
};
