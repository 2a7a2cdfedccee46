#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "engine/objects/Routine.h"

/// Follows a goal softly: for a while whatever the distance, then until it is nearly there.
class CameraGlide {
public:
    float fallowTime;  // seconds

    explicit CameraGlide(float seconds) : fallowTime(seconds) {}
    void Start();
    void Stop();
    bool IsRunning() const { return m_timeLeft > 0 || bLastFixed; }
    /// Where it is after this frame; call it only while it runs.
    glm::vec3 Step(glm::vec3 from, glm::vec3 goal);

private:
    float m_timeLeft = 0;
    bool bLastFixed = false;  // closes in
    glm::vec3 velocity{0};
};

/// A rush that slows to a quarter of its `pace` (shares of the way in a second) towards its end.
Routine RushTo(glm::vec3 from, glm::vec3 to, float pace, std::function<void(glm::vec3)> place);
