#pragma once
#include <vector>

#include "framework/overlays/Overlay.h"

class Particles;
class UISleepBlack;

/// Sparks and a sound where the player touches the screen. It also holds the power-saving screen.
class UITouchEffect : public Overlay {
public:
    static Ref<UITouchEffect> Instance() { return One<UITouchEffect>("UITouchEffect"); }

    static void SetTouchEffect(bool isShow);  // whether sparks are shown at all
    static void HideTouch();                  // those that fly now

    // The power-saving screen.
    static void Set_SleepMode();  // reads the player's settings anew
    static void SetBlackScreen(bool isBack, bool isDirect);
    static bool IsShowingWaiter();  // whether it is shown
    static void KeepAwake();        // for what waits for the player's thoughts: each frame

    void OnCreate() override;
    void OnUpdate() override;

protected:
    void ShowTouch();
    Ref<Particles> AddEffect();
    void PlaySound();

    Ref<Particles> _particle;  // copied for touches
    std::string touchSoundFile;
    Ref<UISleepBlack> uiSleepBlack;

private:
    std::vector<Ref<Particles>> effectQueue;  // all copies; the hidden ones wait for a touch
};
