#pragma once
#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Portrait.h"
#include "engine/motion/Shaker.h"

/// Shows what the engine can move: the face of a hero, two units that fight, tweens and particles.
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
};

/// On a unit: passes on that its blow lands.
class MotionPageUnit : public Component {
protected:
    void event_startattack() { blow.Raise(); }

    Event<> blow;
};
