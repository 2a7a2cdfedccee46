/*
 * Picks a text colour by rarity; numbers outside 1 to 4 fall back to the first, so the index stays
 * in range.
 */
#include "menus/shared/runes/RarityColor.h"

#include "engine/screen/Label.h"
#include "framework/values/TextHelpers.h"

Color RarityColor(int rarity) {
    constexpr const char* COLOURS[] = {"#AFD2FF", "#7FDC72", "#66F2FF", "#EF80FF", "#FFC600"};
    return UtilFunction::HexToColor(COLOURS[rarity > 0 && rarity < std::ssize(COLOURS) ? rarity : 0]);
}
