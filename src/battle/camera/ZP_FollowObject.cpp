/*
 * Works out a goal from the target's place on each update, moves there at once or by a share of
 * the way, then turns to the target.
 */
#include "battle/camera/ZP_FollowObject.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_FollowObject, Component)
FIELDS(TargetObject, followDistance, followHeight, smoothedFollow, smoothSpeed, useFixedLookDirection,
       fixedLookDirection);

void ZP_FollowObject::OnUpdate() {
    if (!TargetObject) return;
    const glm::vec3 place = GetObject().WorldPosition(), target = TargetObject->WorldPosition();
    const glm::vec3 way = useFixedLookDirection ? fixedLookDirection : target - place;
    // A zero direction has no length to divide by, so the target's own place serves instead.
    glm::vec3 goal = way == glm::vec3(0) ? target : target - glm::normalize(way) * followDistance;
    goal.y = target.y + followHeight;
    // At 0.02 seconds and speed 5 it covers 0.1 of the way; the clamp keeps a long frame from
    // overshooting.
    GetObject().SetWorldPosition(
        glm::mix(place, goal, smoothedFollow ? Clamp01(Clock::Delta() * smoothSpeed) : 1));
    TurnTowards(GetObject(), target);
}
