#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class UIFX_TweenTransform;

/// A field on which something flies to where a finger touches it.
class SampleFlight : public Component, public ClickHandler {
public:
    void OnClick(const Pointer& pointer) override;

protected:
    Ref<UIFX_TweenTransform> m_star;
};
