#pragma once
#include "engine/motion/tweens/Tween.h"

/// Turns its object. Degrees around x, y and z, so that a full turn is one.
class TweenRotation : public Tween {
public:
    glm::vec3 from{0}, to{0};

protected:
    void Show(float share) override;
};
