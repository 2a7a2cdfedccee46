#pragma once
#include <glm/vec3.hpp>

#include "engine/objects/Component.h"

/// A missile in flight; it hides itself when it arrives. It tells nobody: the attack keeps its own time, by
/// `FlightSeconds`, and so never waits for one that is lost.
class ArrowObject : public Component {
public:
    /// Of a missile of that template.
    static float FlightSeconds(const std::string& name, float distance, float hitTH, float nSpeed);

    /// From where it stands. It has arrived when it is nearer than `hitTH`.
    void Shoot(glm::vec3 tgtPos, float hitTH, float nSpeed);
    /// For clips: it begins slowly, and has its full speed after a second.
    void SpeedUp() { StartRoutine(ArrowSpeedRoutine()); }

protected:
    float missileSpeedModifier = 1;  // its share of the speed of a shot
    float arc = 0;                   // how high it rises, as a share of its way
    Ref<Object> picture;             // points up, and is turned the way it is seen to fly

private:
    Routine Fly(glm::vec3 targetPos, float hitThreshold, float speed);
    Routine ArrowSpeedRoutine();
    void PointAlong(glm::vec3 from, glm::vec3 to);

    float m_ramp = 1;
};
