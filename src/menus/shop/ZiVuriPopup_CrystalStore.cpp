/*
 * Runs a store whose goods and closing time come from the CRYSTAL_STORE event in UserData. The
 * event's nValue1 names the group of table rows that Draw turns into places, while StorePopup
 * handles the choice and the payment. OnUpdate watches the event: the popup closes when it is gone
 * and starts afresh when its group changes.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_CrystalLimitedShop.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Typewriter.h"
#include "menus/shop/StorePopup.h"
#include "net/requests/shop/ShopRequests.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"

/// Sells each of the goods that the running event names once, for crystals.
class ZiVuriPopup_CrystalStore : public StorePopup {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void Buy(int id) override { NetworkManager::SendPacket_CrystalStoreBuy(id); }

private:
    // The group of the last update. It starts at 0, so the first update with another group clears
    // the choice and redraws.
    int m_shownGroup = 0;
};

COMPONENT(ZiVuriPopup_CrystalStore, MenuScene)
FIELDS(m_List, m_ItemInfoPanel, m_Keeper, m_Balloon, m_RemainTime, m_Balance, m_BuyButton)
HANDLERS(OnButtonBuy) NEEDS(m_List, m_ItemInfoPanel, m_Balloon, m_RemainTime);

static Ptr<GMEventData> CrystalStoreEvent() {
    return UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::CRYSTAL_STORE);
}

void ZiVuriPopup_CrystalStore::OnCreate() {
    StorePopup::OnCreate();
    // Clearing the choice also redraws, so the place just bought is built again from the purchase
    // records.
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_CrystalStoreBuy,
              &ZiVuriPopup_CrystalStore::OnButtonCancel);
}

void ZiVuriPopup_CrystalStore::OnSet(const Value& data) {
    constexpr int WELCOME = 40951;
    StorePopup::OnSet(data);
    m_Balloon->Say(ResManagerMessage::GetMsg(WELCOME));
}

void ZiVuriPopup_CrystalStore::OnUpdate() {
    StorePopup::OnUpdate();
    auto event = CrystalStoreEvent();
    if (!event) return Close();
    if (std::exchange(m_shownGroup, event->nValue1) != event->nValue1) OnButtonCancel();
}

void ZiVuriPopup_CrystalStore::Draw() {
    constexpr size_t MOST_SLOTS = 12;
    constexpr const char* TAGS[] = {nullptr, "Shop_BigSale", "Shop_Sale", "Shop_Event", "Shop_Best"};
    auto event = CrystalStoreEvent();
    // The event can be gone before OnUpdate has closed the popup.
    if (!event) return;
    std::vector<StoreSlot> slots;
    for (auto& row : DataItem_CrystalLimitedShop::Instance()->GetResources(event->nValue1)) {
        auto& goods = row->excelData;
        auto bought = UserData::dShopBuyDatas->GetDataByCrystalStore(goods.ID);
        // Markers 1 to 4 have a tag; 0 and numbers beyond the array get none, which keeps the
        // index in range.
        bool isTagged = goods.effect_marker > 0 && goods.effect_marker < std::ssize(TAGS);
        // Rows after the twelfth are left out. A single recorded purchase is enough to mark a
        // place as sold.
        if (slots.size() < MOST_SLOTS)
            slots.push_back({goods.ID, goods.item_idx, goods.item_count, _tagITEMID::GEM, goods.Price,
                             bought && bought->nBuyAmount > 0, false,
                             isTagged ? TAGS[goods.effect_marker] : nullptr});
    }
    ShowSlots(slots, _tagITEMID::GEM);
    m_RemainTime->Until(event->nEndDate);
}
