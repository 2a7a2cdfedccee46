/*
 * Defines samples that each open one dialog or send one request with fixed arguments, mostly for a
 * stack looked up in the player's inventory by item number.
 */
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/shared/Sample.h"
#include "menus/shared/cells/ItemShowData.h"
#include "net/requests/shop/AncientShop.h"
#include "state/item/ItemStore.h"
#include "util/item/UseItem.h"

static Ptr<InventoryData> HeldStack(int itemID) {
    return UserData::dInventoryDatas->GetDataByItemID(itemID);
}

SAMPLE(AncientShop) {
    NetworkManager::SendPacket_AncientShopList(30411, 0);
}

SAMPLE(BoxOfHeroes) {
    UtilFunction::UseFromInventory(HeldStack(30507));
}

// Opens the dialog directly, whereas BoxOfHeroes leaves it to UseFromInventory what happens with
// the same stack.
SAMPLE(PlainBoxOfHeroes) {
    SSSceneManager::PopUp("ZiVuriPopup_GetSelectHero", HeldStack(30507));
}

SAMPLE(BoxOfThings) {
    UtilFunction::UseFromInventory(HeldStack(30201));
}

SAMPLE(ChoiceOfSpirits) {
    SSSceneManager::PopUp("ZiVuriPopup_ItemHeroSelect", List{2, Value(), Value(), 24, 4, 0});
}

SAMPLE(SaleOfRunes) {
    List runes;
    int price = 0;
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas) {
        // After 14 runes the loop skips the rest, so the price adds up just the runes that are in
        // the list.
        if (!stack->Is(_tagITEMTYPE::RUNE) || runes.size() == 14) continue;
        runes.push_back(New<ItemShowData>(stack));
        price += stack->itemBaseData->excelData.refundPrice;
    }
    // The callback ignores its number, so nothing is sold through it.
    SSSceneManager::PopUp("ZiVuriPopup_ItemSellCheck", List{runes, CallbackOf<int>([](int) {}), price});
}

SAMPLE(ChoiceOfTheMonth) {
    SSSceneManager::PopUp("ZiVuriPopup_ItemHeroSelect", List{2, Value(), Value(), 19});
}
