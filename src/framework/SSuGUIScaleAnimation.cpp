/*
 * Scales an object in two stretches, first to LARGEST and then to its final size. The Play methods
 * set the ends and the turning point, which OnUpdate() follows on the base's clock.
 */
#include "framework/SSuGUIScaleAnimation.h"

#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(SSuGUIScaleAnimation, SSuGUIBaseAnimation);

static constexpr float LARGEST = 1.15f;

void SSuGUIScaleAnimation::Reset(AnimType animType) {
    if (animType == AnimType::SHOW) GetObject().SetScale({0, 0, 1});
    if (animType == AnimType::HIDE) GetObject().SetScale({1, 1, 1});
}

void SSuGUIScaleAnimation::PlayShow() {
    Begin(AnimType::SHOW, TimeShow());
    m_From = 0;
    m_To = 1;
    // Growing takes 70% of the time and settling the rest; hiding swells for 30% and shrinks for
    // 70%.
    m_BeforeEndTime = 0.7f * m_MaxTime;
    SetOffset({0, 0});
}

void SSuGUIScaleAnimation::PlayHide() {
    Begin(AnimType::HIDE, TimeHide());
    m_From = 1;
    m_To = 0;
    m_BeforeEndTime = 0.3f * m_MaxTime;
    SetOffset({0, 0});
}

void SSuGUIScaleAnimation::OnUpdate() {
    if (m_State == AnimType::NO_ANIM) return;
    float passed = Passed();
    // For a show of 1 second: at 0.35 the scale is 0.575, at 0.7 it is 1.15, and at 0.85 it is
    // 1.075 on the way to 1.
    float scale =
        passed <= m_BeforeEndTime
            ? std::lerp(m_From, LARGEST, passed / m_BeforeEndTime)
            : std::lerp(LARGEST, m_To, Clamp01((passed - m_BeforeEndTime) / (m_MaxTime - m_BeforeEndTime)));
    GetObject().SetScale({scale, scale, 1});
    if (passed >= m_MaxTime) m_State = AnimType::NO_ANIM;
}

void SSuGUIScaleAnimation::ResetAnimation() {
    // Idle first, so that no later update scales it again; it is left at full size.
    m_State = AnimType::NO_ANIM;
    Reset(AnimType::HIDE);
    SetOffset({0, 0});
}
