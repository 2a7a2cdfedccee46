#pragma once
#include <cstdint>
#include <glm/vec2.hpp>

/// A corner of a quad on a canvas: of a picture, a letter, a plain shape.
struct UiVertex {
    glm::vec2 position;           // in units of the canvas, y up
    glm::vec2 uv;                 // (0, 0) is the bottom left of the texture
    uint32_t color = 0xffffffff;  // `Color::Bytes()`: r, g, b, a in memory order, straight alpha
};
