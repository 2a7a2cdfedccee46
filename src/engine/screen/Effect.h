#pragma once
#include "engine/objects/Component.h"

/// Base of what changes how the graphic of the same object is drawn.
class Effect : public Component {
public:
    void OnEnable() override { Changed(); }
    void OnDisable() override { Changed(); }

protected:
    void Changed();
};
