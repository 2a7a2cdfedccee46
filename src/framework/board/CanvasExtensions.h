#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/objects/Ref.h"

class BoardCamera;
class Canvas;

namespace CanvasExtensions {

/// Where a place on a board is seen on the canvas, from the canvas's middle. Without a camera, that of the
/// board that is shown.
glm::vec2 WorldToCanvas(const Canvas& canvas, glm::vec3 world_position, const Ref<BoardCamera>& camera = {});

}  // namespace CanvasExtensions
