#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/Color.h"
#include "engine/board/Layers.h"
#include "engine/objects/Component.h"

class BoardCamera;
class BoardCollider;
class BoardPart;
class Material;
class Sprite;
struct Pass;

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
/// the right, y up, z away from who looks. Its origin and its unit are those of the world, wherever on the
/// screen its object may stand.
///
/// It brings touches that no screen takes to the colliders below it: the nearest object upwards from a
/// collider that has a PressHandler or a ClickHandler is told, as on screens.
class Board : public Component {
public:
    void OnCreate() override { StandAtOrigin(); }
    void OnUpdate() override;
    void OnDisable() override { m_touching.clear(); }

    /// The nearest collider on the way, on one of these layers.
    RayHit Cast(const Ray& ray, float length = 1000, uint32_t layers = Layers::ALL) const;
    /// All of them, in no order.
    std::vector<RayHit> CastThrough(const Ray& ray, float length = 1000, uint32_t layers = Layers::ALL) const;
    /// What a touch at this point of the window meets.
    RayHit Pick(glm::vec2 pixels, uint32_t layers = Layers::ALL) const;

    /// Off while touches are none of its business.
    bool TakesTouches() const { return m_TakesTouches; }
    void SetTakesTouches(bool takes) { m_TakesTouches = takes; }

    /// Pictures of light that parts of this board lay over themselves, see `MeshObject::SetLight`. Middle
    /// grey leaves a part as it is, darker is shade and lighter sun.
    void SetLightmaps(const std::vector<Ptr<Sprite>>& pictures);
    Ptr<Material> Lightmap(int place) const;  // draws that one; empty when there is none

    /// The light on everything that stands in space, in all boards.
    static Color AmbientLight();
    static void SetAmbientLight(const Color& color);

protected:
    bool m_TakesTouches = true;

private:
    friend class BoardCamera;
    friend class BoardCollider;
    friend class BoardPart;
    struct Contents;  // of all boards
    static Contents& All();
    static void AddPasses(std::vector<Pass>& passes);

    struct Touching {
        int64_t finger = 0;
        glm::vec2 from{0};    // pixels
        Ref<Object> pressed;  // the one with the collider
    };
    void StandAtOrigin();
    void Press(int64_t finger, glm::vec2 pixels);
    void Release(const Touching& touching, glm::vec2 pixels);

    std::vector<Touching> m_touching;
    std::vector<Ptr<Material>> m_lightmaps;
    glm::mat4 m_above{1};  // where the object above stood when it was last put right
};
