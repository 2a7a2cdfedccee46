#pragma once
#include <glm/vec2.hpp>

#include "engine/motion/Curve.h"
#include "engine/objects/Component.h"

/// Moves, turns and scales its object along curves. A curve gives shares: of the way from `StartPosition` to
/// `TargetPosition`, of `ratationAngle`, and the scale itself. Places count from the parent's pivot.
class UIFX_TweenTransform : public Component {
public:
    enum class AnyPlayType { Once, PingPong, Loop };

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void setPositionCurve(float t);
    void SetStart();

    glm::vec2 StartPosition{0}, TargetPosition{0};
    float tweenTime = 1;  // seconds of game time
    AnyPlayType motionPlay = AnyPlayType::Once;
    bool resetStart = true;  // begins anew whenever it is shown
    Curve positionCurveX, positionCurveY;
    bool useYcurve = false;  // else the first one is for both directions
    Curve rotationCurve;
    bool useRotation = false;
    float ratationAngle = 360;  // degrees
    Curve scaleCurveX, scaleCurveY;
    bool useScale = false;

private:
    float aniTime = 0;  // into this pass
    bool curveReverse = false;
};
