#pragma once
#include <vector>

#include "engine/objects/Component.h"

/// One shake of a camera: how strong and rough it is, how it comes and goes.
struct ShakeInstance {
    float magnitude = 1;
    float roughness = 1;    // random points that it passes in a second
    float fadeIn = 0;       // seconds
    float fadeOut = 1;      // seconds, after `fadeIn` and `hold`
    glm::vec3 move{0.15f};  // units at magnitude 1
    glm::vec3 turn{1};      // degrees at magnitude 1
    float hold = 0;         // seconds at full strength; below 0: until it is stopped
};

/// Shakes its object, as a rule a camera's parent, so that the camera's own moves go on undisturbed. Several
/// shakes add up.
class Shaker : public Component {
public:
    void OnDisable() override;
    void OnLateUpdate() override;

    /// Answers its number for `Stop`.
    int Shake(const ShakeInstance& shake);
    void Stop(int shake, float fadeOut = 0);
    void StopAll(float fadeOut = 0);
    bool IsShaking() const { return !m_shakes.empty(); }

private:
    struct Running {
        int number = 0;
        ShakeInstance spec;
        float age = 0, endsAt = -1;  // seconds
        float way = 0;               // between the two points
        glm::vec3 from[2], to[2];    // for the move and the turn, in the unit ball
    };
    std::vector<Running> m_shakes;
    glm::vec3 m_moved{0}, m_turned{0};  // what it added to its object
    int m_count = 0;
};
