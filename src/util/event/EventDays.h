#pragma once

struct EventValueDatas;
struct GMEventDatas;

/// Events that open day by day or week by week. Both count from 1, and go on at the region's resets; 0: it
/// has not begun. Times are GMT seconds.
namespace EventDays {

int TarrowPassWeek(const GMEventDatas& events, int now);
int GrowUpDay(const EventValueDatas& values, int now);

struct TournamentMatch {
    static constexpr int FINAL = 7;
    int order = 0;
    int end = 0;
};
/// Each match lasts two days.
TournamentMatch Tournament(const GMEventDatas& events, int now);

}  // namespace EventDays

/// The same for the player, now.
namespace UtilFunction {

int GetEventTarrowPassWeekNum();
int GetEventGrowUpDayNum();
int GetEventTournamentMatchOrder(int& nNextDate);

}  // namespace UtilFunction
