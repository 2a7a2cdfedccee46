/*
 * Chooses and opens the popups that show a player what he received, and prepares the entries they
 * display. Lists are shown either all at once or one entry at a time, where the closing of one
 * popup opens the next. Heroes travel in the same lists as items: HeroEntry turns one into an
 * inventory entry for its card, with the hero's serial as ISN, and ShowOneOfMany uses that ISN to
 * find the hero again.
 */
#include "util/item/GetItemPopups.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/RewardShowData.h"
#include "ui/overlays/UIToastMsg.h"

Ptr<RewardShowData> RewardToShow(const Ptr<InventoryData>& item, const Ptr<HeroData>& hero, int message) {
    auto shown = New<RewardShowData>();
    shown->sInventoryData = item;
    if (hero) shown->sHeroData = hero;
    shown->sGetMessage = ResManagerMessage::GetMsg(message);
    return shown;
}

void ShowReward(const Ptr<InventoryData>& item, const Ptr<HeroData>& hero, int message,
                SSCallBackDelegate onClosed) {
    SSSceneManager::PopUp("ZiVuriPopup_GetRune", RewardToShow(item, hero, message), {}, std::move(onClosed));
}

// Only a hero's card has its ISN looked up among the player's heroes. An entry without a title
// message of its own gets the general one.
static void ShowOneOfMany(const Ptr<InventoryData>& entry, SSCallBackDelegate onClosed) {
    auto hero = entry->HasEffect("Cash_hero") ? UserData::dHeroDatas->GetData(entry->ISN) : nullptr;
    auto shown =
        RewardToShow(entry, hero, entry->nGetTitleMessage > 0 ? entry->nGetTitleMessage : YOU_HAVE_RECEIVED);
    shown->nLongEffect = 1;
    SSSceneManager::PopUp("ZiVuriPopup_GetRune", List{shown, true, Value()}, {}, std::move(onClosed));
}

namespace UtilFunction {

// A rune's popup gets only the serial, and a normal item that comes with a hero opens the hero's
// details. Everything else gets the plain item popup; an item without a row shows nothing.
void DrawGetItemPopup(const RewardShowData& sPoupShowData) {
    auto& entry = sPoupShowData.sInventoryData;
    auto& hero = sPoupShowData.sHeroData;
    auto item = RowOf<DataItem_Item>(entry->ItemID);
    if (!item) return;
    auto type = static_cast<_tagITEMTYPE>(item->excelData.type);
    if (type == _tagITEMTYPE::RUNE) {
        SSSceneManager::PopUp("ZiVuriPopup_GetRewardRuneItem", entry->ISN);
    } else if (type == _tagITEMTYPE::NORMAL && hero && hero->HeroID > 0) {
        SSSceneManager::PopUp("ZiVuriPopup_HeroInfo_Detail02", List{New<HeroShowData>(hero)});
    } else {
        auto shown = New<RewardShowData>();
        shown->sInventoryData = entry;
        SSSceneManager::PopUp("ZiVuriPopup_GetItem", shown);
    }
}

// Uses up the caller's list: each entry is erased when its popup closes, and the empty list ends
// the chain. The callback holds its own pointers to the list and the entry, as it runs after this
// call has returned.
void DrawGetItems(const Ptr<ListInventoryDatas>& lInventoryDatas) {
    if (lInventoryDatas->Datas.empty()) return;
    auto entry = lInventoryDatas->Datas.front();
    ShowOneOfMany(entry, [=](SSController&) {
        std::erase(lInventoryDatas->Datas, entry);
        DrawGetItems(lInventoryDatas);
    });
}

// Leaves the list whole and walks it by index from nFlow. Past the end, or at once for an empty
// list, the handler is called with the full list, if there is one.
void DrawGetItems(const Ptr<ListInventoryDatas>& lInventoryDatas,
                  std::function<void(const Ptr<ListInventoryDatas>&)> m_CallbackHandler, int nFlow) {
    if (auto place = static_cast<size_t>(nFlow); place < lInventoryDatas->Datas.size())
        ShowOneOfMany(lInventoryDatas->Datas[place],
                      [=](SSController&) { DrawGetItems(lInventoryDatas, m_CallbackHandler, nFlow + 1); });
    else if (m_CallbackHandler)
        m_CallbackHandler(lInventoryDatas);
}

// Searches the whole item table and takes the first card for that hero; 0 when he has none.
int GetCashHeroItembyHeroID(int HeroID) {
    for (auto& item : DataItem_Item::Instance()->GetResEnumerator())
        if (item.excelData.system_efx_param1 == HeroID && item.excelData.system_efx == "Cash_hero")
            return item.excelData.index;
    return 0;
}

}  // namespace UtilFunction

void ShowRewardList(const Ptr<ListInventoryDatas>& rewards, int message, SSCallBackDelegate onClosed) {
    SSSceneManager::PopUp("ZiVuriPopup_GetItems", List{rewards, ResManagerMessage::GetMsg(message)}, {},
                          std::move(onClosed));
}

// The sort is stable, so entries of the same item keep their order.
void SortByItem(ListInventoryDatas& rewards) {
    std::ranges::stable_sort(rewards.Datas, {}, &InventoryData::ItemID);
}

void TellOfWarehouse() {
    constexpr int SENT_TO_WAREHOUSE = 21241;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(SENT_TO_WAREHOUSE));
}

// Null when the hero has no card item, which AppendHeroEntries relies on to skip him.
Ptr<InventoryData> HeroEntry(const HeroData& hero, int amount) {
    auto entry = New<InventoryData>();
    entry->ISN = hero.HSN;
    entry->ItemID = UtilFunction::GetCashHeroItembyHeroID(hero.HeroID);
    entry->Amount = amount;
    entry->FindBaseData();
    return entry->ItemID > 0 ? entry : nullptr;
}

void AppendHeroEntries(ListInventoryDatas& rewards, const HeroDatas& heroes, int amount) {
    for (auto& [hsn, hero] : heroes.Datas)
        if (auto entry = HeroEntry(*hero, amount)) rewards.Datas.push_back(entry);
}
