#pragma once
#include "engine/objects/Component.h"

/// Keeps its object turned to a target.
class ZP_CameraLookAt : public Component {
public:
    Ref<Object> LookAtTarget;
    bool LookAt = true;

    void TartgetLoock();

    void OnUpdate() override;
};
