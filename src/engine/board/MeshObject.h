#pragma once
#include "engine/base/Color.h"
#include "engine/board/BoardPart.h"
#include "engine/draw/Sprite.h"

enum class MeshShape {
    HEX,   // a field that lies flat: 1.7 across, 1.96 from corner to corner
    TILE,  // a square that lies flat
    WALL,  // a square that stands upright
};

/// A plain shape with a picture on it, such as a field of the board. Squares are 1 across.
class MeshObject : public BoardPart {
public:
    void OnEnable() override;

    MeshShape Shape() const { return m_Shape; }
    const Ptr<Sprite>& GetSprite() const { return m_sprite; }
    void SetSprite(Ptr<Sprite> sprite);  // none: plain colour
    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color);

    /// Lays one of the board's pictures of light over it, `-1` none. `place`: how much of the picture (width,
    /// height) from where on (x, y), as shares of it. What can be seen through takes none.
    void SetLight(int lightmap, glm::vec4 place = {1, 1, 0, 0});

    Ptr<MeshData> Mesh() override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

protected:
    MeshShape m_Shape = MeshShape::HEX;
    Ptr<Sprite> m_sprite;
    Color m_color;
    int m_Lightmap = -1;
    glm::vec4 m_LightPlace{1, 1, 0, 0};

private:
    Ptr<MeshData> LightMesh();

    Ptr<MeshData> m_mesh, m_lightMesh;  // made when they are asked for
};
