#include "sandbox/world/EventCalendar.h"

IN_CALENDAR(QuestEvents) {
    calendar.RunInTurn(_tagGMEVENT_TYPE::EVENTPAGE_FAIRYREWARD);
}
