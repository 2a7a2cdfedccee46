/*
 * Shakes an object by random offsets around a remembered rest pose. The first shake stores that
 * pose, and each late update sets the object to it plus the sum of the running shakes, so offsets
 * never pile up from frame to frame. While it shakes, other moves of the object are overwritten;
 * the end of the last shake or disabling puts the pose back.
 */
#include "engine/motion/Shaker.h"

#include "engine/base/Clock.h"
#include "engine/motion/Smooth.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(Shaker, Component);

void Shaker::Shake(const ShakeInstance& shake) {
    if (!IsActive()) return;
    // Taken only when nothing shakes, or a displaced pose would become the rest.
    if (m_shakes.empty()) {
        m_position = GetObject().Position();
        m_rotation = GetObject().Rotation();
    }
    Running running{shake, 0, 0, {}, {}};
    for (auto& point : running.to) point = RandomInSphere();
    m_shakes.push_back(running);
}

void Shaker::OnLateUpdate() {
    if (m_shakes.empty()) return;
    glm::vec3 move{0}, turn{0};
    for (Running& running : m_shakes) {
        const ShakeInstance& shake = running.shake;
        running.age += Clock::Delta();
        running.way += Clock::Delta() * shake.roughness;
        // At 1.25 it goes on from 0.25, and the old target becomes the start, so the path has no
        // jump.
        if (running.way >= 1) {
            running.way -= std::floor(running.way);
            for (int i = 0; i < 2; ++i) running.from[i] = std::exchange(running.to[i], RandomInSphere());
        }
        // With 1 s in and 2 s out, the strength is 0.5 at age 0.5, 0.5 again at 2, and 0 at 3.
        float strength = running.age < shake.fadeIn ? running.age / shake.fadeIn
                         : shake.fadeOut > 0        ? 1 - (running.age - shake.fadeIn) / shake.fadeOut
                                                    : 0;
        strength = std::max(strength, 0.f) * shake.magnitude;
        float share = glm::smoothstep(0.f, 1.f, running.way);
        move += strength * shake.move * glm::mix(running.from[0], running.to[0], share);
        turn += strength * shake.turn * glm::mix(running.from[1], running.to[1], share);
    }
    std::erase_if(m_shakes, [](auto& r) { return r.age >= r.shake.fadeIn + r.shake.fadeOut; });
    if (m_shakes.empty()) return Rest();
    GetObject().SetPosition(m_position + move);
    GetObject().SetRotation(m_rotation * glm::quat(glm::radians(turn)));
}

void Shaker::OnDisable() {
    if (!m_shakes.empty()) Rest();
    m_shakes.clear();
}

void Shaker::Rest() {
    GetObject().SetPosition(m_position);
    GetObject().SetRotation(m_rotation);
}
