#pragma once
#include "data/gameui/DataGameUI_SceneMenu.h"

/// What the top bar shows over one screen.
struct TopBarLayout {
    /// The screen's row, or the usual one; without what the player has not opened yet.
    StructResource::stDataGameUI_SceneMenu row;
    bool hasProfile = false;  // and the buttons of the home screen
    bool hasBanners = false;
    bool hasGround = true;  // off where a board is behind the screen
    bool isShown = true;

    static TopBarLayout Of(const std::string& screenName);
};
