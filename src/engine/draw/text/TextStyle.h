#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/base/Color.h"

enum class TextAcross { LEFT, CENTER, RIGHT };
enum class TextUpright { TOP, MIDDLE, BOTTOM };

/// What decides where the letters of a text stand. A change means to lay it out again.
struct TextStyle {
    std::string font = "Lato";  // family; scripts that it lacks come from the other fonts of the client
    float size = 18;            // canvas units, as everything here
    bool bold = false;
    bool italic = false;
    bool marks = true;  // reads <b>, <i>, <size=…> and <color=…>

    TextAcross across = TextAcross::LEFT;
    TextUpright upright = TextUpright::TOP;
    float lineSpacing = 1;    // factor on the font's own line height
    float letterSpacing = 0;  // added behind each letter
    bool wrap = true;         // else lines run over the sides of the box
    bool truncate = false;    // drops the lines that don't fit, but never the first; else they run over

    /// Takes the largest size from `minSize` to `maxSize` at which all fits. A line that may not wrap, and is
    /// too wide even so, gets narrower letters.
    bool bestFit = false;
    float minSize = 10;
    float maxSize = 40;

    bool operator==(const TextStyle&) const = default;
};

/// What a text is painted with. A change only means to draw its letters again.
struct TextPaint {
    Color color;  // of what has no <color=…> of its own
    Color top;    // gradient over the height of each letter, multiplied with its colour
    Color bottom;

    float outline = 0;  // width in canvas units; 0: none
    Color outlineColor = {0, 0, 0, 1};
    glm::vec2 shadow = {0, 0};  // offset in canvas units, y up; 0, 0: none
    Color shadowColor = {0, 0, 0, 0.5f};

    bool operator==(const TextPaint&) const = default;
};
