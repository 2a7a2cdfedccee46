/*
 * Turns a world position into an offset from the canvas centre, by way of its share of the
 * camera's view; without a camera it gives {0, 0}.
 */
#include "framework/CanvasExtensions.h"

#include "engine/board/BoardCamera.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"

glm::vec2 CanvasExtensions::WorldToCanvas(const Canvas& canvas, glm::vec3 world_position,
                                          Ref<BoardCamera> camera) {
    if (!camera) camera = Scenes::FindComponent<BoardCamera>();
    if (!camera) return {0, 0};
    Rect view = camera->Pixels();
    glm::vec2 share = (camera->ToScreen(world_position) - view.min) / view.Size();
    // A share of 0.75 on a canvas 800 wide gives 200.
    return (share - 0.5f) * canvas.GetObject().Size();
}
