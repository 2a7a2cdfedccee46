/*
 * Moves the origin of a canvas position to the middle of the canvas's rect.
 */
#include "framework/board/CanvasExtensions.h"

#include "engine/board/BoardCamera.h"
#include "engine/screen/Canvas.h"
#include "framework/elements/ScreenSpace.h"

glm::vec2 CanvasExtensions::WorldToCanvas(const Canvas& canvas, glm::vec3 world_position,
                                          const Ref<BoardCamera>& camera) {
    Object& object = canvas.GetObject();
    // With the rect's center at (50, 20), a position of (60, 20) becomes (10, 0).
    return UtilFunction::WorldToCanvasPosition(&object, world_position, camera) - object.LocalRect().Center();
}
