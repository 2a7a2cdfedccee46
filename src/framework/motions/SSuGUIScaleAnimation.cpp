/*
 * Scales a popup instead of moving it: `Reset` poses the start, and the base's clock drives
 * `Show`, which sets the scale.
 */
#include "framework/motions/SSuGUIScaleAnimation.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(SSuGUIScaleAnimation, SSuGUIBaseAnimation);

void SSuGUIScaleAnimation::Reset(AnimType animType) {
    if (animType == AnimType::SHOW) GetObject().SetScale({0, 0, 1});
    if (animType == AnimType::HIDE) GetObject().SetScale({1, 1, 1});
}

void SSuGUIScaleAnimation::PlayShow() {
    Begin(AnimType::SHOW);
    SetOffset({0, 0});
}
void SSuGUIScaleAnimation::PlayHide() {
    Begin(AnimType::HIDE);
    SetOffset({0, 0});
}

void SSuGUIScaleAnimation::Show(float share) {
    constexpr float LARGEST = 1.15f, TURN = 0.7f;  // reached at that share
    // Hiding runs the same curve backwards, from full size to nothing.
    if (m_State == AnimType::HIDE) share = 1 - share;
    // Share 0.35 gives 1.15 * 0.5 = 0.575, share 0.7 the peak of 1.15, and 0.85 is halfway back at
    // 1.075. Both branches meet at the peak, so there is no jump.
    float scale =
        share < TURN ? LARGEST * share / TURN : std::lerp(LARGEST, 1.f, (share - TURN) / (1 - TURN));
    GetObject().SetScale({scale, scale, 1});
}

void SSuGUIScaleAnimation::ResetAnimation() {
    m_State = AnimType::NO_ANIM;
    // The start of a hide is the full size, so this leaves the popup open and in place.
    Reset(AnimType::HIDE);
    SetOffset({0, 0});
}
