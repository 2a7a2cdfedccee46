/*
 * Each round goes from startPos to a random toPos and back, then picks a new one.
 */
#include "framework/components/Wiggle.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(Wiggle, Component) FIELDS(curve, distance, speed);

void Wiggle::OnStart() {
    startPos = GetObject().Position();
    randomToPos();
}

void Wiggle::randomToPos() {
    toPos = startPos;
    // A distance of 2 gives an offset between -2 and 2 on that axis.
    for (int axis = 0; axis < 3; ++axis) toPos[axis] += Random::Range(-1.f, 1.f) * distance[axis];
    timeStart = Clock::GameTime();
}

void Wiggle::OnDisable() {
    // Only after a move, as startPos is not known before OnStart.
    if (std::exchange(m_isAway, false)) GetObject().SetPosition(startPos);
}

void Wiggle::OnUpdate() {
    if (speed <= 0) return;
    float share = static_cast<float>(Clock::GameTime() - timeStart) / speed;
    if (share > 1) return randomToPos();
    // With a straight curve, shares of 0.25 and 0.75 both give half the way.
    float way = curve.Evaluate(share) * 2;
    m_isAway = true;
    GetObject().SetPosition(glm::mix(startPos, toPos, Clamp01(share < 0.5f ? way : 2 - way)));
}
