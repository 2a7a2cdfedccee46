/*
 * Puts a tower floor into its message and joins area and place, as in "Forest (Cave)".
 */
#include "util/stage/FloorText.h"

#include "data/ResManagerMessage.h"

std::string FloorText(const FormatValue& floor) {
    constexpr int FLOOR = 91030;
    return ResManagerMessage::GetMsg(FLOOR, {floor});
}

std::string PlaceText(const std::string& area, const std::string& place) {
    return place == area ? area : Format("{0} ({1})", area, place);
}
