/*
 * Notices a clock that says less than at the last answer, and lets the features mend their times
 * through a moment. The doubt lasts until the clock passes the highest time seen, when the moment
 * runs again and gives back what was brought forward, or until two days have gone by.
 */
#include "sandbox/player/ClockCheck.h"

#include "engine/base/Describe.h"
#include "engine/base/OrderedMap.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Moments.h"

namespace {

struct DoubtfulClock : Record {
    int from = 0, to = 0;                 // it was set back; 0: nobody doubts it
    int by = 0;                           // the last time
    OrderedMap<std::string, int> before;  // the times that were brought forward
    // When nobody was here for more than an hour, the last time. Only then can it have been set forward.
    int absence = 0, endOfAbsence = 0;
};
DESCRIBE(DoubtfulClock, from, to, by, before, absence, endOfAbsence)

void Believe(DoubtfulClock& clock) {
    clock.from = 0;
    clock.before.Clear();
}

}  // namespace

void CheckClock(Account& player, int lastSeen) {
    constexpr int BELIEVED_AFTER = 2 * A_DAY;
    const auto& doubt = std::as_const(player).Part<DoubtfulClock>();
    const int away = Now() - lastSeen;
    // Steps back of up to a minute are ignored.
    if (away < -A_MINUTE) {
        auto& clock = player.Part<DoubtfulClock>();
        clock.from = std::max(clock.from, lastSeen);
        clock.to = Now();
        clock.by = -away;
        Moment::Run(Moment::CLOCK_SET_BACK, player);
    } else if (doubt.from > 0 && Now() >= doubt.from) {
        auto& clock = player.Part<DoubtfulClock>();
        int behind = clock.from - clock.to;
        // Say the clock was 3 days behind and the noted absence is 2 hours: it cannot have run
        // ahead by being set forward then. If those 3 days now pass between two answers, it was
        // put right, and `by` is minus 3 days; otherwise it is 0.
        clock.by = behind > clock.absence && behind <= away ? -behind : 0;
        Moment::Run(Moment::CLOCK_SET_BACK, player);
        // Only after the moment has run, for NoLaterForNow still needs the remembered times.
        Believe(clock);
        // This leap was a correction, so it is not noted as an absence.
        if (clock.by < 0) return;
    } else if (doubt.from > 0 && Now() >= doubt.to + BELIEVED_AFTER) {
        Believe(player.Part<DoubtfulClock>());
    }
    if (away > AN_HOUR) {
        player.Part<DoubtfulClock>().absence = away;
        player.Part<DoubtfulClock>().endOfAbsence = Now();
    }
}

int ClockWasSetBackBy(const Account& player) {
    return player.Part<DoubtfulClock>().by;
}

bool WasClockRightAt(const Account& player, int time) {
    const auto& clock = player.Part<DoubtfulClock>();
    return clock.by > 0 && clock.by <= clock.absence && time < clock.endOfAbsence;
}

void NoLaterForNow(Account& player, const std::string& name, int& time, int latest) {
    auto& clock = player.Part<DoubtfulClock>();
    const int* before = clock.before.Find(name);
    if (before && clock.by <= 0) {
        time = std::max(time, *before);
        return;
    }
    if (time <= latest) return;
    // The first time remembered stays, even if the clock is set back again.
    if (!before) clock.before.Set(name, time);
    time = latest;
}
