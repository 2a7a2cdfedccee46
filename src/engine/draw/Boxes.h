#pragma once
// Only for the .cpp files of this folder.
#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/draw/UiVertex.h"

struct Pass;

struct Box {
    glm::vec2 min{0}, max{0};

    static Box Around(const UiVertex* quad);
    Box Within(const Box& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    Box With(const Box& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }
    bool Holds(const Box& other) const {
        return min.x <= other.min.x && min.y <= other.min.y && max.x >= other.max.x && max.y >= other.max.y;
    }
    bool Meets(const Box& other) const {
        return min.x < other.max.x && min.y < other.max.y && max.x > other.min.x && max.y > other.min.y;
    }
    float Area() const {  // 0 when it is empty
        return max.x > min.x && max.y > min.y ? (max.x - min.x) * (max.y - min.y) : 0;
    }
};

Box ViewportOf(const Pass& pass, glm::vec2 target);  // in pixels
/// Where a canvas shows it; all of the viewport for what reaches behind the camera.
Box PixelsOf(const Box& units, const glm::mat4& matrix, const Box& viewport);

/// Where something has changed.
struct ChangedBoxes {
    bool isAll = false;
    std::vector<Box> boxes;

    void Add(const Box& box) {
        if (!isAll && box.Area() > 0) boxes.push_back(box);
    }
    void AddAll() {
        isAll = true;
        boxes.clear();
    }
};

/// The tiles of a picture that these touch, joined to few boxes that do not overlap.
std::vector<Box> TilesOf(const std::vector<Box>& boxes, glm::ivec2 size);
