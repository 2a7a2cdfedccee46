/*
 * Smoothing and random helpers for motion: a spring that follows a target, an arc between two
 * directions, and random points in a ball. The spring's only memory is the velocity that the
 * caller keeps, one for each thing that moves.
 */
#include "engine/motion/tweens/Smooth.h"

#include <glm/geometric.hpp>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"

float SmoothDamp(float current, float target, float& velocity, float seconds, float delta) {
    if (delta <= 0) return current;
    // A critically damped spring, solved exactly for this step: the same way at every frame length.
    float pull = 2 / std::max(seconds, 0.0001f);
    // From 0 to 10 with seconds 1 and delta 0.5: pull is 2, fade 0.368, push -10. The velocity
    // becomes 7.36 and the result 2.64.
    float fade = std::exp(-pull * delta);
    float distance = current - target;
    float push = (velocity + pull * distance) * delta;
    velocity = (velocity - pull * push) * fade;
    return target + (distance + push) * fade;
}

glm::vec2 SmoothDamp(glm::vec2 current, glm::vec2 target, glm::vec2& velocity, float seconds, float delta) {
    for (int i = 0; i < 2; ++i) current[i] = SmoothDamp(current[i], target[i], velocity[i], seconds, delta);
    return current;
}

glm::vec3 SmoothDamp(glm::vec3 current, glm::vec3 target, glm::vec3& velocity, float seconds, float delta) {
    for (int i = 0; i < 3; ++i) current[i] = SmoothDamp(current[i], target[i], velocity[i], seconds, delta);
    return current;
}

glm::vec3 Slerp(glm::vec3 from, glm::vec3 to, float share) {
    share = Clamp01(share);
    float fromLength = glm::length(from), toLength = glm::length(to);
    // A zero vector has no direction, and dividing by its length would fail.
    if (fromLength == 0 || toLength == 0) return glm::mix(from, to, share);
    glm::vec3 a = from / fromLength, b = to / toLength;
    // Rounding can bring the product just above 1, where acos has no result.
    float angle = std::acos(glm::clamp(glm::dot(a, b), -1.f, 1.f));
    float sine = std::sin(angle);
    // The sine is near 0 for equal and for opposite directions; the angle tells them apart. Both
    // leave before the division by it.
    if (sine < 0.0001f && angle < 1) return glm::mix(from, to, share);  // the same direction
    if (sine < 0.0001f) {                                               // opposite ones: any way round
        // The helper axis must not lie along a, or the cross product would vanish. The new b is at
        // right angles to a, so the arc reaches -a at share 1.
        glm::vec3 side = std::abs(a.y) < 0.9f ? glm::vec3(0, 1, 0) : glm::vec3(1, 0, 0);
        b = glm::normalize(glm::cross(a, side));
        glm::vec3 direction = std::cos(share * angle) * a + std::sin(share * angle) * b;
        return direction * glm::mix(fromLength, toLength, share);
    }
    // Half way through a right angle both weigh 0.707; lengths 1 and 3 give 2.
    glm::vec3 direction = (std::sin((1 - share) * angle) * a + std::sin(share * angle) * b) / sine;
    return direction * glm::mix(fromLength, toLength, share);
}

glm::vec3 RandomInSphere() {
    // Points outside the ball are drawn again, since pulling them in would crowd the surface.
    for (;;) {
        glm::vec3 point(Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f));
        if (glm::dot(point, point) <= 1) return point;
    }
}
