#pragma once
#include "engine/motion/tweens/Tween.h"

/// Fades the group of its object; without a group, its picture or text.
class TweenAlpha : public Tween {
public:
    float from = 1, to = 1;

protected:
    void Show(float share) override;
};
