#pragma once
#include "engine/objects/Component.h"

/// Makes the button of its object a little smaller while it is held down, in place of another picture.
class ButtonHitScale : public Component {
public:
    void OnCreate() override;

protected:
    float scaleDown = 0.95f;
};
