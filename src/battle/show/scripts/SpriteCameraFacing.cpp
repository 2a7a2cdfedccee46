/*
 * Gives the object the camera's rotation late in each frame, rolled by axis and flipped by
 * reverseFace; without a board or a showing camera it keeps its rotation.
 */
#include "battle/show/scripts/SpriteCameraFacing.h"

#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

using FacingAxis = SpriteCameraFacing::Axis;
ENUM_NAMES(FacingAxis, up, down, left, right);
COMPONENT(SpriteCameraFacing, Component) FIELDS(reverseFace, axis);

void SpriteCameraFacing::OnLateUpdate() {
    // Indexed by Axis, so the order must match the enum: left is 90 degrees, which turns the top
    // from up to left.
    constexpr float DEGREES[] = {0, 180, 90, -90};
    Ref<Board> board = GetObject().FindAbove<Board>();
    Ref<BoardCamera> camera = board ? BoardCamera::Showing(*board) : nullptr;
    if (!camera) return;
    glm::quat top = glm::angleAxis(glm::radians(DEGREES[static_cast<size_t>(axis)]), glm::vec3(0, 0, 1));
    glm::quat side = glm::angleAxis(glm::radians(reverseFace ? 180.f : 0.f), glm::vec3(0, 1, 0));
    SetWorldRotation(GetObject(), camera->Rotation() * top * side);
}
