/*
 * Each frame compares the direction of gravity with that of the frame before, pushes the object by
 * the difference, then lets SmoothDamp draw it back towards TargetPosition. Its depth is kept.
 */
#include "battle/show/scripts/ZP_UIFX_ObjAccelerometer.h"

#include "engine/base/Clock.h"
#include "engine/device/Tilt.h"
#include "engine/motion/tweens/Smooth.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_UIFX_ObjAccelerometer, Component)
FIELDS(moveSpeed, AccAmount, TargetPosition, movSmoothTime) NEEDS(TargetPosition);

static glm::vec3 WayDown() {
    glm::vec3 pull = Device::Acceleration();
    // A zero vector has no direction, and normalizing it would divide by zero.
    return pull == glm::vec3(0) ? pull : glm::normalize(pull);
}

void ZP_UIFX_ObjAccelerometer::OnStart() {
    // Keeps the first frame from taking the whole pull as a tilt.
    befAcc = WayDown();
}

void ZP_UIFX_ObjAccelerometer::OnUpdate() {
    glm::vec2 tilt = WayDown() - std::exchange(befAcc, WayDown());
    glm::vec3 place = GetObject().WorldPosition();
    glm::vec2 swayed = glm::vec2(place) + tilt * glm::vec2(1, 0.5f) * moveSpeed * AccAmount * Clock::Delta();
    glm::vec2 rest = TargetPosition->WorldPosition();
    GetObject().SetWorldPosition(
        {SmoothDamp(swayed, rest, acVelocity, movSmoothTime, Clock::Delta()), place.z});
}
