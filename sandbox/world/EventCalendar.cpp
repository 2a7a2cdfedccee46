/*
 * Lays out events in rounds of whole weeks and gives each player a list of them. Shares registered
 * through AddShare fill one calendar per day. Events copies its list, adds the resting events for
 * accounts with hasAllAtOnce, then lets the account's own records replace or remove types.
 * RunningEvent and the login answer both go through Events, so they agree.
 */
#include "sandbox/world/EventCalendar.h"

#include "engine/base/Describe.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Static.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Shares.h"
#include "sandbox/world/Now.h"

namespace {

struct OwnEvents : Record {
    OrderedMap<int, Ptr<GMEventData>> byType;  // empty: stopped
    bool hasAllAtOnce = false;
};
DESCRIBE(OwnEvents, byType, hasAllAtOnce)

Shares<EventCalendar&>& CalendarShares() {
    // Built at the first call: shares register from static initialisers in other files, and their
    // order is not fixed.
    static Shares<EventCalendar&> shares;
    return shares;
}

/// Every deed that is counted asks for it, so it is laid out once a day.
const EventCalendar& TodaysCalendar() {
    static Static<std::map<int, EventCalendar>> s_byDay;
    int today = UtilFunction::GetDailyInitTime();
    if (!s_byDay->contains(today)) {
        s_byDay->clear();
        CalendarShares().Run((*s_byDay)[today]);
    }
    return s_byDay->at(today);
}

}  // namespace

GMEventData& EventCalendar::Run(GMEventDatas::Kind kind, int weeks) {
    int type = kind.number;
    int monday = UtilFunction::GetWeeklyInitTime() - A_WEEK;
    // weeks must be at least 1. In week 2801 with weeks = 4, the remainder 1 puts the start one
    // week before this Monday, and the index for type 12 is 700012000, or 700012001 for a second
    // one.
    int week = monday / A_WEEK;
    auto same = std::ranges::count(events->Datas, type, [](auto& event) { return event->nType; });
    GMEventData& event = *events->Datas.emplace_back(New<GMEventData>());
    event.nType = type;
    event.nIndex =
        week / weeks % 1000 * 1'000'000 + type * 1000 + static_cast<int>(same);  // another each round
    event.nStartDate = monday - week % weeks * A_WEEK;
    event.nEndDate = event.nStartDate + weeks * A_WEEK - 1;
    return event;
}

GMEventData& EventCalendar::RunInTurn(GMEventDatas::Kind kind, std::optional<GMEventDatas::Kind> company) {
    constexpr int WEEKS = 4, TURNS = 5;
    GMEventData& event = Run(kind, WEEKS);
    // The quotient is the round's number: in round 700, type 12 gives 712 % 5 = 2 and rests until
    // round 703. The record is added to resting before events drops it, so the reference stays
    // valid.
    if ((event.nStartDate / (WEEKS * A_WEEK) + company.value_or(kind).number) % TURNS != 0) {
        resting->Datas.push_back(&event);
        events->Datas.pop_back();
    }
    return event;
}

bool EventCalendar::IsResting(const GMEventData& event) const {
    return std::ranges::count(resting->Datas, &event, [](auto& one) { return &*one; }) > 0;
}

void EventCalendar::KeepApart(GMEventDatas::Kind first, GMEventDatas::Kind second) {
    bool firstRuns =
        std::ranges::count(events->Datas, first.number, [](auto& event) { return event->nType; });
    // Call this after both kinds are laid out. When neither runs, first is dropped and second
    // stays.
    std::erase_if(resting->Datas,
                  [&](auto& event) { return event->nType == (firstRuns ? second : first).number; });
}

bool EventCalendar::AddShare(const char* name, void (*share)(EventCalendar&)) {
    return CalendarShares().Add(name, share);
}

Ptr<GMEventDatas> Events(const Account& player) {
    const EventCalendar& calendar = TodaysCalendar();
    auto events = New<GMEventDatas>();
    events->Datas = calendar.events->Datas;
    if (player.Part<OwnEvents>().hasAllAtOnce)
        std::ranges::copy(calendar.resting->Datas, std::back_inserter(events->Datas));
    for (auto& [type, own] : player.Part<OwnEvents>().byType) {
        std::erase_if(events->Datas, [&](auto& event) { return event->nType == type; });
        if (own) events->Datas.push_back(own);
    }
    return events;
}

Ptr<GMEventData> RunningEvent(const Account& player, GMEventDatas::Kind type) {
    return Events(player)->GetData(type);
}

GMEventData& StartEvent(Account& player, GMEventDatas::Kind type) {
    // The player's map keeps the record after this calendar is gone.
    EventCalendar calendar;
    return *(player.Part<OwnEvents>().byType[type.number] = &calendar.Run(type));
}

void StopEvent(Account& player, GMEventDatas::Kind type) {
    player.Part<OwnEvents>().byType[type.number] = nullptr;
}

ON(ADVANCED_SAMPLE, AllEvents) {
    player.Part<OwnEvents>().hasAllAtOnce = true;
}

AT_LOGIN(EventCalendar) {
    login.lGMEventDatas = Events(player);
}
