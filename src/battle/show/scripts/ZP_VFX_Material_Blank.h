#pragma once
#include "engine/motion/Curve.h"
#include "engine/objects/Component.h"

/// Runs one number of its object's material along a curve of seconds, from whenever the object is shown.
class ZP_VFX_Material_Blank : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;
    void setPositionCurve(float value);

protected:
    std::string blankName = "_Blank";
    Curve matAlpha;
    float initBlankValue = 0;

private:
    float aniTime = 0;
};
