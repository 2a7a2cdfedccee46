/*
 * Drives place, angle and scale from one clock, `aniTime`. OnUpdate turns it into a share of the
 * pass from 0 to 1, and setPositionCurve reads the curves at that share. Restart begins a new pass
 * from `StartPosition`.
 */
#include "ui/effects/UIFX_TweenTransform.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

using AnyPlayType = UIFX_TweenTransform::AnyPlayType;
ENUM_NAMES(AnyPlayType, Once, PingPong, Loop);
COMPONENT(UIFX_TweenTransform, Component)
FIELDS(StartPosition, TargetPosition, tweenTime, motionPlay, resetStart, positionCurveX, positionCurveY,
       useYcurve, rotationCurve, useRotation, ratationAngle, scaleCurveX, scaleCurveY, useScale);

void UIFX_TweenTransform::OnCreate() {
    Restart();
}

void UIFX_TweenTransform::OnEnable() {
    if (resetStart) Restart();
}

void UIFX_TweenTransform::Restart() {
    settingPosition("startPos");
    aniTime = 0;
    curveReverse = false;
}

void UIFX_TweenTransform::OnUpdate() {
    // A finished `Once` rests here, while the other modes have set the clock back to 0. A
    // `tweenTime` of 0 also returns here, before it could be divided by.
    if (aniTime >= tweenTime) return;
    aniTime += Clock::Delta();
    // The last frame may overshoot: 1.05 of 1 second still gives 1, so the pass ends exactly on
    // the curve's end.
    float share = std::min(aniTime / tweenTime, 1.f);
    // On the way back a share of 0.25 reads the curves at 0.75.
    setPositionCurve(curveReverse ? 1 - share : share);
    if (aniTime < tweenTime || motionPlay == AnyPlayType::Once) return;
    aniTime = 0;
    if (motionPlay == AnyPlayType::PingPong) curveReverse = !curveReverse;
}

void UIFX_TweenTransform::setPositionCurve(float t) {
    glm::vec2 way = TargetPosition - StartPosition;
    const Curve& upright = useYcurve ? positionCurveY : positionCurveX;
    GetObject().SetPosition({positionCurveX.Evaluate(t) * way.x, upright.Evaluate(t) * way.y, 0});
    if (useRotation) GetObject().SetAngle(rotationCurve.Evaluate(t) * ratationAngle);
    if (useScale) GetObject().SetScale({scaleCurveX.Evaluate(t), scaleCurveY.Evaluate(t), 1});
}

// Another key gives null, and the callers then change nothing.
glm::vec2* UIFX_TweenTransform::Place(std::string_view setST) {
    return setST == "startPos" ? &StartPosition : setST == "targetPos" ? &TargetPosition : nullptr;
}

void UIFX_TweenTransform::editSetPosition(std::string_view setST) {
    if (glm::vec2* place = Place(setST)) *place = GetObject().Position();
}

void UIFX_TweenTransform::settingPosition(std::string_view setST) {
    if (glm::vec2* place = Place(setST)) GetObject().SetPosition({*place, 0});
}

void UIFX_TweenTransform::resetTransform() {
    GetObject().SetPosition({0, 0, 0});
    GetObject().SetAngle(0);
    GetObject().SetScale({1, 1, 1});
}
