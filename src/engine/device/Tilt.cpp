/*
 * Keeps one vector, at first pointing down, and lends it out by reference.
 */
#include "engine/device/Tilt.h"

#include "engine/base/Static.h"

glm::vec3& Device::Acceleration() {
    struct Pull {
        glm::vec3 way{0, -1, 0};
    };
    static Static<Pull> s_pull;
    return s_pull->way;
}
