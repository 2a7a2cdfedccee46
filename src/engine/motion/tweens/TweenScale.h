#pragma once
#include "engine/motion/tweens/Tween.h"

/// Grows or shrinks its object.
class TweenScale : public Tween {
public:
    glm::vec3 from{1}, to{1};

protected:
    void Show(float share) override;
};
