#pragma once
#include <glm/vec2.hpp>
#include "engine/objects/Component.h"

/// A layer of a screen that moves with another object, but less far.
class ZP_UIFX_ObjParallaxMove : public Component {
public:
    void OnCreate() override;
    void OnUpdate() override;

protected:
    float ParallaxFactor = 4;  // so many times less; with 0 it stands still
    bool TopDownHold = false;  // only sideways
    Ref<Object> TargetObject;

private:
    glm::vec2 OriginalPos{0};
};
