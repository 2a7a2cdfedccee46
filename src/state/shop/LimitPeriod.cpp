/*
 * Turns a period's length into its next reset time by exact match, so 14 or 0 gives none.
 */
#include "state/shop/LimitPeriod.h"

#include "framework/time/ServerTime.h"

std::optional<int> NextResetOfPeriod(int periodlimit_day) {
    if (periodlimit_day == 1) return UtilFunction::GetDailyInitTime();
    if (periodlimit_day == 7) return UtilFunction::GetWeeklyInitTime();
    if (periodlimit_day == 30) return UtilFunction::GetMonthlyInitTime();
    return {};
}
