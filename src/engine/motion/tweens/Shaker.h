#pragma once
#include <vector>

#include "engine/objects/Component.h"

/// One shake: how strong and rough it is, how it comes and goes.
struct ShakeInstance {
    float magnitude = 1;
    float roughness = 1;  // random points that it passes in a second
    float fadeIn = 0;     // seconds
    float fadeOut = 1;    // seconds after that
    glm::vec3 move{0};    // units at magnitude 1
    glm::vec3 turn{0};    // degrees at magnitude 1
};

/// Shakes its object. Nobody else moves this while it shakes: a camera that moves by itself stands below it.
class Shaker : public Component {
public:
    void OnDisable() override;  // ends all
    void OnLateUpdate() override;

    /// A shake while it runs.
    struct Running : Counted {
        enum State { FadingIn, FadingOut, Sustained, Inactive };
        State Now() const;
        float Strength() const;  // from 0 to 1
        // Both go on from the present strength. After the first it lasts.
        void StartFadeIn(float seconds);
        void StartFadeOut(float seconds);

        ShakeInstance shake;
        bool lasts = false;  // does not fade out by itself
        bool DeleteOnInactive = true;
        float age = 0;                 // seconds
        float way = 0;                 // from one random point to the next
        glm::vec3 from[2]{}, to[2]{};  // of the move and of the turn, in the unit ball
    };

    Ptr<Running> Shake(const ShakeInstance& shake);  // several add up
    bool IsShaking() const { return !m_shakes.empty(); }
    const std::vector<Ptr<Running>>& Shakes() const { return m_shakes; }

private:
    void Rest();

    std::vector<Ptr<Running>> m_shakes;
    glm::vec3 m_position{0};  // where the object is at rest
    glm::quat m_rotation{1, 0, 0, 0};
};
