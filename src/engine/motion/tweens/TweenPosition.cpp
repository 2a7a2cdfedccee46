/*
 * Sets the object's position to the linear blend of two points.
 */
#include "engine/motion/tweens/TweenPosition.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TweenPosition, Tween) FIELDS(from, to);

void TweenPosition::Show(float share) {
    GetObject().SetPosition(glm::mix(from, to, share));
}
