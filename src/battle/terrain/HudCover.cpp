/*
 * Decides whether a finger may act on the map at a point, by testing it against rectangles for the
 * fixed controls and against a bar whose left edge follows the number of cards. The bar reaches
 * further left and up for drags than for taps.
 */
#include "battle/terrain/HudCover.h"

#include <array>

Static<HudCover> g_HudCover;

/// `leftEdges`: with one to four cards.
static bool IsOnSkillBar(glm::vec2 point, int cards, std::array<float, 4> leftEdges, float top) {
    if (cards == HudCover::NO_SKILL_BAR) return false;
    // A count outside one to three takes the widest bar, so zero cards cover as much as four.
    return point.y < top && point.x > leftEdges[cards >= 1 && cards <= 3 ? cards - 1 : 3];
}

bool HudCover::AllowsTap(glm::vec2 point) const {
    const float x = point.x, y = point.y;
    bool isOnControl = (x < 0.145f && y > 0.11f && y < 0.18f) || (x < 0.11f && y > 0.88f) ||
                       (x > 0.78f && y > 0.9f) || (x < 0.045f && y > 0.61f && y < 0.68f);
    return !isOnControl && !IsOnSkillBar(point, skillCards, {0.91f, 0.84f, 0.75f, 0.68f}, 0.16f);
}

bool HudCover::AllowsDrag(glm::vec2 point) const {
    const float x = point.x, y = point.y;
    bool isOnControl =
        (x < 0.17f && y < 0.16f) || ((x > 0.86f || x < 0.18f) && y > 0.88f) || (x > 0.9f && y < 0.34f);
    return !isOnControl && !IsOnSkillBar(point, skillCards, {0.9f, 0.82f, 0.73f, 0.64f}, 0.18f);
}

bool HudCover::AllowsLobbyDrag(glm::vec2 point) const {
    if (talismans < 1) return true;
    constexpr float LEFT_EDGES[] = {0.88f, 0.84f, 0.8f, 0.75f, 0.71f};  // five in a row
    const float left = isTalismanScrollOpen ? LEFT_EDGES[std::min(talismans, 5) - 1] : 0.93f;
    // With the scroll open, seven talismans reach left to 0.71, as five do, and up to 0.36 for
    // their second row.
    const float top = !isTalismanScrollOpen || talismans <= 5 ? 0.28f : talismans <= 10 ? 0.36f : 0.4f;
    return !(point.x > left && point.y < top);
}
