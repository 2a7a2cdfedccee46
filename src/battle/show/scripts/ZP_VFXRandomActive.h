#pragma once
#include "engine/objects/Component.h"

/// Its object is shown only now and then.
class ZP_VFXRandomActive : public Component {
public:
    void OnEnable() override { SetActiveFX(); }
    void SetActiveFX();

protected:
    float ActivePercent = 30;
};
