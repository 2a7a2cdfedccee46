/*
 * Shakes an object around its rest pose and hands out each shake as a shared object, through which
 * its holder can fade it in or out later. Strength follows from the age of a shake and its fade
 * times, so fading anew means moving the age. Late updates add up all shakes on top of the pose
 * stored when the first began.
 */
#include "engine/motion/tweens/Shaker.h"

#include "engine/base/Clock.h"
#include "engine/motion/tweens/Smooth.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(Shaker, Component);

// Derived from the age at each call; also a shake that lasts fades in first.
Shaker::Running::State Shaker::Running::Now() const {
    if (age < shake.fadeIn) return FadingIn;
    if (lasts) return Sustained;
    return age < shake.fadeIn + shake.fadeOut ? FadingOut : Inactive;
}

float Shaker::Running::Strength() const {
    State state = Now();
    if (state == FadingIn) return age / shake.fadeIn;
    // The last comparison gives 1 when sustained and 0 when inactive.
    return state == FadingOut ? 1 - (age - shake.fadeIn) / shake.fadeOut : state == Sustained;
}

void Shaker::Running::StartFadeIn(float seconds) {
    // Sets the age at which the new ramp has the present strength, so this must precede the new
    // fadeIn. Strength 0.5 over 2 s gives age 1.
    age = Strength() * seconds;
    shake.fadeIn = seconds;
    lasts = true;
}

void Shaker::Running::StartFadeOut(float seconds) {
    // With fadeIn 1, strength 0.5 and 2 s, the age becomes 2, where the strength is again 0.5.
    // With 0 seconds it is inactive at once.
    age = shake.fadeIn + (1 - Strength()) * seconds;
    shake.fadeOut = seconds;
    lasts = false;
}

// Answers an empty pointer while the component is inactive.
Ptr<Shaker::Running> Shaker::Shake(const ShakeInstance& shake) {
    if (!IsActive()) return {};
    if (m_shakes.empty()) {
        m_position = GetObject().Position();
        m_rotation = GetObject().Rotation();
    }
    Ptr<Running> running = m_shakes.emplace_back(New<Running>());
    running->shake = shake;
    for (auto& point : running->to) point = RandomInSphere();
    return running;
}

void Shaker::OnLateUpdate() {
    if (m_shakes.empty()) return;
    glm::vec3 move{0}, turn{0};
    for (auto& each : m_shakes) {
        Running& running = *each;
        const ShakeInstance& shake = running.shake;
        running.age += Clock::Delta();
        running.way += Clock::Delta() * shake.roughness;
        if (running.way >= 1) {
            running.way -= std::floor(running.way);
            for (int i = 0; i < 2; ++i) running.from[i] = std::exchange(running.to[i], RandomInSphere());
        }
        float strength = running.Strength() * shake.magnitude;
        float share = glm::smoothstep(0.f, 1.f, running.way);
        move += strength * shake.move * glm::mix(running.from[0], running.to[0], share);
        turn += strength * shake.turn * glm::mix(running.from[1], running.to[1], share);
    }
    // A shake that is not to be deleted stays at strength 0, can be faded in again, and keeps
    // IsShaking true.
    std::erase_if(m_shakes, [](auto& r) { return r->DeleteOnInactive && r->Now() == Running::Inactive; });
    if (m_shakes.empty()) return Rest();
    GetObject().SetPosition(m_position + move);
    GetObject().SetRotation(m_rotation * glm::quat(glm::radians(turn)));
}

void Shaker::OnDisable() {
    // Without shakes the stored pose may be out of date and must not be applied.
    if (!m_shakes.empty()) Rest();
    m_shakes.clear();
}

void Shaker::Rest() {
    GetObject().SetPosition(m_position);
    GetObject().SetRotation(m_rotation);
}
