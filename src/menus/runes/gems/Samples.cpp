/*
 * One sample opens the sale of the owned stack with the highest `system_efx_param2`, where the
 * larger amount decides a tie; the other uses an item straight from the inventory.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/gems/OwnedGems.h"
#include "menus/shared/Sample.h"
#include "state/item/ItemStore.h"
#include "util/item/UseItem.h"

SAMPLE(SaleOfGems) {
    auto gems = std::ranges::max(OwnedGems(), {}, [](auto& stack) {
        return std::pair(stack->itemBaseData->excelData.system_efx_param2, stack->Amount);
    });
    SSSceneManager::PopUp("ZiVuriPopup_RuneWork_ItemSell", List{gems, gems->itemBaseData->excelData.name});
}

SAMPLE(GemOfChoice) {
    constexpr int JEWELLERS_COMMISSION = 30514;
    UtilFunction::UseFromInventory(UserData::dInventoryDatas->GetDataByItemID(JEWELLERS_COMMISSION));
}
