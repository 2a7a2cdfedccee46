/*
 * Turns a sprite on an element into vertices, four to a quad, and appends them to the caller's
 * list. A sprite without a border becomes one stretched quad. With a border, each direction is cut
 * on its own by four lines, and the grid between them gives up to nine quads.
 */
#include "engine/draw/SpriteQuads.h"

#include "engine/draw/Sprite.h"

namespace {

/// Where the four lines that cut a sprite lie along one direction: on the canvas and on the texture.
struct Cuts {
    float place[4];
    float uv[4];
};

Cuts CutSliced(float min, float max, float low, float high, float outLow, float outHigh, float uvMin,
               float uvMax, float uvPerUnit) {
    // An element that is smaller than its frame shrinks the frame.
    float shrink = low + high > max - min ? std::max(0.f, max - min) / (low + high) : 1;
    // The texture range starts at the overdraw, so the inner cuts lie border plus overdraw inwards
    // from it. Only places shrink: borders of 6 and 10 on an element 8 wide are halved, and both
    // inner lines meet at 3.
    return {{min - outLow, min + low * shrink, max - high * shrink, max + outHigh},
            {uvMin, uvMin + (outLow + low) * uvPerUnit, uvMax - (outHigh + high) * uvPerUnit, uvMax}};
}

void AddQuad(std::vector<UiVertex>& quads, glm::vec2 min, glm::vec2 max, glm::vec2 uvMin, glm::vec2 uvMax,
             uint32_t color) {
    quads.push_back({min, uvMin, color});
    quads.push_back({{max.x, min.y}, {uvMax.x, uvMin.y}, color});
    quads.push_back({max, uvMax, color});
    quads.push_back({{min.x, max.y}, {uvMin.x, uvMax.y}, color});
}

}  // namespace

void AddSpriteQuads(std::vector<UiVertex>& quads, const Sprite& sprite, glm::vec2 min, glm::vec2 max,
                    uint32_t color) {
    glm::vec2 uvMin = sprite.UvMin(), uvMax = sprite.UvMax();
    const glm::vec4& out = sprite.overdraw;
    if (!sprite.IsSliced()) {
        // Overdraw grows with the picture: 5 units at twice the design size reach 10 beyond. The
        // lower limit keeps a size of 0 from dividing.
        glm::vec2 stretch = (max - min) / glm::max(sprite.size, 0.001f);
        AddQuad(quads, min - glm::vec2(out.x, out.y) * stretch, max + glm::vec2(out.z, out.w) * stretch,
                uvMin, uvMax, color);
        return;
    }
    const glm::vec4& border = sprite.border;
    glm::vec2 uvPerUnit = sprite.scale / glm::vec2(sprite.texture->Width(), sprite.texture->Height());
    Cuts x = CutSliced(min.x, max.x, border.x, border.z, out.x, out.z, uvMin.x, uvMax.x, uvPerUnit.x);
    Cuts y = CutSliced(min.y, max.y, border.y, border.w, out.y, out.w, uvMin.y, uvMax.y, uvPerUnit.y);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            // Pieces without extent are left out, such as the middle of a shrunken frame or the
            // rim where there is no overdraw.
            if (x.place[column] >= x.place[column + 1] || y.place[row] >= y.place[row + 1]) continue;
            AddQuad(quads, {x.place[column], y.place[row]}, {x.place[column + 1], y.place[row + 1]},
                    {x.uv[column], y.uv[row]}, {x.uv[column + 1], y.uv[row + 1]}, color);
        }
}
