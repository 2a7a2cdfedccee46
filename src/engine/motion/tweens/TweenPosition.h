#pragma once
#include "engine/motion/tweens/Tween.h"

/// Moves its object; positions are those of `Object::Position`.
class TweenPosition : public Tween {
public:
    glm::vec3 from{0}, to{0};

protected:
    void Show(float share) override;
};
