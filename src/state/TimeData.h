#pragma once
#include <vector>

#include "engine/base/Calendar.h"
#include "engine/base/Record.h"

/// The hours of each day in which a game event is open.
struct TimeData : Record {
    int nStartHour = 0, nEndHour = 0;
};
struct TimeDatas : Record {
    std::vector<Ptr<TimeData>> Datas;
};

/// One such opening, on its day.
struct DateTimeData : Record {
    DateTime sStartTime{.year = 1}, sEndTime{.year = 1};  // in the year 1: not set
};
struct DateTimeDatas : Record {
    std::vector<Ptr<DateTimeData>> Datas;
};
