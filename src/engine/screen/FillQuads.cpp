#include "engine/screen/FillQuads.h"

#include <numbers>

#include "engine/base/Color.h"
#include "engine/draw/SpriteQuads.h"

namespace {

/// One side of a line: the points p with dot(normal, p) >= distance stay.
struct HalfPlane {
    glm::vec2 normal;
    float distance;

    float Of(const UiVertex& v) const { return glm::dot(normal, v.position) - distance; }
};

/// Cuts a convex shape along the lines, and adds what is left as quads.
void AddCut(std::vector<UiVertex>& quads, std::vector<UiVertex> shape,
            std::initializer_list<HalfPlane> cuts) {
    for (const HalfPlane& cut : cuts) {
        std::vector<UiVertex> left;
        for (size_t i = 0; i < shape.size(); ++i) {
            const UiVertex &a = shape[i], &b = shape[(i + 1) % shape.size()];
            float before = cut.Of(a), after = cut.Of(b);
            if (before >= 0) left.push_back(a);
            if ((before < 0) == (after < 0)) continue;
            float share = before / (before - after);
            left.push_back({glm::mix(a.position, b.position, share), glm::mix(a.uv, b.uv, share), a.color});
        }
        shape = std::move(left);
    }
    for (size_t i = 1; i + 1 < shape.size(); i += 2)
        for (const UiVertex& v : {shape[0], shape[i], shape[i + 1], shape[std::min(i + 2, shape.size() - 1)]})
            quads.push_back(v);
}

}  // namespace

void AddTiles(std::vector<UiVertex>& quads, const Sprite& sprite, const Rect& area) {
    constexpr int MOST = 64;  // in each direction: a tiny sprite must not fill the memory
    glm::vec2 tile = glm::max(sprite.size, area.Size() / static_cast<float>(MOST));
    if (tile.x <= 0 || tile.y <= 0) return;
    std::vector<UiVertex> one;
    for (float y = area.min.y; y < area.max.y; y += tile.y)
        for (float x = area.min.x; x < area.max.x; x += tile.x) {
            one.clear();
            AddSpriteQuads(one, sprite, {x, y}, glm::vec2(x, y) + tile, Color().Bytes());
            for (size_t i = 0; i + 3 < one.size(); i += 4)
                AddCut(quads, {one.begin() + i, one.begin() + i + 4},
                       {{{-1, 0}, -area.max.x}, {{0, -1}, -area.max.y}});
        }
}

void CutToFill(std::vector<UiVertex>& quads, const Rect& area, FillMethod method, FillOrigin origin,
               float amount, bool clockwise) {
    if (amount >= 1) return;
    std::vector<UiVertex> whole;
    whole.swap(quads);
    if (amount <= 0) return;
    auto cut = [&](std::initializer_list<HalfPlane> planes) {
        for (size_t i = 0; i + 3 < whole.size(); i += 4)
            AddCut(quads, {whole.begin() + i, whole.begin() + i + 4}, planes);
    };
    glm::vec2 size = area.Size();
    if (method == FillMethod::HORIZONTAL) {
        float edge = size.x * amount;
        if (origin == FillOrigin::RIGHT) return cut({{{1, 0}, area.max.x - edge}});
        return cut({{{-1, 0}, -(area.min.x + edge)}});
    }
    if (method == FillMethod::VERTICAL) {
        float edge = size.y * amount;
        if (origin == FillOrigin::TOP) return cut({{{0, 1}, area.max.y - edge}});
        return cut({{{0, -1}, -(area.min.y + edge)}});
    }

    // Angles are those of a square, so that half of it always ends in a corner or in the middle of a side.
    // Where the fill begins when it runs against the clock, in quarters from the right; the centre as shares.
    int quarter = 0;
    glm::vec2 centre{0.5f};
    float turn = 4;
    if (method == FillMethod::RADIAL90) {
        turn = 1;
        switch (origin) {
            case FillOrigin::TOP_LEFT:
                quarter = 3, centre = {0, 1};
                break;
            case FillOrigin::TOP_RIGHT:
                quarter = 2, centre = {1, 1};
                break;
            case FillOrigin::BOTTOM_RIGHT:
                quarter = 1, centre = {1, 0};
                break;
            default:
                centre = {0, 0};
        }
    } else {
        bool isHalf = method == FillMethod::RADIAL180;
        turn = isHalf ? 2 : 4;
        switch (origin) {
            case FillOrigin::RIGHT:
                quarter = isHalf ? 1 : 0, centre = {1, 0.5f};
                break;
            case FillOrigin::TOP:
                quarter = isHalf ? 2 : 1, centre = {0.5f, 1};
                break;
            case FillOrigin::LEFT:
                quarter = isHalf ? 3 : 2, centre = {0, 0.5f};
                break;
            default:
                quarter = isHalf ? 0 : 3, centre = {0.5f, 0};
        }
        if (!isHalf) centre = {0.5f, 0.5f};
    }
    glm::vec2 middle = area.min + centre * size;
    auto side = [&](float quarters, float sign) {  // what lies against the clock from this direction
        float angle = quarters * std::numbers::pi_v<float> / 2;
        glm::vec2 direction = glm::vec2(std::cos(angle), std::sin(angle)) * size;
        glm::vec2 normal = glm::vec2(-direction.y, direction.x) * sign;
        return HalfPlane{normal, glm::dot(normal, middle)};
    };
    float angle = turn * amount;
    float from = static_cast<float>(quarter);
    if (clockwise) from += (turn == 4 ? 0 : turn) - angle;
    while (angle > 0) {  // a wedge of up to a half turn is what lies between two lines
        float part = std::min(angle, 2.f);
        cut({side(from, 1), side(from + part, -1)});
        from += part;
        angle -= part;
    }
}
