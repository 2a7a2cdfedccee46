#pragma once
#include "engine/board/BoardPart.h"

class Figure;

/// Shows the `Figure` of its object on the board: its feet stand on the object's place, its picture faces the
/// camera, its shadow lies on the ground. What hangs below the object, such as the nodes at head and hand,
/// turns with it. A negative x scale mirrors it.
class FigureOnBoard : public BoardPart {
public:
    void OnCreate() override;
    void OnLateUpdate() override;

    /// Height of a figure's frame on the board, in units; 72 pixels of its art.
    float Height() const { return m_Height; }

    bool HasShadow() const { return m_HasShadow; }
    void ShowShadow(bool show) { m_HasShadow = show; }

    Ptr<MeshData> Mesh() override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

protected:
    float m_Height = 2;
    bool m_HasShadow = true;

private:
    Ref<Figure> m_figure;
    Ptr<MeshData> m_mesh;
    bool m_isMeshDue = true;
};
