/*
 * Builds a hexagon or a square whose vertices carry the colour and the place in the sprite's
 * texture. `Mesh` makes it on demand and keeps it until colour or sprite change. With a lightmap,
 * `Draw` adds the same shape once more, with uv that point into the board's picture of light.
 */
#include "engine/board/MeshObject.h"

#include "engine/board/BoardContents.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

ENUM_NAMES(MeshShape, HEX, TILE, WALL);
COMPONENT(MeshObject, BoardPart) FIELDS(m_Shape, m_sprite, m_color, m_Lightmap, m_LightPlace);

namespace {

constexpr glm::vec2 HEX_SIZE{1.7f, 1.96f};

/// Two rings around the middle; the outer one is darker, so that fields stand out from each other.
void AddHex(MeshData& mesh, const Color& color) {
    constexpr float EDGE = 0.9f;     // where the darker rim begins
    constexpr float INSIDE = 0.95f;  // of the picture: its own rim is ragged
    auto add = [&](glm::vec2 share, float light) {
        // Shares run from -1 to 1. The upper corner {0, 1} comes to z = 0.98 and to uv {0.975,
        // 0.5}, at the right of the picture.
        glm::vec2 place = share * HEX_SIZE * 0.5f;
        // Pictures of fields have a corner on the right, fields on the board one at the top.
        glm::vec2 uv = glm::vec2(share.y, -share.x) * INSIDE * 0.5f + 0.5f;
        Color shade = color * Color{light, light, light, 1};
        mesh.vertices.push_back({{place.x, 0, place.y}, uv, shade.Bytes()});
    };
    constexpr glm::vec2 CORNERS[] = {{0, 1}, {1, 0.5f}, {1, -0.5f}, {0, -1}, {-1, -0.5f}, {-1, 0.5f}};
    add({0, 0}, 1);
    for (glm::vec2 corner : CORNERS) add(corner * EDGE, 1);
    for (glm::vec2 corner : CORNERS) add(corner, 0.72f);
    // Vertex 0 is the middle, 1 to 6 are the inner ring, 7 to 12 the outer one. Each side takes
    // one triangle of the inner hexagon and two of the rim. For i = 5 the remainder leads back to
    // the start: inner 6, nextInner 1, outer 12, nextOuter 7.
    for (uint16_t i = 0; i < 6; ++i) {
        auto inner = static_cast<uint16_t>(1 + i), nextInner = static_cast<uint16_t>(1 + (i + 1) % 6);
        auto outer = static_cast<uint16_t>(inner + 6), nextOuter = static_cast<uint16_t>(nextInner + 6);
        for (uint16_t index :
             {uint16_t(0), inner, nextInner, inner, outer, nextOuter, inner, nextOuter, nextInner})
            mesh.indices.push_back(index);
    }
}

void AddSquare(MeshData& mesh, const Color& color, bool isUpright) {
    for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        // A wall rises from its object's place, a tile has that place at its middle.
        glm::vec3 place = isUpright ? glm::vec3(corner.x - 0.5f, corner.y, 0)
                                    : glm::vec3(corner.x - 0.5f, 0, corner.y - 0.5f);
        mesh.vertices.push_back({place, corner, color.Bytes()});
    }
    mesh.indices = {0, 1, 2, 0, 2, 3};
}

}  // namespace

void MeshObject::OnEnable() {
    BoardPart::OnEnable();
    if (!GetMaterial()) SetMaterial(SharedMaterialFor(m_sprite ? m_sprite->texture : nullptr));
}

void MeshObject::SetColor(const Color& color) {
    m_color = color;
    // The colour is part of the vertices, so they are made anew. The light mesh can stay: it takes
    // only positions from this one.
    m_mesh = nullptr;
}

void MeshObject::SetSprite(Ptr<Sprite> sprite) {
    if (m_sprite == sprite) return;
    m_sprite = std::move(sprite);
    m_mesh = nullptr;
    Ptr<Texture> texture = m_sprite ? m_sprite->texture : nullptr;
    // A shared material may serve others with the same texture, so it is exchanged and not
    // changed.
    if (HasOwnMaterial())
        OwnMaterial().SetTexture("_MainTex", texture);
    else
        SetMaterial(SharedMaterialFor(texture));
}

Ptr<MeshData> MeshObject::Mesh() {
    if (m_mesh) return m_mesh;
    m_mesh = New<MeshData>();
    if (m_Shape == MeshShape::HEX)
        AddHex(*m_mesh, m_color);
    else
        AddSquare(*m_mesh, m_color, m_Shape == MeshShape::WALL);
    // Up to here uv are shares of the sprite; now they become places in its texture, of which it
    // may fill only a part.
    if (m_sprite)
        for (MeshVertex& vertex : m_mesh->vertices)
            vertex.uv = glm::mix(m_sprite->UvMin(), m_sprite->UvMax(), vertex.uv);
    return m_mesh;
}

void MeshObject::SetLight(int lightmap, glm::vec4 place) {
    m_Lightmap = lightmap;
    m_LightPlace = place;
    m_lightMesh = nullptr;
}

Ptr<MeshData> MeshObject::LightMesh() {
    if (m_lightMesh) return m_lightMesh;
    // A copy, so that both meshes have the very same positions.
    m_lightMesh = New<MeshData>(*Mesh());
    glm::vec2 size = m_Shape == MeshShape::HEX ? HEX_SIZE : glm::vec2(1);
    for (MeshVertex& vertex : m_lightMesh->vertices) {
        // Walls reach from 0 to 1, flat shapes lie around 0; this brings both to -0.5 to 0.5 for a
        // square.
        float up = m_Shape == MeshShape::WALL ? vertex.position.y - 0.5f : vertex.position.z;
        glm::vec2 share = glm::vec2(vertex.position.x, up) / size + 0.5f;
        // With `m_LightPlace` {0.25, 0.25, 0.5, 0}, the upper corner of a hexagon has the share
        // {0.5, 1} and gets uv {0.625, 0.25}.
        vertex.uv = share * glm::vec2(m_LightPlace) + glm::vec2(m_LightPlace.z, m_LightPlace.w);
        vertex.color = Color().Bytes();
    }
    return m_lightMesh;
}

void MeshObject::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    BoardPart::Draw(camera, draws);
    if (m_Lightmap < 0 || m_IsTransparent || !GetBoard()) return;
    constexpr int FIRST = std::numeric_limits<int>::min();  // before all that stands in front
    if (Ptr<Material> light = GetBoard()->Lightmap(m_Lightmap))
        draws.push_back({LightMesh(), GetObject().ToWorld(), light, true, FIRST});
}
