#pragma once
#include "engine/board/BoardPart.h"
#include "engine/draw/Sprite.h"

class Figure;

/// Shows the `Figure` of its object on the board: its feet stand on the object's place, its picture faces the
/// camera, its shadow lies on the ground. What hangs below the object, such as the nodes at head and hand,
/// turns with it. A negative x scale mirrors it; so does a figure that looks to the left.
///
/// A figure that is scaled much larger than another lets that one shine through.
class FigureOnBoard : public BoardPart {
public:
    // A pose beyond its frames, for clips. What hangs below the object stays as it is.
    float lean = 0;  // degrees around its feet, backwards
    glm::vec2 stretch{1};

    void OnCreate() override;
    void OnLateUpdate() override;

    float PixelsPerUnit() const { return m_PixelsPerUnit; }
    void ShowShadow(bool show) { m_HasShadow = show; }

    Ptr<MeshData> Mesh() override;
    bool IsSolidAt(glm::vec3 point) override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

protected:
    float m_PixelsPerUnit = 33;  // of its art; a frame of a unit has 72 × 72
    bool m_HasShadow = true;

private:
    void DrawPicture(const BoardCamera& camera, std::vector<MeshDraw>& draws);
    void DrawThoseBehind(const BoardCamera& camera, std::vector<MeshDraw>& draws);

    Ref<Figure> m_figure;
    bool m_looksLeft = false;
    Ptr<Sprite> m_shown;  // of the mesh
    Ptr<MeshData> m_mesh;
};
