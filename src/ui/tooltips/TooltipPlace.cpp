/*
 * Works out a tooltip's rectangle, and which of its corners is at the element, by plain arithmetic
 * with y going up. The wanted side gives a first top left corner; the right edge is checked next,
 * then the bottom or, for UpperLeft, the top.
 */
#include "ui/tooltips/TooltipPlace.h"

#include "engine/objects/FieldText.h"

ENUM_NAMES(UTTPlaceS, Side, UpperLeft, Center, DownLeft);

TooltipPlace PlaceTooltip(UTTPlaceS side, const Rect& element, glm::vec2 size, glm::vec2 canvas,
                          float margin) {
    TooltipPlace place;
    glm::vec2 corner;  // the top left one
    switch (side) {
        case UTTPlaceS::Side:
            corner = element.max;
            break;
        case UTTPlaceS::UpperLeft:
            // The bottom edge rests on the element's top: with that at 100 and a height of 40, the
            // corner is at 140.
            corner = {element.min.x, element.max.y + size.y};
            place.isBottom = true;
            break;
        case UTTPlaceS::Center:
            corner = element.Center();
            break;
        case UTTPlaceS::DownLeft:
            corner = element.min;
            break;
    }
    // For example, with Side, a canvas 800 wide, a margin of 12, a tooltip 200 wide and an element
    // from 600 to 700: 700 + 200 + 12 is over 800, so the corner goes to 600 - 200 = 400.
    if (corner.x + size.x + margin > canvas.x) {
        place.isRight = true;
        if (side == UTTPlaceS::Side)
            corner.x = element.min.x - size.x;
        else if (side == UTTPlaceS::Center)
            corner.x -= size.x;
        else
            corner.x = canvas.x - margin - size.x;
    }
    // Side then lines up the bottom edges, Center grows upwards and DownLeft goes above the
    // element.
    if (corner.y - size.y < margin) {
        place.isBottom = true;
        if (side == UTTPlaceS::Side)
            corner.y = element.min.y + size.y;
        else if (side == UTTPlaceS::Center)
            corner.y += size.y;
        else if (side == UTTPlaceS::DownLeft)
            corner.y = element.max.y + size.y;
    } else if (side == UTTPlaceS::UpperLeft && corner.y > canvas.y) {
        // No room above, so it hangs from the element's bottom edge.
        place.isBottom = false;
        corner.y = element.min.y;
    }
    place.rect = {{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}};
    return place;
}
