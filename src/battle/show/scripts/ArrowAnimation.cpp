/*
 * Lines the arrows up m_Space apart at creation, then moves each to the right every frame and puts
 * it back at 0 once it has passed the last place.
 */
#include "battle/show/scripts/ArrowAnimation.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ArrowAnimation, Component) FIELDS(m_Space, m_Arrows);

void ArrowAnimation::OnCreate() {
    for (float place = 0; const Ref<Object>& arrow : m_Arrows)
        arrow->SetPosition({m_Space * place++, arrow->Position().y, arrow->Position().z});
}

void ArrowAnimation::OnUpdate() {
    constexpr float UNITS_A_SECOND = 60;
    float width = m_Space * static_cast<float>(std::ssize(m_Arrows) - 1);
    for (const Ref<Object>& arrow : m_Arrows) {
        glm::vec3 place = arrow->Position();
        // Four arrows 50 apart give a width of 150, so one at 151 restarts at 0.
        place.x = place.x > width ? 0 : place.x + UNITS_A_SECOND * Clock::Delta();
        arrow->SetPosition(place);
    }
}
