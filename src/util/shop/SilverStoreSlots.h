#pragma once
#include "engine/base/Format.h"
#include "net/Tuning.h"

inline constexpr int FIRST_SILVER_STORE_SLOTS = 4, FURTHER_SILVER_STORE_SLOTS = 8;

struct SilverStoreSlotPrice {
    int itemID = 0, amount = 0;
};

/// What the next place costs when so many were bought; no item when there is no further one.
inline SilverStoreSlotPrice GetOpenSlotItemData(int bought) {
    if (bought < 0 || bought >= FURTHER_SILVER_STORE_SLOTS) return {};
    return {Tuning(Format("c_silverstore_slotopen_item{0}", bought + 1)),
            Tuning(Format("c_silverstore_slotopen_count{0}", bought + 1))};
}
