/*
 * Describes daily opening hours and dated openings; the latter's fields follow LOCAL.
 */
#include "state/TimeData.h"

#include "engine/base/Describe.h"

DESCRIBE(TimeData, nStartHour, nEndHour)
DESCRIBE(TimeDatas, Datas)
DESCRIBE(DateTimeData, LOCAL, sStartTime, sEndTime)
DESCRIBE(DateTimeDatas, LOCAL, Datas)
