/*
 * Steps a stored state and scrambles a copy of it, so the same state gives the same rolls.
 */
#include "sandbox/player/Chance.h"

#include "engine/base/Describe.h"
#include "sandbox/player/Account.h"

DESCRIBE(Chance, state)

int Chance::Below(int count) {
    state += static_cast<int64_t>(0x9E3779B97F4A7C15);
    auto bits = static_cast<uint64_t>(state);
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    // The state has moved on even when the count is 0 or less.
    return count > 0 ? static_cast<int>((bits ^ bits >> 31) % static_cast<uint64_t>(count)) : 0;
}

int Chance::PlaceAmong(size_t count) {
    if (count == 0) throw std::logic_error("there is nothing to choose from");
    return Below(static_cast<int>(count));
}

Chance& Dice(Account& player) {
    return player.Part<Chance>();
}
