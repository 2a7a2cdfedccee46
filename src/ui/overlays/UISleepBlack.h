#pragma once
#include "engine/objects/Component.h"

class Image;
class Slider;
class UITouchSlider;

/// The power-saving screen: after a while without a touch it comes down over everything, silences the game
/// and has it draw less often. `SleepTexts` says what lies below it. A click or a key wakes the game; a
/// finger, which may have come there by chance, draws a slider to its end. `UITouchEffect` holds it.
class UISleepBlack : public Component {
public:
    void Set_SleepMode();                             // reads the player's settings anew
    void SetBlackScreen(bool isBack, bool isDirect);  // `isDirect`: without the motion
    void KeepAwake();                                 // as if the player had just touched it
    bool IsShowingWaiter() const;

    void OnCreate() override;
    void OnUpdate() override;

protected:
    bool IsDue() const;
    bool IsKeptAwake() const;
    void SetSlow(bool isSlow);
    void Slider_OnChange(Slider& slider);
    Routine Slide(bool isBack, float seconds);

    Ref<Object> blackPanel;
    Ref<UITouchSlider> touchSlider;
    std::vector<Ref<Image>> listSleepmodeLogo;
    float check_sliderValue = 0.8f;  // beyond it the game wakes
    float m_MaxAniTime = 1;          // seconds of its motion

private:
    float m_idleSeconds = 0;  // until it comes; 0: never
    float m_touchTime = 0;    // on the LogTime clock
    int m_changeFrame = -1;   // in which it came or went last
    bool m_isSleeping = false;
    int m_awakeRate = 0;  // frames in a second before it came; 0: they are as they were
    Ptr<RunningRoutine> m_sliding;
};
