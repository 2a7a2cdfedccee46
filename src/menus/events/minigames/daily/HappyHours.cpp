#include "menus/events/minigames/daily/HappyHours.h"

#include "engine/base/Format.h"
#include "state/event/HappyTimeData.h"

std::string HappyHourText(int slot, int regionHours, int deviceSeconds) {
    constexpr int DAY = 24 * 60;
    int minutes = ((slot * HappyTimeData::HOURS - regionHours) * 60 + deviceSeconds / 60 + 2 * DAY) % DAY;
    return Format(minutes % 60 == 0 ? "{0}" : "{0}:{1:D2}", minutes / 60, minutes % 60);
}
