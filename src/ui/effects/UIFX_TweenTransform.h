#pragma once
#include <glm/vec2.hpp>
#include <string_view>

#include "engine/motion/Curve.h"
#include "engine/objects/Component.h"

/// Moves, turns and scales its object along curves. The curves for its place give shares of the way from
/// `StartPosition` to `TargetPosition`, but that way always begins at the parent's pivot: leave
/// `StartPosition` at 0,0 unless the object shall jump. The one for turning gives shares of `ratationAngle`,
/// the last ones the scale itself.
class UIFX_TweenTransform : public Component {
public:
    enum class AnyPlayType { Once, PingPong, Loop };

    // For pages on which motions are tried out. `setST` is "startPos" or "targetPos".
    void editSetPosition(std::string_view setST);  // that is where it stands now
    void settingPosition(std::string_view setST);  // puts it there
    void resetTransform();                         // to its parent's pivot, upright and unscaled

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void setPositionCurve(float t);
    void Restart();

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
    glm::vec2* Place(std::string_view setST);

    float aniTime = 0;  // into this pass
    bool curveReverse = false;
};
