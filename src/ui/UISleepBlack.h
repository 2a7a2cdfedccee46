#pragma once
#include "engine/objects/Component.h"

class Slider;
class UITouchSlider;

/// The power-saving screen: after a while without a touch it comes down over everything and silences the
/// game. The player wakes the game by drawing a slider to its end. `UITouchEffect` holds it.
class UISleepBlack : public Component {
public:
    void Set_SleepMode();                             // reads the player's settings anew
    void SetBlackScreen(bool isBack, bool isDirect);  // `isDirect`: without the motion
    bool IsShowingWaiter() const;

    void OnCreate() override;
    void OnUpdate() override;

protected:
    bool IsDue() const;
    void Slider_OnChange(Slider& slider);
    Routine Slide(bool isBack, float seconds);

    Ref<Object> blackPanel;
    Ref<UITouchSlider> touchSlider;
    float check_sliderValue = 0.8f;  // beyond it the game wakes
    float m_MaxAniTime = 1;          // seconds of its motion

private:
    float m_idleSeconds = 0;  // until it comes; 0: never
    float m_touchTime = 0;    // on the LogTime clock
    bool m_isSleeping = false;
    Ptr<RunningRoutine> m_sliding;
};
