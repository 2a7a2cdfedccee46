/*
 * Builds the terms for turning one size of a material into its neighbour. The size comes from the
 * item's row, the target from a fixed step between item ids, and the ratios and prices from the
 * server's tuning values. `MostTimes` then tells how often the held amount allows it.
 */
#include "util/item/MaterialConversion.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "net/Tuning.h"

static int SizeOfMaterial(int itemID) {
    auto item = FindRowOf<DataItem_Item>(itemID);
    return item ? item->excelData.system_efx_param2 : 0;
}

MaterialConversion MaterialConversion::Composing(int itemID) {
    int size = SizeOfMaterial(itemID);
    // LARGE has nothing above it, and an item without a row has size 0; both give the empty
    // conversion with target 0.
    if (size != SMALL && size != MIDDLE) return {};
    return {
        .target = itemID + _tagITEMID::NEXT_SIZE,
        .uses = Tuning(size == SMALL ? "c_awake_material_ratio_shard" : "c_awake_material_ratio_fragment"),
        .makes = 1,
        .price =
            Tuning(size == SMALL ? "c_awake_material_mixprice_shard" : "c_awake_material_mixprice_fragment")};
}

MaterialConversion MaterialConversion::Dividing(int itemID) {
    int size = SizeOfMaterial(itemID);
    if (size != LARGE && size != MIDDLE) return {};
    return {.target = itemID - _tagITEMID::NEXT_SIZE,
            .uses = 1,
            .makes = Tuning(size == LARGE ? "c_awake_material_divideratio_essense_to_shard"
                                          : "c_awake_material_divideratio_shard_to_fragment"),
            .price = Tuning(size == LARGE ? "c_awake_material_divideprice_essense"
                                          : "c_awake_material_divideprice_shard"),
            .limit = Tuning("c_awake_material_per_divide_max_count")};
}

// With 25 held, 10 used each time and a limit of 5 the answer is 2; with 80 held it is 5 instead
// of 8. The empty conversion uses 0, which must not become a divisor, so it gives 0.
int MaterialConversion::MostTimes(int held) const {
    int times = uses > 0 ? std::max(held, 0) / uses : 0;
    return limit > 0 ? std::min(times, limit) : times;
}
