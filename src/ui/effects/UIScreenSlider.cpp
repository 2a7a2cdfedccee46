/*
 * Moves the object's x from one place to another in a routine that follows the real clock; y and z
 * stay.
 */
#include "ui/effects/UIScreenSlider.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(UIScreenSlider, Component)
FIELDS(_inStartX, _inEndX, _outStartX, _outEndX, _slideTime)
HANDLERS(SlideIn, SlideOut);

void UIScreenSlider::InitPos(float inStartX, float inEndX, float outStartX, float outEndX) {
    _inStartX = inStartX;
    _inEndX = inEndX;
    _outStartX = outStartX;
    _outEndX = outEndX;
    SetX(inStartX);
}

void UIScreenSlider::SetX(float x) {
    glm::vec3 position = GetObject().Position();
    GetObject().SetPosition({x, position.y, position.z});
}

void UIScreenSlider::Start(float startX, float endX) {
    // Two slides at once would both set x and pull the object to and fro.
    StopAllRoutines();
    StartRoutine(Slide(startX, endX));
}

Routine UIScreenSlider::Slide(float startX, float endX) {
    double start = Clock::RealTime();
    // A `_slideTime` of 0 skips the loop, and with it the division.
    for (float passed = 0; passed < _slideTime; passed = static_cast<float>(Clock::RealTime() - start)) {
        SetX(std::lerp(startX, endX, passed / _slideTime));
        co_await NextFrame();
    }
    // The last step inside the loop falls short of the end, so the exact place is set here.
    SetX(endX);
}
