#pragma once
#include <algorithm>
#include <span>

/// The first slot, counted from 1, that holds this hero; 0 when none does.
inline int SlotNumberOf(std::span<const int> slots, int nHSN) {
    auto found = std::ranges::find(slots, nHSN);
    return found == slots.end() ? 0 : static_cast<int>(found - slots.begin()) + 1;
}
