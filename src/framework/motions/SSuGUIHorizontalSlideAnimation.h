#pragma once
#include "framework/motions/SSuGUICoverAnimation.h"

/// The usual motion of screens. Without a cover they are simply there.
class SSuGUIHorizontalSlideAnimation : public SSuGUICoverAnimation {
protected:
    Ref<SceneMotions> Cover() const override;  // the scene manager can switch it off
    void PlayWithoutCover(AnimType) override { SetOffset({0, 0}); }
};
