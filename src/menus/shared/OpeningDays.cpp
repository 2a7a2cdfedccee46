/*
 * Moves opening days from the region's clock to the player's, by the seconds between the two.
 */
#include "menus/shared/OpeningDays.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"

using ResManagerMessage::GetMsg;

int SecondsAheadOfRegion() {
    // The device's offset is in seconds and the region's in hours, hence the factor.
    int device = static_cast<int>(Clock::LocalOffset(UtilFunction::GetNowGmTimeSecond()));
    return device - UtilFunction::GetResionOffSetTime() * AN_HOUR;
}

std::string OpeningDaysText(const std::vector<int>& weekdays, int secondsAhead) {
    constexpr int SUNDAY = 23642, AND = 23652, DAYS = 7;
    std::string days;
    for (int day : weekdays) {
        // Adding 6 and taking the remainder by 7 goes back a day without a negative: 0 becomes 6.
        std::string name = GetMsg(SUNDAY + (day + (secondsAhead < 0 ? DAYS - 1 : 0)) % DAYS);
        days = days.empty() ? name : GetMsg(AND, {days, name});
    }
    // The added day keeps the remainder positive: 9 hours behind is -32400, which gives 54000, or
    // 15:00.
    int hour = (secondsAhead + A_DAY) % A_DAY;
    if (hour == 0) return days;
    return GetMsg("Days_From", {days, Format("{0}:{1:D2}", hour / AN_HOUR, hour % AN_HOUR / A_MINUTE)});
}
