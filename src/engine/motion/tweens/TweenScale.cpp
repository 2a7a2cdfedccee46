/*
 * Sets the object's scale to the blend of two scales, axis by axis.
 */
#include "engine/motion/tweens/TweenScale.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TweenScale, Tween) FIELDS(from, to);

void TweenScale::Show(float share) {
    GetObject().SetScale(glm::mix(from, to, share));
}
