#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/Ptr.h"

struct MeshVertex {
    glm::vec3 position;
    glm::vec2 uv;                 // (0, 0) is the bottom left of the texture
    uint32_t color = 0xffffffff;  // `Color::Bytes()`
};

/// Triangles in space, seen from both sides. May be changed at any time and shared by many renderers.
class MeshData : public Counted {
public:
    std::vector<MeshVertex> vertices;
    std::vector<uint16_t> indices;  // three for each triangle
};
