/*
 * Carries boxes from canvas units over into pixels, and covers pixel boxes with tiles. `PixelsOf`
 * projects a box into a viewport, such as `ViewportOf` gives. `TilesOf` marks the tiles of a
 * picture that its boxes touch, then joins them row by row into rectangles.
 */
#include "engine/draw/Boxes.h"

#include "engine/draw/Renderer.h"

Box Box::Around(const UiVertex* quad) {
    Box box{quad->position, quad->position};
    for (int i = 1; i < 4; ++i)
        box = {glm::min(box.min, quad[i].position), glm::max(box.max, quad[i].position)};
    return box;
}

Box PixelsOf(const Box& units, const glm::mat4& matrix, const Box& viewport) {
    // Inside out at first, so that the first corner replaces it whole.
    Box box{glm::vec2(INFINITY), glm::vec2(-INFINITY)};
    for (glm::vec2 corner : {units.min, {units.max.x, units.min.y}, units.max, {units.min.x, units.max.y}}) {
        glm::vec4 place = matrix * glm::vec4(corner, 0, 1);
        // At or behind the camera, dividing by w would mirror the corner or have no result.
        if (place.w <= 0) return viewport;
        glm::vec2 pixel = glm::mix(viewport.min, viewport.max, (glm::vec2(place) / place.w + 1.f) / 2.f);
        box = box.With({pixel, pixel});
    }
    return box.Within(viewport);
}

Box ViewportOf(const Pass& pass, glm::vec2 target) {
    return {glm::round(pass.viewportMin * target), glm::round(pass.viewportMax * target)};
}

std::vector<Box> TilesOf(const std::vector<Box>& boxes, glm::ivec2 size) {
    constexpr int TILE = 8;
    const glm::ivec2 count = (size + TILE - 1) / TILE;
    std::vector<bool> isTouched(static_cast<size_t>(count.x * count.y));
    for (const Box& box : boxes) {
        glm::ivec2 from = glm::max(glm::ivec2(box.min) / TILE, 0);
        // Exclusive and rounded up: a box from x = 3 to 9 covers tiles 0 and 1, as (9 + 7) / 8 is
        // 2.
        glm::ivec2 to = glm::min((glm::ivec2(glm::ceil(box.max)) + TILE - 1) / TILE, count);
        for (int y = from.y; y < to.y; ++y)
            for (int x = from.x; x < to.x; ++x) isTouched[static_cast<size_t>(y * count.x + x)] = true;
    }
    std::vector<Box> joined;
    for (int y = 0; y < count.y; ++y) {
        float low = static_cast<float>(y * TILE), high = static_cast<float>(std::min((y + 1) * TILE, size.y));
        for (int x = 0; x < count.x; ++x) {
            int from = x;
            while (x < count.x && isTouched[static_cast<size_t>(y * count.x + x)]) ++x;
            if (x == from) continue;
            Box row{{from * TILE, low}, {std::min(x * TILE, size.x), high}};
            // A run extends a box from the row above only when both sides line up exactly;
            // otherwise it starts a box of its own.
            auto same = std::find_if(joined.begin(), joined.end(), [&](const Box& box) {
                return box.max.y == low && box.min.x == row.min.x && box.max.x == row.max.x;
            });
            if (same != joined.end())
                same->max.y = high;
            else
                joined.push_back(row);
        }
    }
    return joined;
}
