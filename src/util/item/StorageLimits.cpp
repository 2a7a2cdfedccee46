/*
 * Checks whether runes, gems or heroes that are about to come still fit, and works out what more
 * hero slots cost. The `CheckMax` functions answer true when there is no room, and by then they
 * have already opened a popup that says so or offers a remedy. Callers simply stop on true.
 * `HasRoomForARune` is the silent one and answers the other way round.
 */
#include "util/item/StorageLimits.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroGrowth.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "ui/popups/Ask.h"
#include "util/item/Price.h"

namespace {

using ResManagerMessage::GetMsg;

constexpr int RUNES_FULL = 21320, GEMS_FULL = 21812, HEROES_FULL = 20441, EXTEND_HERO_SLOTS = 20064;

bool HasRoom(int limit, int held, int nAddCount, int nUseCount) {
    // With a limit of 300 and 298 held, two uses that add 1 each still fit and three do not. The
    // 64 bits keep a large number of uses from overflowing.
    return limit >= held + int64_t{nAddCount} * nUseCount;
}

/// The same where the item's row says what one use adds. An item that adds none is never refused.
bool HasRoomFor(int ItemID, int DataItem_Item::Row::* added, int limit, int held, int nAddCount,
                int nUseCount) {
    auto item = FindRowOf<DataItem_Item>(ItemID);
    if (!item) return HasRoom(limit, held, nAddCount, nUseCount);
    // The row's number replaces `nAddCount`, which counts only for an item without a row.
    return item->excelData.*added < 1 || HasRoom(limit, held, item->excelData.*added, nUseCount);
}

void OpenRuneList() {
    // Without the defending hero the player's agreement has no effect, and the open popups stay.
    if (!UserData::dHeroDatas->GetData(UserData::sCharacterData->DefenderHero)) return;
    // Closing has to come first, or it would take the new popup away too.
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::PopUp("ZiVuriPopup_HeroRune");
}

void OpenGems() {
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::PopUp("ZiVuriPopup_Inventory", static_cast<int>(_tagInventoryTabType::RUNEWORK));
}

}  // namespace

namespace UtilFunction {

bool CheckMaxRuneInventory(int ItemID, int nAddCount, int nUseCount) {
    int runes, amplifying, converting, limit = Tuning("c_rune_slot_max");
    // Fills all three counts, which have no value before this call.
    UserData::dInventoryDatas->GetRuneInventoryCount(runes, amplifying, converting);
    if (HasRoomFor(ItemID, &DataItem_Item::Row::checkRuneMax, limit, runes, nAddCount, nUseCount))
        return false;
    Ask(nullptr, GetMsg(RUNES_FULL, {runes, limit}), OpenRuneList);
    return true;
}

bool HasRoomForARune() {
    int runes, amplifying, converting;
    UserData::dInventoryDatas->GetRuneInventoryCount(runes, amplifying, converting);
    return HasRoom(Tuning("c_rune_slot_max"), runes, 1, 1);
}

bool CheckMaxRuneAmplifyInventory(int, int nAddCount, int nUseCount) {
    int runes, amplifying, converting, limit = Tuning("c_rune_gems_slot_max");
    UserData::dInventoryDatas->GetRuneInventoryCount(runes, amplifying, converting);
    // Gems of both kinds share one limit, so their counts are added. The item id is not needed, as
    // `nAddCount` is taken as it stands.
    if (HasRoom(limit, amplifying + converting, nAddCount, nUseCount)) return false;
    Ask(nullptr, GetMsg(GEMS_FULL, {amplifying + converting, limit}), OpenGems);
    return true;
}

bool CheckMaxHeroInventory(int ItemID, int nAddCount, int nUseCount) {
    int heroes = UserData::dHeroDatas->Datas.Count();
    int limit = UserData::sCharacterData->HeroInventorySlotLimitCount;
    if (HasRoomFor(ItemID, &DataItem_Item::Row::checkHeroMax, limit, heroes, nAddCount, nUseCount))
        return false;
    // At the highest number of slots there is nothing left to buy, so the player is only told.
    // Below it the popup offers more slots, and the request goes out after `AskPrice` has checked
    // the silver.
    if (limit >= Tuning("c_unit_slot_max")) {
        Tell(GetMsg(HEROES_FULL));
        return true;
    }
    AskPrice(nullptr, GetMsg(EXTEND_HERO_SLOTS, {Tuning("c_unit_slot_extend_no"), heroes, limit}),
             {_tagITEMID::SILVER, HeroSlotPrice(limit)}, NetworkManager::SendPacket_UpgradeHeroSlot);
    return true;
}

// Sorts the gift by kind to find the storage that it needs. Whatever is neither rune nor gem goes
// to the hero check, which lets it pass if its row adds no hero.
bool CheckMaxInventoryForGift(int ItemID, int nAmount) {
    InventoryData gift;
    gift.ItemID = ItemID;
    gift.FindBaseData();
    if (gift.Is(_tagITEMTYPE::RUNE)) return CheckMaxRuneInventory(0, 1, 1);  // the others wait
    if (gift.HasEffect("Cash_rune_amplify") || gift.HasEffect("Cash_rune_convert"))
        return CheckMaxRuneAmplifyInventory(0, 1, nAmount);
    return CheckMaxHeroInventory(ItemID, 1, nAmount);
}

// With a start of 50 slots, 100 for each further one and a cap of 400, 53 slots give 300 and 60
// give 400 instead of 1000. At or below the start the price is 0.
int HeroSlotPrice(int nSlots) {
    int price = (nSlots - Tuning("c_unit_slot_start")) * Tuning("c_unit_slot_extend_price");
    return std::min(std::max(price, 0), Tuning("c_unit_slot_extend_max_price"));
}

// True leaves the item out of the gems. The effect is tested first, and `itemBaseData` is read
// only for an item that has one of the two.
bool IsSkipRuneAmplifyFilterData(const InventoryData& invenData) {
    if (!invenData.HasEffect("Cash_rune_amplify") && !invenData.HasEffect("Cash_rune_convert")) return true;
    auto& item = invenData.itemBaseData->excelData;
    return invenData.Amount < 1 || item.index <= _tagITEMID::SILVER || !invenData.Is(_tagITEMTYPE::NORMAL) ||
           item.setIndex < 1 || item.system_efx_param1 < 1;
}

}  // namespace UtilFunction

int UtilFunction::HeroStoragePrice(int nSlots) {
    // Having no slots means that the storage is still closed, and opening it has its own price.
    return Tuning(nSlots == 0 ? "c_unit_storage_open_price" : "c_unit_storage_slot_extend_price");
}
