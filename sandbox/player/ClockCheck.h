#pragma once
#include <string>
#include <vector>

#include "engine/base/Ptr.h"

#include "sandbox/world/Now.h"

class Account;

/// Before all else in an answer: runs the moment CLOCK_SET_BACK when the clock says less than at `lastSeen`.
/// That clock was ahead, or this one is behind. If it turns out to be behind, the moment comes once more.
void CheckClock(Account& player, int lastSeen);

/// By how many seconds the clock was set back. When the moment comes again: 0, or minus what it was behind.
int ClockWasSetBackBy(const Account& player);
/// Whether it was ahead until now, but not yet at `time`.
bool WasClockRightAt(const Account& player, int time);

/// For that moment, as `NoLater`, but for a time that does the player good by being late: the end of what was
/// paid for, the beginning of what ends some days later. `name` is that of this time alone; under it the time
/// is remembered, and comes back when the clock was only behind.
void NoLaterForNow(Account& player, const std::string& name, int& time, int latest = Now());

// What is over is thrown away a little later, for the clock may be ahead.

/// Moves what is over from `all` to `over`, where it takes the place of what was over before.
template <class T, class F>
void SetAsideOver(std::vector<Ptr<T>>& all, std::vector<Ptr<T>>& over, const F& isOver) {
    auto first = std::ranges::stable_partition(all, std::not_fn(isOver)).begin();
    if (first == all.end()) return;
    over.assign(first, all.end());
    all.erase(first, all.end());
}

/// For the moment CLOCK_SET_BACK: what is not over after all is there again, behind the others.
template <class T, class F>
void TakeBackFromOver(std::vector<Ptr<T>>& all, std::vector<Ptr<T>>& over, const F& isOver) {
    for (auto& one : std::exchange(over, {}))
        if (!isOver(one)) all.push_back(one);
}
