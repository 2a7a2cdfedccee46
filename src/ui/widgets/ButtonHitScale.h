#pragma once
#include "engine/objects/Component.h"

/// Makes the button of its object a little smaller while it is held down. The button then keeps its colour.
class ButtonHitScale : public Component {
public:
    void OnCreate() override;

protected:
    float scaleDown = 0.95f;
};
