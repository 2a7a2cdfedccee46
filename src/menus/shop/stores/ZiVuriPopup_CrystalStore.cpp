/*
 * Fills the shared store popup with the goods of the running crystal store event. The event's
 * nValue1 picks the group of goods, and OnUpdate watches it each frame, closing the popup when the
 * event is gone and starting afresh when the group changes. Draw joins the goods with the purchase
 * records, and the reply to a purchase leads back to it through OnGoodsChanged.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/item/shop/DataItem_CrystalLimitedShop.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Replies.h"
#include "menus/shop/stores/StorePopup.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"

using namespace UtilFunction;

/// Sells each of the goods that the running event names once, for crystals.
class ZiVuriPopup_CrystalStore : public StorePopup {
public:
    void OnCreate() override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void Buy(int id) override;

    Ref<Label> m_PeriodText;

private:
    // Starts at 0, so the first update with another group number counts as a change.
    int m_shownGroup = 0;
};

COMPONENT(ZiVuriPopup_CrystalStore, StorePopup) FIELDS(m_PeriodText);

static Ptr<GMEventData> CrystalStoreEvent() {
    return UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::CRYSTAL_STORE);
}

// Both dates are turned into local time. The ten values must keep this order, start before end, to
// match the message; the year is not passed.
static std::string StorePeriodText(const GMEventData& event) {
    constexpr int FROM_TO = 25181;
    DateTime from = GetConvertGmTimeSecondLocalDataTime(event.nStartDate),
             to = GetConvertGmTimeSecondLocalDataTime(event.nEndDate);
    return ResManagerMessage::GetMsg(FROM_TO, {from.month, from.day, from.hour, from.minute, from.second,
                                               to.month, to.day, to.hour, to.minute, to.second});
}

void ZiVuriPopup_CrystalStore::OnCreate() {
    StorePopup::OnCreate();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_CrystalStoreBuy,
            &ZiVuriPopup_CrystalStore::OnGoodsChanged);
}

void ZiVuriPopup_CrystalStore::OnUpdate() {
    StorePopup::OnUpdate();
    auto event = CrystalStoreEvent();
    if (!event) return Close();
    // The exchange stores the new group and answers the old one. Going from group 3 to 4 compares
    // 3 with 4 and resets the choice; the next frame compares 4 with 4 and does nothing.
    if (std::exchange(m_shownGroup, event->nValue1) != event->nValue1) OnGoodsChanged();
}

void ZiVuriPopup_CrystalStore::Draw() {
    constexpr size_t SLOTS = 12;
    constexpr int WELCOME = 40951, OTHER_WELCOME = 40952;
    // The index is the goods' effect_marker. Entry 0 has no tag, and a marker outside 1 to 4 is
    // treated the same way.
    constexpr const char* TAGS[] = {nullptr, "Shop_BigSale", "Shop_Sale", "Shop_Event", "Shop_Best"};
    auto event = CrystalStoreEvent();
    if (!event) return;
    std::vector<StoreSlot> slots;
    for (auto& row : DataItem_CrystalLimitedShop::Instance()->GetResources(event->nValue1)) {
        auto& goods = row->excelData;
        auto bought = UserData::dShopBuyDatas->GetDataByCrystalStore(goods.ID);
        bool isTagged = goods.effect_marker > 0 && goods.effect_marker < std::ssize(TAGS);
        slots.push_back({goods.ID,
                         goods.item_idx,
                         goods.item_count,
                         {_tagITEMID::GEM, goods.Price},
                         bought && bought->nBuyAmount > 0,
                         false,
                         isTagged ? TAGS[goods.effect_marker] : nullptr});
    }
    // Brings the list to exactly 12 places: 9 goods are followed by 3 empty ones with id 0, and
    // goods after the twelfth are dropped.
    slots.resize(SLOTS);
    ShowSlots(slots);
    SetUI_Text(m_PeriodText, StorePeriodText(*event));
    m_RemainTime->Until(event->nEndDate);
    // The flag is cleared as it is read, so the keeper speaks once after a change and not at each
    // redraw, such as when a card is chosen.
    if (std::exchange(m_hasNews, false)) SayOneOf({WELCOME, OTHER_WELCOME});
}

void ZiVuriPopup_CrystalStore::Buy(int id) {
    // Looks at the event and the purchase record again, because the choice is a copy from the
    // moment of the tap and either may have changed since.
    if (CrystalStoreEvent() && !UserData::dShopBuyDatas->GetDataByCrystalStore(id))
        NetworkManager::SendPacket_CrystalStoreBuy(id);
}
