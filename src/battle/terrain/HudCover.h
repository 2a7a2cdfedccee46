#pragma once
#include <glm/vec2.hpp>

#include "engine/base/Static.h"

/// Where the controls lie over the map, with a margin: a finger that just misses a button must not move a
/// unit. Points are shares of the view, from its bottom left. The HUD and the labyrinth's lobby keep it up to
/// date.
struct HudCover {
    static constexpr int NO_SKILL_BAR = -1;
    int skillCards = NO_SKILL_BAR;
    int talismans = 0;
    bool isTalismanScrollOpen = false;

    bool AllowsTap(glm::vec2 point) const;
    bool AllowsDrag(glm::vec2 point) const;
    bool AllowsLobbyDrag(glm::vec2 point) const;
};

extern Static<HudCover> g_HudCover;
