/*
 * Computes the towers' seasons, opening days and rank percentages from the values passed in and
 * the region's offset. InRegion turns GMT seconds into the region's calendar, where the date
 * arithmetic happens, and InGmt turns the results back. Mixing the two scales would shift a result
 * by the offset.
 */
#include "util/stage/TowerSeasons.h"

#include "engine/base/Calendar.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"

namespace TowerSeasons {

namespace {

constexpr int SECOND_HALF = 15;

int RegionOffset() {
    return UtilFunction::GetResionOffSetTime() * AN_HOUR;
}

DateTime InRegion(int now) {
    // Widened before the addition, so that the offset cannot overflow an int.
    return DateTime::FromSeconds(int64_t{now} + RegionOffset());
}

int InGmt(const DateTime& time) {
    return static_cast<int>(time.Seconds() - RegionOffset());
}

}  // namespace

int HalfOfMonth(int now) {
    return InRegion(now).day < SECOND_HALF ? 1 : 2;
}

int HardSeasonNumber(int now) {
    DateTime today = InRegion(now);
    // Runs on without a gap over New Year: late December 2024 gives 48602, early January 2025
    // gives 48603.
    return (today.year * 12 + today.month) * 2 + HalfOfMonth(now);
}

HardSeason HardSeasonAt(int now, int beginTime) {
    constexpr int FULL_DAYS = 12, LAST_HOUR = 22;
    DateTime today = InRegion(now), month{today.year, today.month},
             middle{today.year, today.month, SECOND_HALF};
    bool isFirst = HalfOfMonth(now) == 1;
    DateTime first = isFirst ? month : middle, next = isFirst ? middle : month.AddMonths(1);
    HardSeason season{.end = InGmt(first.AddDays(FULL_DAYS)) + LAST_HOUR * AN_HOUR,
                      .rankTime = InGmt(first.AddDays(FULL_DAYS + 1))};
    // From the end on, start is that of the next season, while end and rankTime stay with this
    // one; IsSettledAt relies on that. In the first half they are the 13th at 22:00 and the 14th
    // at midnight.
    season.start = std::max(InGmt(now < season.end ? first : next), beginTime - RegionOffset());
    return season;
}

bool OpensOn(int weekdays, int dayOfWeek) {
    constexpr int SATURDAY = 6;
    // Saturday is the last digit: for 1000001, Sunday divides six times and finds 1, Monday five
    // times and finds 0.
    for (int day = dayOfWeek; day < SATURDAY; day++) weekdays /= 10;
    return weekdays % 10 > 0;
}

int NextOpening(int weekdays, int now) {
    constexpr int NEVER = 8;
    DateTime time = InRegion(now), today{time.year, time.month, time.day};
    int days = 0;
    while (days < NEVER && !OpensOn(weekdays, today.AddDays(days).DayOfWeek())) days++;
    return InGmt(today.AddDays(days));
}

float TopPercent(int rank, int ranked) {
    if (rank < 1) return -1;
    if (ranked < 1) return 0;
    // Rounds up to tenths: rank 2 of 3 gives 1002 / 3 = 334, so 33.4. Rank 1 gives 0, which is
    // raised to 0.1.
    int64_t tenths = ((int64_t{rank} - 1) * 1000 + ranked - 1) / ranked;
    return static_cast<float>(std::max<int64_t>(tenths, 1)) / 10;
}

}  // namespace TowerSeasons
