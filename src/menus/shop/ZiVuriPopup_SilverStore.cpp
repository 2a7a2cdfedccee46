/*
 * Shows a stock of goods sold for silver as a row of slots, the later of which stay locked until
 * they are bought. OnSet clears the greeting flag and asks for a list when the stock held in
 * UserData::lSilverStoreDatas is empty or past its reset. Draw turns that stock into slots, starts
 * the countdown to the reset and lets the keeper speak once. Buying, unlocking and refreshing
 * change nothing here themselves: they send requests, the last two after a price has been put to
 * the player.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_SilverStore.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Typewriter.h"
#include "menus/shop/StorePopup.h"
#include "net/Tuning.h"
#include "net/requests/shop/SilverStore.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "util/shop/SilverStoreSlots.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The trader, whose goods change every few hours. Further places can be bought, one after the other.
class ZiVuriPopup_SilverStore : public StorePopup {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void Buy(int id) override { NetworkManager::SendPacket_SilverStoreBuy(id); }
    void Unlock(const StoreSlot& slot) override;
    void OnButtonRefresh();

private:
    void Greet();

    bool m_hasGreeted = false;
};

COMPONENT(ZiVuriPopup_SilverStore, MenuScene)
FIELDS(m_List, m_ItemInfoPanel, m_Keeper, m_Balloon, m_RemainTime, m_Balance, m_BuyButton)
HANDLERS(OnButtonBuy, OnButtonRefresh) NEEDS(m_List, m_ItemInfoPanel, m_Balloon, m_RemainTime);

// Both tests are needed: goods may still be held after their reset time, and such a stock counts
// as none.
static bool IsSilverStoreStocked() {
    return !UserData::lSilverStoreDatas->Datas.empty() &&
           GetRemainTime(UserData::lSilverStoreDatas->ResetDate) > 0;
}

void ZiVuriPopup_SilverStore::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    StorePopup::OnCreate();
    OnSuccess(this, {IC_SilverStoreList, IC_SilverStoreBuy, IC_SilverStoreOpenSlot},
              &ZiVuriPopup_SilverStore::OnButtonCancel);
}

void ZiVuriPopup_SilverStore::OnSet(const Value& data) {
    StorePopup::OnSet(data);
    // Cleared on each opening, so that the first draw with a stock greets again.
    m_hasGreeted = false;
    if (!IsSilverStoreStocked()) NetworkManager::SendPacket_SilverStoreList(0);
}

void ZiVuriPopup_SilverStore::Draw() {
    // Without a stock this returns before the countdown and the greeting. The flag stays unset, so
    // she still speaks when goods are drawn later.
    if (!IsSilverStoreStocked()) return ShowSlots({}, _tagITEMID::SILVER);
    auto& store = *UserData::lSilverStoreDatas;
    // Places below this number are open. With 4 first slots and 2 bought, places 0 to 5 are open,
    // place 6 is locked with a price, and from 7 on they are locked without one.
    int open = FIRST_SILVER_STORE_SLOTS + store.OpenSlot;
    std::vector<StoreSlot> slots;
    for (auto& goods : store.Datas) {
        // Goods without a row in the table are left out and take up no place, since the place is
        // read from the number of slots pushed so far.
        if (!RowOf<DataItem_SilverStore>(goods->nID)) continue;
        StoreSlot slot{goods->nID,    goods->nItemID,      goods->nAmount,           _tagITEMID::SILVER,
                       goods->nPrice, goods->nAmount == 0, std::ssize(slots) >= open};
        // A locked slot carries the price of opening it in place of the price of its goods. The
        // next one in line gets a real price, the others a default one, which keeps the order of
        // unlocking.
        if (slot.isLocked) {
            auto price =
                std::ssize(slots) == open ? GetOpenSlotItemData(store.OpenSlot) : SilverStoreSlotPrice{};
            slot.moneyID = price.itemID;
            slot.price = price.amount;
        }
        slots.push_back(slot);
    }
    ShowSlots(slots, _tagITEMID::SILVER);
    m_RemainTime->Until(store.ResetDate, Safe([this] { Close(); }));
    // The exchange sets the flag and returns its old value, so further draws of the same stock
    // leave her silent.
    if (!std::exchange(m_hasGreeted, true)) Greet();
}

/// She praises the first of her goods of which she has something to say.
void ZiVuriPopup_SilverStore::Greet() {
    constexpr int WELCOME = 40801;
    int place = 0;
    for (auto& goods : UserData::lSilverStoreDatas->Datas) {
        auto row = RowOf<DataItem_SilverStore>(goods->nID);
        // The count goes up before the other tests, so an entry that is sold out or has no text
        // still uses up one of the first places. She thus never praises goods beyond the slots
        // that are open from the start.
        if (place++ < FIRST_SILVER_STORE_SLOTS && row && goods->nAmount > 0 && row->excelData.StringText > 0)
            return m_Balloon->Say(GetMsg(row->excelData.StringText));
    }
    m_Balloon->Say(GetMsg(WELCOME));
}

// Does nothing for a slot without a currency or a price above zero. Otherwise the request to open
// is handed to AskPrice as what follows on the player's consent.
void ZiVuriPopup_SilverStore::Unlock(const StoreSlot& slot) {
    constexpr int OPEN_THE_SLOT = 21222;
    if (slot.moneyID > 0 && slot.price > 0)
        AskPrice(this, GetMsg(OPEN_THE_SLOT), slot.moneyID, slot.price,
                 NetworkManager::SendPacket_SilverStoreOpenSlot);
}

void ZiVuriPopup_SilverStore::OnButtonRefresh() {
    constexpr int NEW_GOODS_NOW = 21531;
    if (CheckSceneWaitKey()) return;
    AskPrice(this, GetMsg(NEW_GOODS_NOW), Tuning("c_silverstore_refresh_item"),
             Tuning("c_silverstore_refresh_count"), [this] {
                 // The flag is cleared only once the price is agreed to, so the new goods are
                 // greeted while a refusal changes nothing. The 1 sets this request apart from the
                 // plain one with 0 in OnSet.
                 m_hasGreeted = false;
                 NetworkManager::SendPacket_SilverStoreList(1);
             });
}
