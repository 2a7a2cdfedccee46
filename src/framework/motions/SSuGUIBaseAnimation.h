#pragma once
#include "engine/motion/MotionTime.h"
#include "framework/motions/SSMotion.h"

/// Base of motions of the rectangle that they stand on: it runs straight from one place to another. Real
/// time, so that it also moves while the game stands still.
class SSuGUIBaseAnimation : public SSMotion {
public:
    static constexpr float COMMON_TIME = 0.25f;
    float TimeShow() override { return COMMON_TIME; }
    float TimeShowBack() override { return COMMON_TIME; }
    float TimeHide() override { return COMMON_TIME; }
    float TimeHideBack() override { return COMMON_TIME; }

    void OnStart() override;  // a scene run by itself shows itself
    void OnUpdate() override;

protected:
    void Begin(AnimType state);
    void Slide(AnimType state, glm::vec2 from, glm::vec2 to);
    virtual void Show(float share);  // as it is after that share of the time

private:
    glm::vec2 m_Start{0}, m_End{0};
    MotionTime m_Time;
    float m_passed = 0;  // seconds
};
