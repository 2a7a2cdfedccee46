/*
 * Flies a missile along an arched path and hides it at the end. `Shoot` starts `Fly`, which moves
 * the object once a frame and has `PointAlong` turn the picture. `ArrowSpeedRoutine` runs beside
 * it and only changes `m_ramp`, the factor that `Fly` reads in each step.
 */
#include "battle/show/effects/ArrowObject.h"

#include <numbers>

#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(ArrowObject, Component) FIELDS(missileSpeedModifier, arc, picture) HANDLERS(SpeedUp);

float ArrowObject::FlightSeconds(const std::string& name, float distance, float hitTH, float nSpeed) {
    auto missile = UtilFunction::FindChildByComponent<ArrowObject>(ResManager::GetResPrefab(name));
    float speed = nSpeed * (missile ? missile->missileSpeedModifier : 1);
    // Distance 10, threshold 1 and speed 18 give half a second; a speed of zero gives 0, as `Fly`
    // then ends at once.
    return speed > 0 ? std::max(0.f, distance - hitTH) / speed : 0;
}

void ArrowObject::Shoot(glm::vec3 tgtPos, float hitTH, float nSpeed) {
    // Ends an earlier flight and its ramp, so that no two routines move one missile.
    StopAllRoutines();
    m_ramp = 1;
    StartRoutine(Fly(tgtPos, hitTH, nSpeed * missileSpeedModifier));
}

Routine ArrowObject::Fly(glm::vec3 targetPos, float hitThreshold, float speed) {
    const glm::vec3 startPos = GetObject().WorldPosition();
    const float totalDist = glm::distance(startPos, targetPos);
    auto placeAfter = [&](float way) {
        float t = way / totalDist;
        // The arch is zero at both ends and highest at half way: an `arc` of 0.25 over 8 units
        // rises 2.
        return glm::mix(startPos, targetPos, t) + glm::vec3(0, 4 * t * (1 - t) * arc * totalDist, 0);
    };
    for (float way = 0; speed > 0 && totalDist - way > hitThreshold; way += speed * m_ramp * Clock::Delta()) {
        GetObject().SetWorldPosition(placeAfter(way));
        PointAlong(placeAfter(way), placeAfter(way + 0.1f));
        co_await NextFrame();
    }
    GetObject().SetActive(false);
}

void ArrowObject::PointAlong(glm::vec3 from, glm::vec3 to) {
    Ref<Board> board = GetObject().FindAbove<Board>();
    Ref<BoardCamera> camera = board ? BoardCamera::Showing(*board) : nullptr;
    if (!picture || !camera) return;
    glm::vec2 seen = camera->ToScreen(to) - camera->ToScreen(from);
    picture->SetAngle(glm::degrees(std::atan2(-seen.x, seen.y)));
}

Routine ArrowObject::ArrowSpeedRoutine() {
    constexpr float QUARTER = std::numbers::pi_v<float> / 2;
    for (float t = 0; t < 1; t += Clock::Delta()) {
        m_ramp = std::sin(std::sin(t * QUARTER) * QUARTER);
        co_await NextFrame();
    }
    m_ramp = 1;
}
