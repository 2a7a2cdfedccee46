/*
 * Lets clips drive a scene's motion: each kind of show and hide has its own clip, whose length is
 * the time the scene manager is told to wait and which the matching play method hands to the one
 * `Play` below.
 */
#pragma once
#include <memory>

#include "engine/motion/AnimationClip.h"
#include "engine/motion/MotionTime.h"
#include "framework/motions/SSMotion.h"

class ClipRun;

/// A motion made of clips, one for each kind; those that are missing take no time.
class SSAnimation : public SSMotion {
public:
    SSAnimation();
    // Defined out of line, since `ClipRun` is only declared here and `unique_ptr` needs the whole
    // type to delete it.
    ~SSAnimation() override;
    void Reset(AnimType animType) override;
    float TimeShow() override { return Length(m_ShowClip); }
    float TimeShowBack() override { return Length(m_ShowBackClip); }
    float TimeHide() override { return Length(m_HideClip); }
    float TimeHideBack() override { return Length(m_HideBackClip); }
    void PlayShow() override { Play(m_ShowClip); }
    void PlayShowBack() override { Play(m_ShowBackClip); }
    void PlayHide() override { Play(m_HideClip); }
    void PlayHideBack() override { Play(m_HideBackClip); }

    void OnStart() override;  // a scene run by itself shows itself
    void OnAnimate() override;

protected:
    Ptr<AnimationClip> m_ShowClip, m_ShowBackClip, m_HideClip, m_HideBackClip;

private:
    // A missing clip gives 0 seconds, which is within the 0.1 up to which the scene manager waits
    // for `IsAniFinish` instead.
    static float Length(const Ptr<AnimationClip>& clip) { return clip ? clip->length : 0; }
    void Pose(const Ptr<AnimationClip>& clip, float seconds);
    void Play(const Ptr<AnimationClip>& clip);

    MotionTime m_time;
    std::unique_ptr<ClipRun> m_run;
    bool m_IsPlaying = false;
};
