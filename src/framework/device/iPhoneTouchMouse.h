#pragma once
#include "engine/objects/Component.h"

/// Follows the mouse, or the finger that moved last, for `iPhoneInput`.
class iPhoneTouchMouse : public Component {
public:
    static void ResetTouch();

    void OnCreate() override;
    void OnUpdate() override;
};
