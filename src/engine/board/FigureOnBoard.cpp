/*
 * Shows the current sprite of a `Figure` as a flat picture that is turned to the camera late in
 * each update. `Mesh` builds a rectangle for the sprite and keeps it until the sprite changes; it
 * has to run before `IsSolidAt` and `DrawPicture`, which use `m_shown` unchecked. `Draw` adds a
 * shadow, the picture, and then faint copies of smaller figures that this one hides.
 */
#include "engine/board/FigureOnBoard.h"

#include <glm/ext/matrix_transform.hpp>

#include "engine/board/BoardCamera.h"
#include "engine/board/BoardContents.h"
#include "engine/draw/Quality.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(FigureOnBoard, BoardPart) FIELDS(m_PixelsPerUnit, m_HasShadow, lean, stretch);

namespace {

constexpr float ROOM = 4;  // pixels that the mesh reaches beyond the frame: outlines are drawn there
/// Units of the board by which a touch may miss the middle of a body, which is smaller than a finger.
constexpr float FINGER = 0.4f;

/// Soft, flat, and wider than deep; half a unit wide on each side.
const Ptr<MeshData>& Shadow() {
    static const Ptr<MeshData> shadow = [] {
        auto mesh = New<MeshData>();
        constexpr uint16_t CORNERS = 16;
        mesh->vertices.push_back({{0, 0, 0}, {0, 0}, Color{0, 0, 0, 0.5f}.Bytes()});
        for (uint16_t i = 0; i < CORNERS; ++i) {
            float angle = glm::radians(360.f) * i / CORNERS;
            glm::vec3 place{std::cos(angle) * 0.55f, 0, std::sin(angle) * 0.3f};
            mesh->vertices.push_back({place, {0, 0}, Color{0, 0, 0, 0}.Bytes()});
            // A fan around the middle, vertex 0. The remainder closes the ring: the last triangle
            // is 0, 16, 1.
            for (int index : {0, i + 1, (i + 1) % CORNERS + 1})
                mesh->indices.push_back(static_cast<uint16_t>(index));
        }
        return mesh;
    }();
    return shadow;
}

float SizeOf(const Object& object) {
    return glm::length(object.ToWorld()[1]);
}

/// What a figure covers, in pixels.
Rect CoveredBy(const BoardCamera& camera, const MeshDraw& draw) {
    auto corner = [&](size_t index) {
        return camera.ToScreen(draw.model * glm::vec4(draw.mesh->vertices[index].position, 1));
    };
    // Corners 0 and 2 lie opposite each other. A mirrored figure swaps left and right, hence min
    // and max.
    return {glm::min(corner(0), corner(2)), glm::max(corner(0), corner(2))};
}

}  // namespace

void FigureOnBoard::OnCreate() {
    m_IsTransparent = true;
    m_figure = GetObject().Get<Figure>();
    if (!GetMaterial()) SetMaterial(Material::Shared("figure"));
}

void FigureOnBoard::OnLateUpdate() {
    // The `Figure` may have come to the object after `OnCreate`.
    if (!m_figure) m_figure = GetObject().Get<Figure>();
    if (m_figure && m_figure->LooksLeft() != m_looksLeft) {
        m_looksLeft = !m_looksLeft;
        // Turns round the sign that is there, so the size stays. `m_looksLeft` sees to it that
        // this happens once per turn.
        GetObject().SetScale(GetObject().Scale() * glm::vec3(-1, 1, 1));
    }
    FaceCamera(GetObject());
}

Ptr<MeshData> FigureOnBoard::Mesh() {
    Ptr<Sprite> sprite = m_figure ? m_figure->CurrentSprite() : nullptr;
    if (sprite == m_shown) return m_mesh;
    m_shown = sprite;
    m_mesh = nullptr;
    if (!sprite || !sprite->texture) return nullptr;

    glm::vec4 over = sprite->overdraw;
    // The pivot lands on the origin of the object: a size of 100 by 200 with the pivot at (0.5, 0)
    // reaches from -50 to 50 and from 0 to 200.
    glm::vec2 min = -sprite->pivot * sprite->size - glm::vec2(over.x, over.y);
    glm::vec2 max = (1.f - sprite->pivot) * sprite->size + glm::vec2(over.z, over.w);
    glm::vec2 uvMin = sprite->UvMin(), uvMax = sprite->UvMax();
    // The same margin in texture coordinates: for a sprite 200 pixels wide that takes up 0.1 of
    // its texture, 4 pixels are 0.002.
    glm::vec2 uvRoom = ROOM * (uvMax - uvMin) / sprite->pixels;
    m_mesh = New<MeshData>();
    for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        glm::vec2 place = glm::mix(min - ROOM / sprite->scale, max + ROOM / sprite->scale, corner);
        m_mesh->vertices.push_back(
            {glm::vec3(place / m_PixelsPerUnit, 0), glm::mix(uvMin - uvRoom, uvMax + uvRoom, corner)});
    }
    m_mesh->indices = {0, 1, 2, 0, 2, 3};
    return m_mesh;
}

bool FigureOnBoard::IsSolidAt(glm::vec3 point) {
    const glm::vec2 place = glm::vec2(point) * m_PixelsPerUnit, middle = m_shown->pivot * m_shown->size;
    auto isSeen = [&](glm::vec2 from) {
        constexpr float SEEN = 0.5f;
        return m_shown->AlphaAt(from + middle) > SEEN;
    };
    if (isSeen(place)) return true;
    // Between two legs or beside a thin neck, but not above the head.
    const float finger = FINGER / SizeOf(GetObject()) * m_PixelsPerUnit;
    // `finger` is in units of the sprite: for a figure of size 2 with 100 pixels per unit it is
    // 0.4 / 2 * 100 = 20 to each side of the pivot.
    if (std::abs(place.x) > finger) return false;
    // Looks only upwards from the touch. Between the legs it finds the body; above the head
    // nothing is left to find.
    for (float y = place.y; y < m_shown->size.y - middle.y; ++y)
        for (float x = -finger; x <= finger; ++x)
            if (isSeen({x, y})) return true;
    return false;
}

void FigureOnBoard::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    if (!Mesh()) return;
    if (m_HasShadow && Quality::HasShadows()) {
        static const Ptr<Material> material = New<Material>("board");
        // Takes the size of the figure but not its rotation, so the shadow stays flat while the
        // picture turns to the camera. A length has no sign, so mirroring does not matter either.
        glm::mat4 place(glm::length(GetObject().ToWorld()[0]));
        place[3] = glm::vec4(GetObject().WorldPosition() + glm::vec3(0, 0.02f, 0), 1);
        // One order lower, so that the shadow lies below its own picture.
        draws.push_back({Shadow(), place, material, true, m_Order - 1});
    }
    DrawPicture(camera, draws);
    // Has to come right after `DrawPicture`, since it takes the last entry for the picture of this
    // figure.
    DrawThoseBehind(camera, draws);
}

void FigureOnBoard::DrawPicture(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    // What is already in the list belongs to others and must stay as it is.
    size_t first = draws.size();
    BoardPart::Draw(camera, draws);
    // Stretches first and leans afterwards, both about the pivot. The pose is only in the drawing:
    // rays still meet the upright, unstretched mesh.
    glm::mat4 pose = glm::scale(glm::rotate(glm::mat4(1), glm::radians(lean), {0, 0, 1}), {stretch, 1});
    // Materials are shared, but each figure shows another part of another texture.
    for (size_t i = first; i < draws.size(); ++i) {
        draws[i].model *= pose;
        BringNearer(camera, draws[i].model);
        draws[i].material = draws[i].material->Copy();
        draws[i].material->SetTexture("_MainTex", m_shown->texture);
        // The sprite without the margin that `Mesh` added around it.
        draws[i].material->SetVector("_Frame", {m_shown->UvMin(), m_shown->UvMax()});
    }
}

/// They are drawn once more, faintly and just before this one. Where it does not cover them, that changes
/// nothing.
void FigureOnBoard::DrawThoseBehind(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    constexpr float MUCH_LARGER = 1.2f, OPACITY = 0.7f, JUST_BEFORE = 0.999f;
    if (SizeOf(GetObject()) < MUCH_LARGER || !GetBoard() || draws.empty() || draws.back().mesh != m_mesh)
        return;
    const glm::vec3 eye = camera.GetObject().WorldPosition(), ahead = camera.Rotation() * glm::vec3(0, 0, 1);
    // Measured straight ahead, not along the line to the figure, so figures side by side have the
    // same depth.
    auto depthOf = [&](const MeshDraw& draw) { return glm::dot(glm::vec3(draw.model[3]) - eye, ahead); };
    const float depth = depthOf(draws.back());
    const Rect covered = CoveredBy(camera, draws.back());

    for (const Ref<FigureOnBoard>& other : GetBoard()->GetObject().FindAllIn<FigureOnBoard>(Object::ACTIVE)) {
        // The size test also sorts out this figure itself. `Mesh` is called for its effect too: it
        // brings the other's `m_mesh` up to date for the copy below.
        if (other->GetObject().Layer() != GetObject().Layer() ||
            SizeOf(other->GetObject()) * MUCH_LARGER > SizeOf(GetObject()) || !other->Mesh())
            continue;
        std::vector<MeshDraw> again;
        // Not `Draw`, which would add a shadow and search for figures behind that one in turn.
        other->DrawPicture(camera, again);
        for (MeshDraw& draw : again) {
            // With this figure at depth 10 and the other at 12, it is 9.99 / 12 = 0.8325, which
            // puts the copy at 9.99. One at 10 or a little nearer gives 0.999 or more and is
            // skipped, as nothing hides it.
            float nearer = depth * JUST_BEFORE / depthOf(draw);
            if (nearer >= JUST_BEFORE || !covered.Contains(CoveredBy(camera, draw).Center())) continue;
            // Shrinks about the eye, so the copy keeps its place and size on the screen.
            draw.model = glm::translate(glm::mat4(1), eye * (1 - nearer)) *
                         glm::scale(glm::mat4(1), glm::vec3(nearer)) * draw.model;
            // The opacity sits in the vertices, so the copy needs a mesh of its own; the other
            // figure goes on drawing with the old one.
            draw.mesh = New<MeshData>();
            draw.mesh->indices = other->m_mesh->indices;
            for (const MeshVertex& vertex : other->m_mesh->vertices)
                draw.mesh->vertices.push_back(
                    {vertex.position, vertex.uv, Color().WithAlpha(OPACITY).Bytes()});
            draws.push_back(std::move(draw));
        }
    }
}
