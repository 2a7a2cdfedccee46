#pragma once
#include "framework/SSuGUIBaseAnimation.h"

/// Popups grow from nothing, a little beyond their size, and back.
class SSuGUIScaleAnimation : public SSuGUIBaseAnimation {
public:
    void Reset(AnimType animType) override;
    void PlayShow() override;
    void PlayHide() override;
    void OnUpdate() override;

    void ResetAnimation();  // stops at once

private:
    float m_From = 0, m_To = 1;
    float m_BeforeEndTime = 0;  // seconds until it is largest
};
