#pragma once
#include "engine/objects/Component.h"

/// Lets the clips of an effect slow the game down, and give it its speed back.
class ZP_VFX_TimeScaleAnim : public Component {
public:
    void OnEnable() override;
    void SetTimeScale(float range);
    void ResetTimeScale();

protected:
    float baseTimeScale = 1;  // a game that is faster may have been given another speed meanwhile

private:
    float refTimescale = 1;
};
