/*
 * Lays text out at a fixed font size, keeps the letters, and scales them to units of the board in
 * a new mesh at each call. `Draw` needs `Mesh` to run first, because that brings the letters'
 * texture up to date.
 */
#include "engine/board/TextOnBoard.h"

#include "engine/board/BoardCamera.h"
#include "engine/board/BoardContents.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(TextOnBoard, BoardPart) FIELDS(text, color, opacity, size, outline, outlineColor);

Ptr<MeshData> TextOnBoard::Mesh() {
    constexpr float FONT_PIXELS = 32;
    if (text.empty() || opacity <= 0) return nullptr;
    TextPaint paint;
    paint.color = color;
    paint.outline = outline * FONT_PIXELS;
    paint.outlineColor = outlineColor;
    // Size and opacity are not compared: they are applied to the copy below, so they can change at
    // each frame without a new layout.
    if (text != m_shown || paint != m_paint) {
        TextLayout layout(text, {.size = FONT_PIXELS, .bold = true}, {-1, -1}, 1);
        m_letters = layout.Draw(paint);
        m_middle = layout.Size() / 2.f;
        m_shown = text;
        m_paint = paint;
    }

    auto mesh = New<MeshData>();
    for (const UiVertex& corner : m_letters.vertices) {
        Color faded = Color::FromBytes(corner.color) * Color{1, 1, 1, std::min(opacity, 1.f)};
        // At size 0.5, a corner 64 pixels right of the middle lies 64 * 0.5 / 32 = 1 unit from it.
        mesh->vertices.push_back(
            {glm::vec3((corner.position - m_middle) * size / FONT_PIXELS, 0), corner.uv, faded.Bytes()});
    }
    for (size_t first = 0; first < mesh->vertices.size(); first += 4)
        for (size_t index : {0, 1, 2, 0, 2, 3}) mesh->indices.push_back(static_cast<uint16_t>(first + index));
    return mesh;
}

void TextOnBoard::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    Ptr<MeshData> mesh = Mesh();
    if (!mesh || !m_letters.texture) return;
    m_shared = SharedMaterialFor(m_letters.texture, Material::Blend::NORMAL, "ui");
    const glm::mat4& place = GetObject().ToWorld();
    // Only the length of the y axis is taken from the object. A length is never negative, so
    // neither mirroring nor turning reaches the text.
    glm::mat4 model = glm::mat4_cast(camera.Rotation()) * glm::length(place[1]);
    model[3] = place[3];
    BringNearer(camera, model);
    draws.push_back({mesh, model, m_shared, true, m_Order});
}
