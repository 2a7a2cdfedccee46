/*
 * Sets a slider at once or moves it evenly to a goal, as Step counts the time left down to zero.
 */
#include "battle/hud/overlays/SlidingGauge.h"

#include "engine/base/Clock.h"

void SlidingGauge::Set(Slider& slider, float value) {
    m_to = value;
    m_left = 0;
    slider.SetValue(value);
}

void SlidingGauge::Slide(const Slider& slider, float value, float seconds) {
    m_from = slider.GetValue();
    m_to = value;
    m_left = m_seconds = seconds;
}

void SlidingGauge::Step(Slider& slider) {
    if (m_left <= 0) return;
    m_left = std::max(m_left - Clock::Delta(), 0.f);
    // The share of time left runs from 1 to 0, hence the goal comes first: with 0.35 of 0.7 s left
    // it is halfway.
    slider.SetValue(std::lerp(m_to, m_from, m_left / m_seconds));
}

void SlidingGauge::Refill(Slider& slider, float value) {
    constexpr float SECONDS = 0.15f;
    if (value < m_to) Set(slider, 0);
    if (value != m_to) Slide(slider, value, SECONDS);
    Step(slider);
}
