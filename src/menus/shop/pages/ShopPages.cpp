// The pages that list offers: the packages, and the shops of events.
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Prices.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shop/SlotShopCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "util/event/EventDots.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// All that is on sale of one type of shop.
class ZiVuriPopup_Package_Shop : public EventPage {
protected:
    // Offers must both be marked as on sale and have the type set in m_ShopType, so the same class
    // can serve different shops.
    void MakeList() override {
        m_ShopPanel->Show<SlotShopCard>(
            OffersWhere([this](auto& product) { return product.onsale != 0 && product.Type == m_ShopType; }),
            &SlotShopCard::SetCardData);
    }

    int m_ShopType = -1;
    Ref<CardList> m_ShopPanel;
};

COMPONENT(ZiVuriPopup_Package_Shop, EventPage) FIELDS(m_ShopType, m_ShopPanel) NEEDS(m_ShopPanel);

/// All that is sold for the currency of an event; the tournament has two.
class ZiVuriPopup_Event_Shop : public EventPage {
public:
    void OnStart() override;

protected:
    void MakeList() override;
    void OnButtonShortcutEvent(int nEventType) { UtilEventManager::hitCheckGameEvent(nEventType); }

    int m_GMEventType = 0;
    Ref<CardList> m_ShopPanel;
    Ref<Image> m_MoneyIcon, m_MoneyIcon2;
    Ref<Label> m_MoneyAmountText, m_MoneyAmountText2;

private:
    _tagGMEVENT_TYPE Event() const { return static_cast<_tagGMEVENT_TYPE>(m_GMEventType); }
};

COMPONENT(ZiVuriPopup_Event_Shop, EventPage)
FIELDS(m_GMEventType, m_ShopPanel, m_MoneyIcon, m_MoneyIcon2, m_MoneyAmountText, m_MoneyAmountText2)
HANDLERS(OnButtonShortcutEvent) NEEDS(m_ShopPanel);

/// Its red dot goes once the player has looked in.
void ZiVuriPopup_Event_Shop::OnStart() {
    using namespace NetworkManager;
    using enum _tagGMEVENT_TYPE;
    // Points to the flag of the event's own shop, so that the code below can test and set it
    // without knowing which one it is. Events without such a flag give a null pointer and are left
    // alone.
    auto* visited = Event() == EVENTPAGE_VALENTINEDAY      ? &isShowValentinedayShop
                    : Event() == EVENTPAGE_WHITEDAY        ? &isShowWhitedayShop
                    : Event() == EVENTPAGE_SUMMER_SHOP     ? &isShowSummerShop
                    : Event() == EVENTPAGE_TOURNAMENT_SHOP ? &isShowTournamentShop
                                                           : nullptr;
    // Works once per flag: later visits return here and raise no further response.
    if (!visited || *visited) return;
    *visited = true;
    // Raises an IC_QuestReward response from within the game, with no request sent here, so that
    // what listens for it looks again. The flag is set first, since listeners should find the shop
    // already visited.
    UtilEventManager::hitCheckPacketResponse(PacketProtocol::EINTERCLIENT::IC_QuestReward, 0, List{0});
}

void ZiVuriPopup_Event_Shop::MakeList() {
    auto event = UserData::lGMEventDatas->GetData(Event());
    // Without data for the event its currency is unknown, so the panel and the amounts stay as
    // they were.
    if (!event) return;
    // The tournament's second currency comes from nValue1. Elsewhere second equals money, so both
    // icons show the same item and the filter below comes down to one currency. With nValue1 of 7
    // and nValue2 of 9, the tournament lists offers for 9 and 7, other events those for 9.
    int money = event->nValue2,
        second = Event() == _tagGMEVENT_TYPE::EVENTPAGE_TOURNAMENT_SHOP ? event->nValue1 : money;
    ShowItemIcon(m_MoneyIcon, money);
    SetUI_TextNumber(m_MoneyAmountText, AmountOwned(money));
    ShowItemIcon(m_MoneyIcon2, second);
    SetUI_TextNumber(m_MoneyAmountText2, AmountOwned(second));
    // Offers are chosen by what they cost and not by their shop type. Both currencies are captured
    // by value, so the filter does not depend on these locals.
    m_ShopPanel->Show<SlotShopCard>(OffersWhere([=](auto& product) {
                                        return product.money_type == money || product.money_type == second;
                                    }),
                                    &SlotShopCard::SetCardData);
}

/// A shop that rewards those who buy often.
class ZiVuriPopup_Event_SecretShop : public EventPage {
protected:
    void MakeList() override;

    Ref<CardList> m_ShopPanel;
    Ref<Label> m_FriendPointAmountText, m_SilverAmountText, m_ScrollAmountText, m_QuestTitleText;
    Ref<Object> m_QuestPanel;
    Ref<RewardTrack> m_Gauge;

private:
    void MakeGauge();
};

COMPONENT(ZiVuriPopup_Event_SecretShop, EventPage)
FIELDS(m_ShopPanel, m_FriendPointAmountText, m_SilverAmountText, m_ScrollAmountText, m_QuestTitleText,
       m_QuestPanel, m_Gauge)
NEEDS(m_ShopPanel, m_Gauge);

void ZiVuriPopup_Event_SecretShop::MakeList() {
    m_ShopPanel->Show<SlotShopCard>(
        OffersWhere([](auto& product) { return product.Type == static_cast<int>(_tagSHOPTYPE::SECRETSHOP); }),
        &SlotShopCard::SetCardData);
    // The amounts are read again each time the list is made, so they follow what the player has
    // spent by then.
    SetUI_TextNumber(m_FriendPointAmountText, AmountOwned(_tagITEMID::FRIENDPOINT));
    SetUI_TextNumber(m_SilverAmountText, AmountOwned(_tagITEMID::SILVER));
    SetUI_TextNumber(m_ScrollAmountText, AmountOwned(_tagITEMID::SUMMON_SCROLL));
    MakeGauge();
}

void ZiVuriPopup_Event_SecretShop::MakeGauge() {
    constexpr int BOUGHT_SO_OFTEN = 21359;
    auto event = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_SECRETSHOP);
    // The gauge is hidden only when the event is there and its nValue1 is 0. With no event data it
    // is shown.
    bool hasGauge = !event || event->nValue1 != 0;
    SetUI_ActiveSelf(m_QuestPanel, hasGauge);
    // ShowMilestones does two things in one call: it fills the gauge and returns the progress
    // whose value goes into the title. A hidden panel needs neither, so both are skipped together.
    if (hasGauge)
        SetUI_Text(
            m_QuestTitleText,
            GetMsg(BOUGHT_SO_OFTEN,
                   {EventQuests::ShowMilestones(*m_Gauge, EventQuests::Of(EventBlocks::SECRET_SHOP)).value}));
}
