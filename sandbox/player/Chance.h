#pragma once
#include <cstdint>
#include <iterator>

#include "engine/base/Record.h"

class Account;

/// A generator of numbers that comes out the same on every machine.
struct Chance : Record {
    explicit Chance(int64_t seed = 0) : state(seed) {}

    int Below(int count);  // from 0 on; 0 when there is none
    int Between(int least, int most) { return least + Below(most - least + 1); }  // both can come
    bool Percent(int percent) { return Below(100) < percent; }

    /// One of a list that is not empty.
    template <class List>
    const auto& OneOf(const List& list) {
        return *(std::begin(list) + PlaceAmong(std::size(list)));
    }
    /// The same, each as often as `weight` says.
    template <class List, class Weight>
    const auto& OneOf(const List& list, const Weight& weight) {
        int total = 0;
        for (auto& one : list) total += weight(one);
        int left = PlaceAmong(static_cast<size_t>(total));
        auto one = std::begin(list);
        while ((left -= weight(*one)) >= 0) ++one;
        return *one;
    }

    int64_t state;

private:
    int PlaceAmong(size_t count);  // throws when there are none
};

/// The account's own: all that the player is dealt is rolled with it.
Chance& Dice(Account& player);
