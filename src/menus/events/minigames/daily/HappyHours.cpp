/*
 * Converts the slots of the region's day to the device's clock by shifting through GMT.
 */
#include "menus/events/minigames/daily/HappyHours.h"

#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "state/event/HappyTimeData.h"

std::string HappyHourText(int slot, int regionHours, int deviceSeconds) {
    constexpr int DAY = 24 * 60;
    // Two days are added because the remainder of a negative number would be negative. Slot 0 with
    // a region 9 hours ahead and a device 19800 seconds ahead gives -540 + 330 + 2880 = 2670, and
    // modulo 1440 that is 1230, or "20:30".
    int minutes = ((slot * HappyTimeData::HOURS - regionHours) * 60 + deviceSeconds / 60 + 2 * DAY) % DAY;
    return Format(minutes % 60 == 0 ? "{0}" : "{0}:{1:D2}", minutes / 60, minutes % 60);
}

bool ComesAgainToday(int slot, int now, int regionHours, int deviceSeconds) {
    int inRegion = now + regionHours * AN_HOUR, onDevice = now + deviceSeconds;
    // Start of the slot in the region's next day, in region time.
    int next = inRegion - inRegion % A_DAY + A_DAY + slot * HappyTimeData::HOURS * AN_HOUR;
    // Compares two spans, so the different clocks do not matter. With equal offsets slot 0 begins
    // exactly at the device's midnight, and the strict comparison leaves it out.
    return next - inRegion < A_DAY - onDevice % A_DAY;
}
