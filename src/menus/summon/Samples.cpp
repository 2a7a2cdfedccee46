#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"

SAMPLE(RareItemsSummoned) {
    constexpr int ROYAL_SUMMONS = 30507, BEST_GEM = 3150203;
    auto prizes = New<ListInventoryDatas>();
    auto add = [&](int itemID) {
        auto& entry = prizes->Datas.emplace_back(New<InventoryData>());
        entry->ItemID = itemID;
        entry->Amount = 1;
        entry->FindBaseData();
    };
    add(ROYAL_SUMMONS);
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
        if (prizes->Datas.size() == 1 && stack->sRuneData->RuneRarity == 4) prizes->Datas.push_back(stack);
    add(BEST_GEM);
    SSSceneManager::AddScreen("ZiVuriScreen_GetItemGacha", List{prizes});
}
