#include "util/stage/FloorText.h"

#include "data/ResManagerMessage.h"

std::string FloorText(const FormatValue& floor) {
    constexpr int FLOOR = 91030;
    return ResManagerMessage::GetMsg(FLOOR, {floor});
}
