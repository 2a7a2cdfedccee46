#pragma once
#include <glm/vec3.hpp>

#include "engine/objects/Component.h"

/// Keeps its object behind and above a target, looking at it.
class ZP_FollowObject : public Component {
public:
    Ref<Object> TargetObject;
    float followDistance = 5, followHeight = 2;
    bool smoothedFollow = false;
    float smoothSpeed = 5;               // shares of the way in a second
    bool useFixedLookDirection = false;  // else it stays on the side where it is
    glm::vec3 fixedLookDirection{1};

    void OnUpdate() override;
};
