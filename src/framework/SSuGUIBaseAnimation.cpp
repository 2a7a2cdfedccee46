/*
 * Moves a screen by its offset over a stretch of real time. Begin() records state, start and
 * length, Slide() adds the two ends, and OnUpdate() mixes between them until the time is up and
 * the state is NO_ANIM again.
 */
#include "framework/SSuGUIBaseAnimation.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "framework/SSSceneManager.h"

COMPONENT(SSuGUIBaseAnimation, SSMotion);

void SSuGUIBaseAnimation::OnStart() {
    if (!SSSceneManager::Instance()) PlayShow();
}

void SSuGUIBaseAnimation::Begin(AnimType state, float time) {
    m_State = state;
    m_Time = Clock::RealTime();
    m_MaxTime = time;
}

void SSuGUIBaseAnimation::Slide(AnimType state, glm::vec2 from, glm::vec2 to) {
    Begin(state, COMMON_TIME);
    m_Start = from;
    m_End = to;
    // Placed at once, not first at the next update.
    SetOffset(from);
}

float SSuGUIBaseAnimation::Passed() const {
    return static_cast<float>(Clock::RealTime() - m_Time);
}

void SSuGUIBaseAnimation::OnUpdate() {
    if (m_State == AnimType::NO_ANIM) return;
    SetOffset(glm::mix(m_Start, m_End, Clamp01(Passed() / m_MaxTime)));
    if (Passed() >= m_MaxTime) m_State = AnimType::NO_ANIM;
}
