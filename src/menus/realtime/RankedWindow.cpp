/*
 * Finds the ranked window that matters at a given time, and returns zeros when the arena or its
 * ranking event is missing.
 */
#include "menus/realtime/RankedWindow.h"

#include "framework/time/ServerTime.h"
#include "state/event/GMEventData.h"

RankedWindow RankedWindow::At(const GMEventDatas& events, int now) {
    using enum _tagGMEVENT_TYPE;
    auto ranking = events.GetSimpleData(EVENTPAGE_REALTIME_ARENA_RANKING);
    if (!ranking || !events.GetDataAt(EVENTPAGE_REALTIME_ARENA, now)) return {};
    for (auto& window : ranking->lOpenDateTimes->Datas) {
        int start = UtilFunction::GetDateTimeToUnixTimeStamp(window->sStartTime);
        int end = UtilFunction::GetDateTimeToUnixTimeStamp(window->sEndTime);
        // The first window that has not ended decides, so the list has to be in order of time.
        if (now > end) continue;
        if (ranking->isActiveAt(now)) return {.secondsLeft = end - now};
        // A start that has already passed gives 0 and not a negative wait.
        return {.secondsToWait = std::max(0, start - now)};
    }
    return {};
}
