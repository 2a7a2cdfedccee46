/*
 * Runs the silver store on the shared popup, with goods held in lSilverStoreDatas until their
 * reset date. OnSet asks for a list if there is no current one, and Draw waits until it has
 * arrived. Replies lead back to a redraw: a new list also renews the spoken greeting, a purchase
 * clears the choice, and an opened place keeps it. Locked places and new goods are paid for
 * through AskPrice.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/item/shop/DataItem_SilverStore.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shop/stores/StorePopup.h"
#include "net/Tuning.h"
#include "net/requests/shop/SilverStore.h"
#include "net/wire/PacketProtocol.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "util/hero/HeroVoice.h"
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
    // Needs no checks of its own, since OnButtonBuy has already turned away empty choices, sold
    // goods and full storage.
    void Buy(int id) override { NetworkManager::SendPacket_SilverStoreBuy(id); }
    void Unlock(const StoreSlot& slot) override;
    void OnButtonRefresh();

    Ref<PriceButton> m_RefreshButton;

private:
    void OnNewGoods();
    void Praise(const std::vector<StoreSlot>& slots);

    // Allows one spoken line for each delivery of goods; later lines appear as text alone.
    bool m_bFirstVoice = true;
};

COMPONENT(ZiVuriPopup_SilverStore, StorePopup)
FIELDS(m_RefreshButton) HANDLERS(OnButtonRefresh) NEEDS(m_RefreshButton);

// The button and the question both take the price from here, so they show the same one.
static Price CostOfNewGoods() {
    return {Tuning("c_silverstore_refresh_item"), Tuning("c_silverstore_refresh_count")};
}

// Goods whose reset date has passed count as none, even though they are still in the list.
static bool IsSilverStoreStocked() {
    return !UserData::lSilverStoreDatas->Datas.empty() &&
           GetRemainTime(UserData::lSilverStoreDatas->ResetDate) > 0;
}

void ZiVuriPopup_SilverStore::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    StorePopup::OnCreate();
    OnSuccess(this, IC_SilverStoreList, &ZiVuriPopup_SilverStore::OnNewGoods);
    OnSuccess(this, IC_SilverStoreBuy, &ZiVuriPopup_SilverStore::OnGoodsChanged);
    OnSuccess(this, IC_SilverStoreOpenSlot, &MenuScene::Redraw);
}

void ZiVuriPopup_SilverStore::OnSet(const Value& data) {
    StorePopup::OnSet(data);
    // The argument 0 asks for the list without a payment question; OnButtonRefresh sends 1 after
    // one.
    if (!IsSilverStoreStocked()) NetworkManager::SendPacket_SilverStoreList(0);
}

void ZiVuriPopup_SilverStore::OnNewGoods() {
    m_bFirstVoice = true;
    OnGoodsChanged();
}

void ZiVuriPopup_SilverStore::Draw() {
    // Leaves m_hasNews untouched, so the keeper's line waits for the drawing that has goods.
    if (!IsSilverStoreStocked()) return;
    auto& store = *UserData::lSilverStoreDatas;
    int open = FIRST_SILVER_STORE_SLOTS + store.OpenSlot;
    std::vector<StoreSlot> slots;
    for (auto& goods : store.Datas) {
        // Goods without a row take no place, and Praise relies on this when it reads the row of
        // each slot.
        if (!RowOf<DataItem_SilverStore>(goods->nID)) continue;
        // An amount of 0 means sold. The list's size before the push is this slot's index, so with
        // 6 open places the indices 0 to 5 are open and those from 6 on are locked.
        StoreSlot slot{goods->nID,          goods->nItemID,
                       goods->nAmount,      {_tagITEMID::SILVER, goods->nPrice},
                       goods->nAmount == 0, std::ssize(slots) >= open};
        if (goods->sRuneData->ItemID > 0) slot.rune = goods->sRuneData;
        if (slot.isLocked) {
            // For a locked place the unlocking cost replaces the price of the goods. With 6 open,
            // index 6 gets that cost, while 7 and above get an empty price that the card hides.
            auto price =
                std::ssize(slots) == open ? GetOpenSlotItemData(store.OpenSlot) : SilverStoreSlotPrice{};
            slot.price = {price.itemID, price.amount};
        }
        slots.push_back(slot);
    }
    ShowSlots(slots);
    m_RefreshButton->Show(CostOfNewGoods());
    // When the countdown ends the popup closes, so goods past their reset are not left on sale.
    m_RemainTime->Until(store.ResetDate, Safe([this] { Close(); }));
    if (std::exchange(m_hasNews, false)) Praise(slots);
}

/// One of the goods that can be had; if there is nothing to say of them, a greeting.
void ZiVuriPopup_SilverStore::Praise(const std::vector<StoreSlot>& slots) {
    constexpr int FIRST_GREETING = 40801, GREETINGS = 10;
    std::vector<int> lines;
    for (auto& slot : slots)
        if (int line = RowOf<DataItem_SilverStore>(slot.id)->excelData.StringText; line > 0 && !slot.isLocked)
            lines.push_back(line);
    // With no line from an unlocked place, one of the ten greetings 40801 to 40810 is used.
    if (lines.empty())
        for (int i = 0; i < GREETINGS; ++i) lines.push_back(FIRST_GREETING + i);
    int said = SayOneOf(lines);
    // The voice is found by the number of the line just said, so sound and text agree. After a
    // purchase the flag is already false and the balloon speaks silently.
    if (std::exchange(m_bFirstVoice, false)) PlayStringBasedHeroVoice(std::to_string(said));
}

void ZiVuriPopup_SilverStore::Unlock(const StoreSlot& slot) {
    constexpr int OPEN_THE_SLOT = 21222;
    // An amount of 0 marks a place that is not next in line, so a tap there asks nothing and
    // places open in order.
    if (slot.price.amount > 0)
        AskPrice(this, GetMsg(OPEN_THE_SLOT), slot.price, NetworkManager::SendPacket_SilverStoreOpenSlot);
}

void ZiVuriPopup_SilverStore::OnButtonRefresh() {
    constexpr int NEW_GOODS_NOW = 21531;
    if (!CheckSceneWaitKey())
        AskPrice(this, GetMsg(NEW_GOODS_NOW), CostOfNewGoods(),
                 [] { NetworkManager::SendPacket_SilverStoreList(1); });
}
