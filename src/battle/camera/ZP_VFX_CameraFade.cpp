/*
 * Draws a coloured square before one camera, with opacity driven by a timed routine. The fades
 * share that one field, and Draw reads it afresh each time.
 */
#include "battle/camera/ZP_VFX_CameraFade.h"

#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(ZP_VFX_CameraFade, BoardPart) FIELDS(opacity, color) HANDLERS(FadeIn, FadeOut, FadeStart);

void ZP_VFX_CameraFade::Fade(float from, float to, float duration) {
    // Two fades at once would both write opacity. With a duration of 0 the old one still stops,
    // and opacity stays where it was.
    StopAllRoutines();
    if (duration > 0)
        StartRoutine(
            UtilFunction::Animate(0, duration, [=, this](float t) { opacity = std::lerp(from, to, t); }));
}

void ZP_VFX_CameraFade::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    // Other cameras also get here, but the cover belongs to the one on this object.
    if (opacity >= 1 || &camera.GetObject() != &GetObject()) return;
    constexpr float AHEAD = 1.1f, REACH = 10;  // just behind where cameras begin to see, and beyond any view
    auto mesh = New<MeshData>();
    // Opacity 0.25 gives the corners an alpha of 0.75.
    for (glm::vec2 corner : {glm::vec2(-1, -1), glm::vec2(1, -1), glm::vec2(1, 1), glm::vec2(-1, 1)})
        mesh->vertices.push_back({{corner * REACH, AHEAD}, {0, 0}, color.WithAlpha(1 - opacity).Bytes()});
    mesh->indices = {0, 1, 2, 0, 2, 3};
    draws.push_back({mesh, GetObject().ToWorld(), GetMaterial() ? GetMaterial() : Material::Shared("ui"),
                     true, std::numeric_limits<int>::max()});
}
