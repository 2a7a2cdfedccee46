#pragma once
#include "framework/SSuGUICoverAnimation.h"

/// The usual motion of screens. Without a cover they are simply there.
class SSuGUIHorizontalSlideAnimation : public SSuGUICoverAnimation {
public:
    void PlayShow() override { Play(AnimType::SHOW); }
    void PlayShowBack() override { Play(AnimType::SHOW_BACK); }
    void PlayHide() override { Play(AnimType::HIDE); }
    void PlayHideBack() override { Play(AnimType::HIDE_BACK); }

protected:
    Ref<SceneMotions> Cover() const override;  // the scene manager can switch it off

private:
    void Play(AnimType state);
};
