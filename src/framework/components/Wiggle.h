#pragma once
#include <glm/vec3.hpp>

#include "engine/motion/Curve.h"
#include "engine/objects/Component.h"

/// Moves its object to a random place nearby and back, again and again: a gauge in rage. Disabled, it puts
/// the object back.
class Wiggle : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;

    void randomToPos();  // chooses the next place and starts anew

protected:
    Curve curve;            // 0 to 0.5 is the way there, 0.5 to 1 the way back
    glm::vec3 distance{0};  // the farthest on each axis, in units of the parent
    float speed = 1;        // seconds there and back

private:
    glm::vec3 startPos{0}, toPos{0};
    double timeStart = 0;
    bool m_isAway = false;
};
