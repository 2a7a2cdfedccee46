#pragma once
#include "engine/objects/Object.h"

/// Where the higher end of a slider or scroll bar is.
enum class Direction { RIGHT, LEFT, UP, DOWN };

inline int AxisOf(Direction direction) {
    return direction == Direction::UP || direction == Direction::DOWN ? 1 : 0;
}
/// Whether its values grow to the left or down.
inline bool IsTurned(Direction direction) {
    return direction == Direction::LEFT || direction == Direction::DOWN;
}

/// Where on the object's rectangle these pixels of the window lie along one axis; 0: left or bottom.
inline float ShareAt(const Object& object, int axis, glm::vec2 pixels) {
    glm::vec4 point = glm::inverse(object.ToWorld()) * glm::vec4(pixels, 0, 1);
    Rect rect = object.LocalRect();
    return (point[axis] - rect.min[axis]) / std::max(rect.Size()[axis], 0.001f);
}
