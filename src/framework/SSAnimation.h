#pragma once
#include "framework/SSMotion.h"

/// A motion made of clips: those of the ClipPlayer on the same object, named "SHOW", "SHOW_BACK", "HIDE" and
/// "HIDE_BACK". It should play in real time.
class SSAnimation : public SSMotion {
public:
    void Reset(AnimType animType) override;
    float TimeShow() override { return Length(AnimType::SHOW); }
    float TimeShowBack() override { return Length(AnimType::SHOW_BACK); }
    float TimeHide() override { return Length(AnimType::HIDE); }
    float TimeHideBack() override { return Length(AnimType::HIDE_BACK); }
    void PlayShow() override { Play(AnimType::SHOW); }
    void PlayShowBack() override { Play(AnimType::SHOW_BACK); }
    void PlayHide() override { Play(AnimType::HIDE); }
    void PlayHideBack() override { Play(AnimType::HIDE_BACK); }
    void OnStart() override;

private:
    float Length(AnimType type) const;
    void Play(AnimType type);
};
