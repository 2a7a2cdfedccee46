#pragma once
#include <string>

#include "framework/motions/SSuGUIBaseAnimation.h"

class Animator;
class SceneMotions;

/// Base of motions that bring a screen up under the black cover, which then fades. The cover is up from the
/// moment that the screen is enabled, so that nobody sees it being built.
class SSuGUICoverAnimation : public SSuGUIBaseAnimation {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    void Reset(AnimType animType) override;

    // Up to 0.1 seconds, the scene manager waits for `IsAniFinish` instead: with a cover, input goes on while
    // that still fades.
    float TimeShow() override { return Cover() ? 0.01f : COMMON_TIME; }
    float TimeShowBack() override { return TimeShow(); }
    float TimeHide() override { return TimeShow(); }
    float TimeHideBack() override { return TimeShow(); }
    void PlayShow() override { Play(AnimType::SHOW, "PlayShow()"); }
    void PlayShowBack() override { Play(AnimType::SHOW_BACK, "PlayShowBack()"); }
    void PlayHide() override { Play(AnimType::HIDE, "PlayHide()"); }
    void PlayHideBack() override { Play(AnimType::HIDE_BACK, "PlayHideBack()"); }

protected:
    virtual Ref<SceneMotions> Cover() const;  // empty without one
    virtual void PlayWithoutCover(AnimType state) = 0;
    virtual float DarkTime() const { return 0.1f; }  // seconds until the cover begins to fade

    Ref<Animator> moveAnimator;  // moves parts of the screen into place once it is seen

private:
    void Play(AnimType state, const char* step);
    void TraceStep(const char* step, std::string_view more = {}) const;
    Routine Uncover();
    float MoveTime() const;  // 0: nothing moves
    void StopMoving();

    std::string strSceneName;
    bool m_leavesCover = false;              // the next `OnEnable` does not raise the cover
    AnimType m_StateReset = AnimType::SHOW;  // of the last reset
    Ptr<RunningRoutine> coDrawMotionFade;
};
