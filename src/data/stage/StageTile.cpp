/*
 * Turns the text columns of a map tile into a type and, for starting places, a slot number.
 */
#include "data/stage/StageTile.h"

#include <algorithm>
#include <charconv>

void StageTile::Init_Editor_LoadRow() {
    // The order must match eMapObjType, as the position becomes the value. An unknown name leaves
    // the default, used.
    constexpr std::string_view NAMES[] = {"none", "used", "enemy", "player", "deco"};
    auto name = std::ranges::find(NAMES, excelData.objecttype);
    if (name != std::end(NAMES)) mapObjType = static_cast<eMapObjType>(name - NAMES);
    if (!IsSlot()) return;
    const std::string& slot = excelData.objecttype_param;
    const char* end = slot.data() + slot.size();
    // The whole text must be a number: "12a" gives 0, not 12.
    if (std::from_chars(slot.data(), end, slotnumber).ptr != end) slotnumber = 0;
}
