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
};
DESCRIBE(DoubtfulClock, from, to, by, before)

}  // namespace

void CheckClock(Account& player, int lastSeen) {
    constexpr int BELIEVED_AFTER = 2 * A_DAY;
    const auto& doubt = std::as_const(player).Part<DoubtfulClock>();
    if (lastSeen > Now() + A_MINUTE) {
        auto& clock = player.Part<DoubtfulClock>();
        clock.from = std::max(clock.from, lastSeen);
        clock.to = Now();
        clock.by = lastSeen - Now();
        Moment::Run(Moment::CLOCK_SET_BACK, player);
    } else if (doubt.from > 0 && Now() >= doubt.from) {
        player.Part<DoubtfulClock>().by = 0;
        Moment::Run(Moment::CLOCK_SET_BACK, player);
        player.Part<DoubtfulClock>() = {};
    } else if (doubt.from > 0 && Now() >= doubt.to + BELIEVED_AFTER) {
        player.Part<DoubtfulClock>() = {};
    }
}

int ClockWasSetBackBy(const Account& player) {
    return player.Part<DoubtfulClock>().by;
}

void NoLaterForNow(Account& player, const std::string& name, int& time, int latest) {
    auto& clock = player.Part<DoubtfulClock>();
    const int* before = clock.before.Find(name);
    if (before && clock.by == 0) {
        time = std::max(time, *before);
        return;
    }
    if (time <= latest) return;
    if (!before) clock.before.Set(name, time);
    time = latest;
}
