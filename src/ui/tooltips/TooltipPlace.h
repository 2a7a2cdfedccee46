#pragma once
#include "engine/objects/Object.h"

/// Side of an element on which its tooltip goes.
enum class UTTPlaceS {
    Side,       // right of it, top edges in line
    UpperLeft,  // above it, left edges in line
    Center,     // from its middle to the right and down
    DownLeft,   // below it, left edges in line
};

struct TooltipPlace {
    Rect rect;
    bool isRight = false, isBottom = false;  // which corner of it is the one at the element
};

/// Where a tooltip of that size goes on a canvas: on the wanted side of the element, or on another one where
/// it would leave the canvas. `margin` is kept free at the edges. All places count from the canvas's bottom
/// left.
TooltipPlace PlaceTooltip(UTTPlaceS side, const Rect& element, glm::vec2 size, glm::vec2 canvas,
                          float margin);
