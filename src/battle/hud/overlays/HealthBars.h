#pragma once
#include "battle/hud/overlays/SlidingGauge.h"

/// Health, the shield behind it, and the trail that a loss leaves behind both. What is lost goes at once,
/// what is gained grows.
class HealthBars : public Component {
public:
    static constexpr float SLIDE_SECONDS = 0.7f;

    /// Each frame. Shares of the whole bar; `withShield` is that of health and shield together.
    void Show(float health, float withShield);
    void SetFill(std::string_view sprite);
    /// A notch for each thousand of a bar that holds so much, as long as they can be told apart.
    void SetLength(float points);

protected:
    Ref<Slider> sliderHP, sliderShieldHP, smoothSliderHP;
    Ref<Object> HPBarLine;  // may be missing

private:
    SlidingGauge m_health, m_shield, m_trail;
    bool bFirstUpdate = true;
    float m_nPrevMaxHPAndShield = 0;
};

/// Parts a bar by copies of a hidden line that stands in it, one at each multiple of that share.
void PlaceNotches(Object& line, float share, int count);
