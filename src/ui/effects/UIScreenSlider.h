#pragma once
#include "engine/objects/Component.h"

/// Slides its object in and out sideways, always at the same speed: real time.
class UIScreenSlider : public Component {
public:
    // Places are x positions of the object.
    void InitPos(float inStartX, float inEndX, float outStartX, float outEndX);
    void SlideIn() { Start(_inStartX, _inEndX); }
    void SlideOut() { Start(_outStartX, _outEndX); }

protected:
    void Start(float startX, float endX);
    void SetX(float x);
    Routine Slide(float startX, float endX);

    float _inStartX = 0, _inEndX = 0, _outStartX = 0, _outEndX = 0;
    float _slideTime = 0.25f;  // seconds
};
