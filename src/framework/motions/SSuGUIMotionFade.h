#pragma once
#include "framework/motions/SSuGUICoverAnimation.h"

/// Like the usual motion of screens, and dark a little longer. Without a cover it slides in from the right
/// and out again, and to the left when another screen covers it.
class SSuGUIMotionFade : public SSuGUICoverAnimation {
protected:
    void PlayWithoutCover(AnimType state) override;
    float DarkTime() const override { return 0.2f; }
};
