/*
 * Draws the theme's picture as one rectangle far behind the land, computed anew on each call
 * because it depends on the camera. It works in pixels first, from the line where the plain starts
 * to fade up to the top of the view, then sends rays through the corners to find their places in
 * the world.
 */
#include "battle/terrain/TerrainBackdrop.h"

#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/TerrainLook.h"
#include "battle/terrain/TerrainMesh.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(TerrainBackdrop, BoardPart);

void TerrainBackdrop::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    constexpr float DISTANCE = 120;  // from the camera: behind all else
    constexpr float SPARE = 0.06f;   // of the view's width, to slide by
    constexpr float SLIDE = 0.1f;    // of that for each unit that the camera moves
    Ref<TerrainLook> look = TerrainLook::Of(*this);
    if (!look) return;
    const Sprite& picture = *look->backdrop;
    const glm::vec3 eye = camera.GetObject().WorldPosition(), ahead = camera.Rotation() * glm::vec3(0, 0, 1);
    const glm::vec3 foot(eye.x, GetObject().WorldPosition().y - TerrainMesh::PLAIN_DEPTH,
                         GetObject().FindAbove<InGameMapBlock>()->FarEdge() + TerrainMesh::PLAIN_FADES);
    const Rect view = camera.Pixels();
    // Two pixels below the fading line, so that no gap shows; if that point is behind the camera,
    // the whole view is filled.
    const float bottom =
        camera.IsBehind(foot) ? view.min.y : std::max(camera.ToScreen(foot).y - 2, view.min.y);
    if (bottom >= view.max.y) return;

    const float spare = view.Size().x * SPARE;
    const glm::vec2 needed(view.Size().x + spare, view.max.y - bottom), scales = needed / picture.size;
    // The larger scale fills both directions without distortion; the excess juts out at the top or
    // the sides.
    const glm::vec2 size = picture.size * std::max(scales.x, scales.y);
    // For a view 1000 wide the spare is 60, and the slide stops at 30 either way, so the picture's
    // edges stay outside.
    const float left = view.Center().x - size.x / 2 - std::clamp(eye.x * SLIDE, -0.5f, 0.5f) * spare;

    auto mesh = New<MeshData>();
    for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        glm::vec3 way = camera.ToRay(glm::vec2(left, bottom) + corner * size).direction;
        // Dividing by the share that points ahead puts all corners at the same depth, so the
        // rectangle stays parallel to the screen.
        mesh->vertices.push_back({eye + way * (DISTANCE / glm::dot(way, ahead)),
                                  glm::mix(picture.UvMin(), picture.UvMax(), corner)});
    }
    mesh->indices = {0, 1, 2, 0, 2, 3};
    draws.push_back({.mesh = mesh, .material = look->MaterialFor(look->backdrop), .order = m_Order});
}
