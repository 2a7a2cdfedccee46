/*
 * Turns the time since an event's start into the number of its current week, day or match. The
 * weekly and the daily count share ResetsUntil, while the tournament steps from match to match;
 * the UtilFunction versions feed in the player's data and the current time.
 */
#include "util/event/EventDays.h"

#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/event/GMEventData.h"

namespace EventDays {

/// The number of the first reset that is not before `now`.
static int ResetsUntil(int now, int start, int64_t firstReset, int64_t period) {
    if (start >= now) return 0;
    // Until the first reset the number is 1, and the division, rounded up, adds the rest. With a
    // daily period, one second after the first reset gives 1 + (1 + 86399) / 86400 = 2, while the
    // reset second itself still gives 1.
    return 1 + static_cast<int>((std::max<int64_t>(now - firstReset, 0) + period - 1) / period);
}

int TarrowPassWeek(const GMEventDatas& events, int now) {
    auto pass = events.GetTarrowPassAt(now);
    if (!pass) return 0;
    return ResetsUntil(now, pass->nStartDate, UtilFunction::GetWeeklyInitTime(pass->nStartDate), A_WEEK);
}

int GrowUpDay(const EventValueDatas& values, int now) {
    auto growUp = values.GetData(static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP));
    if (!growUp) return 0;
    return ResetsUntil(now, growUp->nParam1, UtilFunction::GetDailyInitTime(growUp->nParam1), A_DAY);
}

TournamentMatch Tournament(const GMEventDatas& events, int now) {
    using UtilFunction::GetDailyInitTime;
    auto tournament = events.GetDataAt(_tagGMEVENT_TYPE::EVENTPAGE_TOURNAMENT, now);
    if (!tournament) return {};
    TournamentMatch match{.end = tournament->nStartDate};
    // Each round moves `end` two resets on. The loop stops at order 7 even if `now` is later, so
    // `end` can then lie in the past.
    for (; match.end < now && match.order < TournamentMatch::FINAL; ++match.order)
        match.end = GetDailyInitTime(GetDailyInitTime(match.end));
    return match;
}

}  // namespace EventDays

int UtilFunction::GetEventTarrowPassWeekNum() {
    return EventDays::TarrowPassWeek(*UserData::lGMEventDatas, GetNowGmTimeSecond());
}

int UtilFunction::GetEventGrowUpDayNum() {
    return EventDays::GrowUpDay(*UserData::mEventValueDatas, GetNowGmTimeSecond());
}

int UtilFunction::GetEventTournamentMatchOrder(int& nNextDate) {
    auto match = EventDays::Tournament(*UserData::lGMEventDatas, GetNowGmTimeSecond());
    nNextDate = match.end;
    return match.order;
}
