#pragma once
#include <glm/mat4x4.hpp>
#include <string>

#include "engine/board/Board.h"
#include "engine/draw/Material.h"
#include "engine/objects/Object.h"
#include "engine/screen/ScreenCamera.h"

/// Shows the board that it stands on. It looks along the z axis of its object, with perspective; move and
/// turn the object to move it. To shake it, put a `Shaker` on the object above it.
///
/// At the same depth, boards are drawn below canvases.
class BoardCamera : public ScreenCamera {
public:
    void OnEnable() override;
    void OnDisable() override;

    float FieldOfView() const { return m_FieldOfView; }  // degrees, from the lower to the upper edge
    void SetFieldOfView(float degrees) { m_FieldOfView = degrees; }
    void LookAt(glm::vec3 point);  // from where it stands

    /// Names of layers, as `Layers::Mask` takes them.
    const std::string& SeenLayers() const { return m_Layers; }
    void SetSeenLayers(std::string_view layers) { m_Layers = layers; }

    /// Into a texture in place of the window.
    const Ptr<RenderTexture>& Target() const { return m_target; }
    void SetTarget(Ptr<RenderTexture> target) { m_target = std::move(target); }

    // Pixels count from the bottom left of the window, or of the target.
    glm::vec2 ToScreen(glm::vec3 place) const;
    bool IsBehind(glm::vec3 place) const;  // behind the camera: then `ToScreen` says nothing
    Ray ToRay(glm::vec2 pixels) const;
    /// The point under these pixels that lies at this height.
    glm::vec3 ToGround(glm::vec2 pixels, float height = 0) const;

    glm::quat Rotation() const;  // in the world
    /// Where it draws to, in pixels.
    Rect Pixels() const;

    Ref<Board> GetBoard() const { return GetObject().FindAbove<Board>(); }
    /// The one that shows this board: of several the one drawn last in the window. Empty when none does.
    static Ref<BoardCamera> Showing(const Board& board);

protected:
    float m_FieldOfView = 40;
    bool m_HasBloom = false;  // bright things glow, where the `Quality` allows it
    float m_Near = 0.3f, m_Far = 200;
    std::string m_Layers = "Everything";
    Ptr<RenderTexture> m_target;

private:
    friend class Board;
    glm::mat4 Matrix() const;  // from the world to -1 … 1
    Pass MakePass() const;     // still without meshes
    void AddBloom(Pass pass, std::vector<Pass>& passes);

    Ptr<Material> m_bloom;
};

/// Turns the object so that it faces the camera that shows it; what is mirrored stays mirrored.
void FaceCamera(Object& object);
/// Turns the object until its axes lie so in the world; what is mirrored stays mirrored.
void SetWorldRotation(Object& object, const glm::quat& rotation);
/// Turns any object so that its z axis points there.
void TurnTowards(Object& object, glm::vec3 point);
