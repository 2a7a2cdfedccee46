#pragma once
#include "engine/board/BoardPart.h"
#include "engine/draw/Renderer.h"

enum class TerrainShape {
    FIELD,   // a hex to stand on; rays meet only this one
    BLOCK,   // the ground of one cell
    SIDE,    // a straight cliff, `length` cells long
    CORNER,  // a diagonal one
    WATER,   // a hex that is sunk into the ground
    BANK,    // its wall on the side `edge`, counted with the clock from the upper right
    PLAIN,   // what lies around and below the land
};

/// A piece of the land, in the pictures and colours of the map's `TerrainLook`. Pictures and unevenness are
/// laid over the world, not over the piece, so that pieces join without a seam and no two look alike.
class TerrainMesh : public BoardPart {
public:
    static constexpr float PLAIN_DEPTH = 1.3f;  // below the ground
    /// Beyond the land's far edge: where the plain begins to give way to the backdrop, and where it is gone.
    static constexpr float PLAIN_FADES = 0.2f, PLAIN_ENDS = 3.4f;

    Ptr<MeshData> Mesh() override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

protected:
    TerrainShape m_Shape = TerrainShape::BLOCK;
    int m_Length = 1, m_Edge = 0;

private:
    std::vector<MeshDraw> m_draws;  // made when it is first seen, and again when it has moved
    glm::mat4 m_madeAt{0};
};
