#pragma once
#include "engine/objects/Component.h"

class Tween;

/// Plays a tween again and again, with a rest in between.
class UITweenLoop : public Component {
public:
    void OnEnable() override;

protected:
    Routine playTweenCR();

    float _LoopDuration = 1;  // seconds of game time from one beginning to the next
    Ref<Tween> _TweenObj;
};
