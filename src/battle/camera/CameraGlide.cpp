/*
 * Moves a point to its goal in two ways: a damped glide that the caller steps frame by frame, and
 * a routine that rushes along a straight line.
 */
#include "battle/camera/CameraGlide.h"

#include "engine/base/Clock.h"
#include "engine/motion/tweens/Smooth.h"

void CameraGlide::Start() {
    m_timeLeft = fallowTime;
}

void CameraGlide::Stop() {
    m_timeLeft = 0;
    bLastFixed = false;
}

glm::vec3 CameraGlide::Step(glm::vec3 from, glm::vec3 goal) {
    constexpr float NEAR_ENOUGH = 0.01f;
    const glm::vec3 next = SmoothDamp(from, goal, velocity, fallowTime, Clock::Delta());
    bLastFixed = m_timeLeft > 0 || glm::distance(next, goal) >= NEAR_ENOUGH;
    m_timeLeft -= Clock::Delta();
    // Once the time is up and less than 0.01 remains, it lands exactly on the goal.
    return bLastFixed ? next : goal;
}

Routine RushTo(glm::vec3 from, glm::vec3 to, float pace, std::function<void(glm::vec3)> place) {
    for (float share = 0; share < 1;) {
        share += Clock::Delta() * pace * (1 - 0.75f * share);
        // The last share may pass 1, so `to` itself is placed.
        place(share < 1 ? glm::mix(from, to, share) : to);
        co_await NextFrame();
    }
}
