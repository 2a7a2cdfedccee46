#pragma once
#include "engine/objects/Component.h"

/// Lets clips fade all elements of a screen below its object.
class ZP_UI_CanvasColor : public Component {
public:
    void FadeIn(float duration) { Fade(0, 1, duration); }
    void FadeOut(float duration) { Fade(1, 0, duration); }
    void SetcRendAlpha(float val);

private:
    void Fade(float from, float to, float duration);
};
