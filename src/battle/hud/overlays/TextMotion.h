#pragma once
#include "battle/field/HudCues.h"

/// How a floating text stands at a moment of its short life.
struct TextMotion {
    float rise = 0;  // units of the screen
    float scale = 1, alpha = 1;
    bool isOver = false;

    /// `age` in seconds of game time; `firstScale` as it appeared.
    static TextMotion At(TextType type, float age, float firstScale);
};
