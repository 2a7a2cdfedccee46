#pragma once
#include <optional>

#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"

class Account;

/// The events that a feature needs to be seen at work. Any file says so for itself:
///
///     IN_CALENDAR(Bingo) {
///         calendar.Run(_tagGMEVENT_TYPE::EVENTPAGE_BINGO).nValue3 = BINGO_TICKET;
///     }
#define IN_CALENDAR(Name)                                                                      \
    static void InCalendar_##Name(EventCalendar&);                                             \
    static const bool s_inCalendar_##Name = EventCalendar::AddShare(#Name, InCalendar_##Name); \
    static void InCalendar_##Name(EventCalendar& calendar)

/// The operators' events, laid around the present: whenever somebody plays, they run.
class EventCalendar {
public:
    /// An event that begins anew with every so many weeks, on a Monday. Its values and hours are the caller's
    /// to fill in; an answer knows a new round by another `nStartDate`.
    GMEventData& Run(GMEventDatas::Kind type, int weeks = 4);
    /// The same for one of the many pages of the event hub: they take turns, so that a few run at a time. The
    /// sample "advanced" has them all. With `company` it has its turn together with that one.
    GMEventData& RunInTurn(GMEventDatas::Kind type, std::optional<GMEventDatas::Kind> company = {});
    bool IsResting(const GMEventData& event) const;
    /// Two of them that share a record: they do not run together even for that sample.
    void KeepApart(GMEventDatas::Kind first, GMEventDatas::Kind second);

    static bool AddShare(const char* name, void (*share)(EventCalendar& calendar));

    const Ptr<GMEventDatas> events = New<GMEventDatas>();
    const Ptr<GMEventDatas> resting = New<GMEventDatas>();  // it is not their turn
};

/// All that the player is told of.
Ptr<GMEventDatas> Events(const Account& player);
/// The first of that type that is open just now, or empty: `Need(RunningEvent(player, type), NOT_NOW)`.
Ptr<GMEventData> RunningEvent(const Account& player, GMEventDatas::Kind type);

// For this account alone, as tests need it: an event in place of the calendar's of its type, or none.
GMEventData& StartEvent(Account& player, GMEventDatas::Kind type);
void StopEvent(Account& player, GMEventDatas::Kind type);
