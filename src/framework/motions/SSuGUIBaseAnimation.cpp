/*
 * Runs a timed motion: `Begin` or `Slide` sets the state and starts the clock, then each update
 * turns the time passed into a share from 0 to 1 for `Show`. Back at NO_ANIM, updates do nothing
 * and `IsAniFinish` is true.
 */
#include "framework/motions/SSuGUIBaseAnimation.h"

#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(SSuGUIBaseAnimation, SSMotion);

void SSuGUIBaseAnimation::OnStart() {
    // Without a scene manager, nobody else would call `PlayShow`.
    if (!SSSceneManager::Instance()) PlayShow();
}

void SSuGUIBaseAnimation::Begin(AnimType state) {
    m_State = state;
    m_Time.Begin();
    m_passed = 0;
}

void SSuGUIBaseAnimation::Slide(AnimType state, glm::vec2 from, glm::vec2 to) {
    Begin(state);
    m_Start = from;
    m_End = to;
    SetOffset(from);
}

void SSuGUIBaseAnimation::OnUpdate() {
    constexpr bool REAL_TIME = true;
    if (m_State == AnimType::NO_ANIM) return;
    m_passed += m_Time.Passed(REAL_TIME);
    Show(Clamp01(m_passed / COMMON_TIME));
    // Comes after `Show`, which still reads the state in subclasses. A step from 0.24 to 0.26
    // seconds is clamped to share 1, so the motion ends exactly on its target.
    if (m_passed >= COMMON_TIME) m_State = AnimType::NO_ANIM;
}

void SSuGUIBaseAnimation::Show(float share) {
    SetOffset(glm::mix(m_Start, m_End, share));
}
