#pragma once
#include "engine/objects/Component.h"

class Animator;

/// The story that a device is told once, over its first download.
class ZP_Opening_Animation : public Component {
public:
    /// `hasVoices`: a voice pack takes part, and with it a choice of tunes.
    void Play(bool hasVoices);
    bool IsPlaying() const;
    void AllowSkipping();  // when nothing is left to wait for

protected:
    void OnSkipOpeningButton() { End("Skip"); }
    void OnButton_ChangeSound();

    Ref<Animator> uifx_Opening;
    Ref<Object> skipOpeningButton, m_JapanesePanel;

private:
    Routine WaitEffectOpening(int soundOpening);
    void End(const char* status);

    int _introSound = -1;
};
