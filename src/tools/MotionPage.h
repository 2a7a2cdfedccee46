#pragma once
#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Portrait.h"
#include "engine/motion/tweens/Shaker.h"
#include "framework/components/NumberAction.h"
#include "framework/components/NumberText.h"

/// Shows what the engine can move: the face of a hero, two units that fight, numbers that count, tweens and
/// particles.
class MotionPage : public Component {
protected:
    void OnFace(const std::string& animation);
    void OnUnit(const std::string& trigger);
    void OnFall();
    void OnBlow();
    void OnLightsEnded();

    Ref<Portrait> m_Portrait;
    Ref<Animator> m_Left, m_Right;
    Ref<Particles> m_Sparks, m_Lights;
    Ref<Shaker> m_Ground;
    Ref<NumberText> m_Damage;   // of all blows
    Ref<NumberAction> m_Coins;  // for the last one

private:
    int m_blows = 0;
};

/// On a unit: passes on that its blow lands.
class MotionPageUnit : public Component {
protected:
    void event_startattack() { blow.Raise(); }

    Event<> blow;
};
