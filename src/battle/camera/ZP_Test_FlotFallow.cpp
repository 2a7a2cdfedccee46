/*
 * Moves its object between depth 0 and InitOffSetZ. The flag picks the goal, and OnUpdate steps
 * there while the glide runs.
 */
#include "battle/camera/ZP_Test_FlotFallow.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_Test_FlotFallow, Component) FIELDS(InitOffSetZ);

glm::vec3 ZP_Test_FlotFallow::At(float depth) const {
    return {glm::vec2(GetObject().Position()), depth};
}

void ZP_Test_FlotFallow::SetZoomPostion(bool back, bool direct) {
    bRunningZoom = !back;
    // The goal depends on bRunningZoom, so the flag has to be set before this.
    if (direct) GetObject().SetPosition(Goal());
    m_glide.Start();
}

void ZP_Test_FlotFallow::OnUpdate() {
    if (m_glide.IsRunning()) GetObject().SetPosition(m_glide.Step(GetObject().Position(), Goal()));
}

void ZP_Test_FlotFallow::DeadZoom() {
    constexpr float DEPTH = 14;
    // A running glide would write the position in OnUpdate too and pull against the routine.
    m_glide.Stop();
    StartRoutine(FinishZoomLerpToPoint(At(DEPTH)));
}

Routine ZP_Test_FlotFallow::FinishZoomLerpToPoint(glm::vec3 target) {
    return RushTo(GetObject().Position(), target, 12.5f,
                  [this](glm::vec3 at) { GetObject().SetPosition(at); });
}
