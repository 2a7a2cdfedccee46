/*
 * Turns shares of health and shield into three sliders, a fill and a row of notches. Show compares
 * each new value with the gauges' goals to choose between a jump and a slide, then steps all three
 * gauges, so a slide goes on only while Show is called. SetLength rebuilds the notches only when
 * the bar's points change.
 */
#include "battle/hud/overlays/HealthBars.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(HealthBars, Component)
FIELDS(sliderHP, sliderShieldHP, smoothSliderHP, HPBarLine) NEEDS(sliderHP, sliderShieldHP, smoothSliderHP);

void HealthBars::Show(float health, float withShield) {
    bool isFirst = std::exchange(bFirstUpdate, false);
    // Compared with the goal, not with where the slider stands, so that the same value passed each
    // frame doesn't restart a slide.
    if (isFirst || health < m_health.Goal())
        m_health.Set(*sliderHP, health);
    else if (health > m_health.Goal())
        m_health.Slide(*sliderHP, health, SLIDE_SECONDS);

    if (isFirst) {
        m_shield.Set(*sliderShieldHP, withShield);
        m_trail.Set(*smoothSliderHP, withShield);
    } else if (withShield < m_shield.Goal()) {
        m_shield.Set(*sliderShieldHP, withShield);
        m_trail.Slide(*smoothSliderHP, withShield, SLIDE_SECONDS);
    } else if (withShield > m_shield.Goal()) {
        m_shield.Slide(*sliderShieldHP, withShield, SLIDE_SECONDS);
        m_trail.Set(*smoothSliderHP, withShield);
    }
    m_health.Step(*sliderHP);
    m_shield.Step(*sliderShieldHP);
    m_trail.Step(*smoothSliderHP);
}

void HealthBars::SetFill(std::string_view sprite) {
    sliderHP->GetObject().FindIn<Image>()->SetSprite(sprite);
}

void HealthBars::SetLength(float points) {
    constexpr float POINTS_A_NOTCH = 1000, NARROWEST = 3;
    if (!HPBarLine || std::exchange(m_nPrevMaxHPAndShield, points) == points) return;
    float share = POINTS_A_NOTCH / std::max(points, 1.f);
    // 4000 points give a share of 0.25 and four notches; 40000 on a bar 100 wide give 0.025, or
    // 2.5 units, less than NARROWEST, so none.
    bool hasNotches = share < 1 && share * GetObject().Size().x >= NARROWEST;
    PlaceNotches(*HPBarLine, share, hasNotches ? static_cast<int>(points / POINTS_A_NOTCH) : 0);
}

void PlaceNotches(Object& line, float share, int count) {
    // The hidden line must be the first child, since all after it are destroyed before new notches
    // are copied from it.
    Ref<Object> bar = line.Parent();
    while (bar->ChildCount() > 1) bar->Child(bar->ChildCount() - 1)->DestroyNow();
    for (int number = 1; number <= count; number++) {
        Ref<Object> notch = UtilFunction::AddChild(bar, Ref<Object>(&line), true);
        Anchors anchors = notch->GetAnchors();
        anchors.min.x = anchors.max.x = share * static_cast<float>(number);
        notch->SetAnchors(anchors);
        notch->SetActive(true);
    }
}
