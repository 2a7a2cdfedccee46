#pragma once
#include "engine/base/Color.h"
#include "engine/objects/Component.h"

/// Draws a line around the `TextOnBoard` of its object.
class ZP_VFX_TextOutline : public Component {
public:
    void OnEnable() override { DrawText(); }
    void DrawText();
    void AutoDead();  // for clips: no line until the object is shown again

protected:
    float pixelSize = 2;  // of a font that is 32 high
    Color outlineColor{0, 0, 0, 1};
};
