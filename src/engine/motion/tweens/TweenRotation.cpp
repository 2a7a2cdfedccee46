/*
 * Blends the angles first and makes the quaternion afterwards, so that 0 to 360 passes through 180
 * instead of standing still.
 */
#include "engine/motion/tweens/TweenRotation.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TweenRotation, Tween) FIELDS(from, to);

void TweenRotation::Show(float share) {
    GetObject().SetRotation(glm::quat(glm::radians(glm::mix(from, to, share))));
}
