#pragma once
#include "framework/SSuGUICoverAnimation.h"

/// Like the usual motion of screens; without a cover it slides in from the right and out again, and to the
/// left when another screen covers it.
class SSuGUIMotionFade : public SSuGUICoverAnimation {
public:
    void PlayShow() override { Play(AnimType::SHOW); }
    void PlayShowBack() override { Play(AnimType::SHOW_BACK); }
    void PlayHide() override { Play(AnimType::HIDE); }
    void PlayHideBack() override { Play(AnimType::HIDE_BACK); }

private:
    void Play(AnimType state);
};
