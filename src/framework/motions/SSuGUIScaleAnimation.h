#pragma once
#include "framework/motions/SSuGUIBaseAnimation.h"

/// Popups grow from nothing, a little beyond their size, and back.
class SSuGUIScaleAnimation : public SSuGUIBaseAnimation {
public:
    void Reset(AnimType animType) override;
    void PlayShow() override;
    void PlayHide() override;

    void ResetAnimation();  // stops at once

protected:
    void Show(float share) override;
};
