#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include "engine/objects/Component.h"

/// Its object sways when the device is tilted, and springs back.
class ZP_UIFX_ObjAccelerometer : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

protected:
    float moveSpeed = 3000, AccAmount = 1;
    Ref<Object> TargetPosition;  // where it rests
    float movSmoothTime = 5;

private:
    glm::vec2 acVelocity{0};
    glm::vec3 befAcc{0};
};
