#pragma once
#include "engine/base/Color.h"
#include "engine/motion/tweens/Tween.h"

/// Tints the picture or text of its object.
class TweenColor : public Tween {
public:
    Color from, to;

protected:
    void Show(float share) override;
};
