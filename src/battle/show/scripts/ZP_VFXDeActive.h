#pragma once
#include "engine/objects/Component.h"

/// Hides its object so many seconds after it was shown: the end of an effect.
class ZP_VFXDeActive : public Component {
public:
    void OnEnable() override;

protected:
    float VFXDeActiveTime = 1;
    Ref<Object> VFXActiveSubObj;  // a part that comes later; may be empty
    float VFXSubOBJActiveTime = 0.5f;
};
