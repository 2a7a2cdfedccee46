/*
 * Walks the whole inventory and keeps the stacks that count as gems. A stack that is used up or
 * has no base data is passed over, so callers can read `itemBaseData` unchecked.
 */
#include "menus/runes/gems/OwnedGems.h"

#include "state/item/ItemStore.h"

std::vector<Ptr<InventoryData>> OwnedGems(eRuneWorkType work, int set) {
    std::vector<Ptr<InventoryData>> gems;
    for (auto& [isn, stack] : UserData::dInventoryDatas->Datas) {
        if (stack->Amount < 1 || !stack->itemBaseData) continue;
        auto& item = stack->itemBaseData->excelData;
        eRuneWorkType its = RuneGems::WorkOf(item);
        if (its == eRuneWorkType::None || (work != eRuneWorkType::None && its != work)) continue;
        if (set == 0 || item.setIndex == set) gems.push_back(stack);
    }
    return gems;
}
