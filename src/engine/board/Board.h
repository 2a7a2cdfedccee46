#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/Color.h"
#include "engine/board/Layers.h"
#include "engine/objects/Component.h"

class BoardCamera;
class BoardCollider;
class BoardPart;

/// A line that looks for what it meets.
struct Ray {
    glm::vec3 from{0}, direction{0, 0, 1};  // the direction is 1 long
};

struct RayHit {
    Ref<BoardCollider> collider;  // empty: nothing was met
    glm::vec3 point{0};
    float distance = 0;

    explicit operator bool() const { return static_cast<bool>(collider); }
};

/// A piece of space: what stands below its object is seen by the cameras there, and by no others. x goes to
/// the right, y up, z away from who looks. Its origin is the world's, and its unit the world's, wherever on
/// the screen its object may stand.
///
/// It brings touches that no screen takes to the colliders below it: the nearest object upwards from a
/// collider that has a PressHandler or a ClickHandler is told, as on screens.
class Board : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnPlaced() override;
    void OnDisable() override;

    /// The nearest thing on the way.
    RayHit Cast(const Ray& ray, float length = 1000, uint32_t layers = Layers::ALL) const;
    /// What a touch at this point of the window meets through the camera that is drawn last there.
    RayHit Pick(glm::vec2 pixels, uint32_t layers = Layers::ALL) const;

    /// Off while touches are none of its business.
    bool TakesTouches() const { return m_TakesTouches; }
    void SetTakesTouches(bool takes) { m_TakesTouches = takes; }

    /// The light on everything that stands in space, in all boards.
    static Color AmbientLight();
    static void SetAmbientLight(const Color& color);

protected:
    bool m_TakesTouches = true;

private:
    struct Touching {
        int64_t finger = 0;
        Ref<Object> pressed;  // the object with the collider
    };
    void StandAtOrigin();

    std::vector<Touching> m_touching;
    bool m_isMoved = false;
};
