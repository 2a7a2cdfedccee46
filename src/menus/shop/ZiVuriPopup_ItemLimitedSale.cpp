/*
 * Sells the products that stand behind one shop offer, in two steps. The first popup reads the
 * offer's item in OnSet, gathers and sorts the products once, and on later replies only draws them
 * again. A card's button passes the product ID to the second popup, which shows the price, tests
 * money and permission, and sends the purchase.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneDescription.h"
#include "menus/shop/SlotShopCard.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/RuneData.h"
#include "util/item/FixedRune.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One product of a limited sale, with all that there is to read of it.
class SlotItemLimitedSaleCard : public Component {
public:
    void SetCardData(const Ptr<ShopData>& offer) {
        auto& product = offer->sShopBase->excelData;
        m_shopID = product.ID;
        // An item for which FixedRune gives a rune is described by the rune panel, any other by
        // the item panel, so exactly one of the two is visible.
        Ptr<RuneData> rune = FixedRune(product.ItemIndex);
        SetUI_ActiveSelf(m_RuneInfoPanel, rune != nullptr);
        SetUI_ActiveSelf(m_ItemInfoPanel, !rune);
        rune ? m_RuneInfoPanel->SetData(rune) : m_ItemInfoPanel->SetData(product.ItemIndex, product.Count);
        SetUI_Text(ArenaRankText, Wardrobe::RankCondition(product));
        SetUI_ActiveSelf(CompletePanel, IsSoldOut(product));
        SetUI_ButtonInteractable(BuyButton, !IsSoldOut(product));
        SetUI_Text(LimitText, LimitOfOffer(product));
        m_Price->Show({product.money_type, product.price});
    }

protected:
    void OnButtonBuy() {
        if (!SSSceneManager::CheckSceneWaitKey())
            SSSceneManager::PopUp("ZiVuriPopup_ItemLimitedSaleCheck", List{m_shopID});
    }

    Ref<ItemInfoPanel> m_ItemInfoPanel;
    Ref<RuneInfoPanel> m_RuneInfoPanel;
    Ref<PriceTag> m_Price;
    Ref<Label> LimitText, ArenaRankText;
    Ref<Object> CompletePanel;
    Ref<Button> BuyButton;

private:
    int m_shopID = 0;
};

COMPONENT(SlotItemLimitedSaleCard, Component)
FIELDS(m_ItemInfoPanel, m_RuneInfoPanel, m_Price, LimitText, ArenaRankText, CompletePanel, BuyButton)
HANDLERS(OnButtonBuy) NEEDS(m_ItemInfoPanel, m_RuneInfoPanel, m_Price);

/// The small shop behind one offer, whose item names the type of its products. Opened with that `ShopData`.
class ZiVuriPopup_ItemLimitedSale : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<Label> PopupTitleText, DescText, MoneyAmountText;
    Ref<Image> MoneyIcon;
    Ref<Object> TimeLimitPanel;
    Ref<Countdown> RemainTime;
    Ref<CardList> m_List;

private:
    std::vector<Ptr<ShopData>> m_offers;  // they keep their places while it is open
    int m_moneyID = 0;
};

COMPONENT(ZiVuriPopup_ItemLimitedSale, MenuScene)
FIELDS(PopupTitleText, DescText, MoneyAmountText, MoneyIcon, TimeLimitPanel, RemainTime, m_List)
NEEDS(RemainTime, m_List);

void ZiVuriPopup_ItemLimitedSale::OnSet(const Value& data) {
    using enum PacketProtocol::EINTERCLIENT;
    constexpr int SOLD_ONLY_SO_OFTEN = 22687, LEAVES_WITH_THE_SEASON = 22723;
    MenuScene::OnSet(data);
    OnReply(this, {IC_ItemBuy, IC_UpdateValue}, &MenuScene::Redraw);
    // The old offers go before the lookups, so that an early return leaves an empty list and not
    // the goods of an earlier opening.
    m_offers.clear();
    // Without a parameter a fresh ShopData takes its place, so ShopID can be read without a null
    // check.
    auto door = RowOf<DataItem_shop>(Param(data, 0, New<ShopData>())->ShopID);
    auto item = door ? RowOf<DataItem_Item>(door->excelData.ItemIndex) : nullptr;
    if (!item) return;
    // Only a door of type TIMELIMITSHOP has a season. For the others it stays null, which hides
    // the countdown and turns off the season test below.
    auto season =
        door->excelData.Type == static_cast<int>(_tagSHOPTYPE::TIMELIMITSHOP) ? OpenShopSeason() : nullptr;
    // The balance is shown in the currency of the door, not in that of the single products.
    m_moneyID = door->excelData.money_type;
    SetUI_Text(PopupTitleText, door->excelData.name.empty() ? item->excelData.name : door->excelData.name);
    SetUI_Text(DescText, GetMsg(season ? LEAVES_WITH_THE_SEASON : SOLD_ONLY_SO_OFTEN));
    SetUI_ActiveSelf(TimeLimitPanel, season != nullptr);
    if (season) RemainTime->Until(EndOfSeason(*season));
    // An item with another effect still gets its title and text, but its parameter is not used as
    // a product type, and the list stays empty.
    if (item->excelData.system_efx != "Add_popup_shop") return;

    m_offers = OffersWhere([&](auto& product) {
        // The item's first parameter is the product type: if it is 40, the products with Type 40
        // are listed.
        if (product.Type != item->excelData.system_efx_param1) return false;
        // Without a season the type alone decides, and a product with no time_limit of its own
        // belongs to all seasons.
        if (!season || product.time_limit < 1) return true;
        // time_limit leads to a row of the season table and is not the season itself. That row
        // must share the group of the open season, and the product must also be within its sale
        // window.
        auto own = DataItem_Time_Limit_Shop::Instance()->GetResourceByShopID(product.time_limit);
        return own && own->excelData.group_id == season->excelData.group_id && IsInSaleWindow(product);
    });
    // Sold-out products go to the end and both halves keep their order: with A and C sold, A B C D
    // becomes B D A C. It is done here and not in Draw, so that a product does not jump away when
    // it is bought.
    std::ranges::stable_partition(m_offers,
                                  [](auto& offer) { return !IsSoldOut(offer->sShopBase->excelData); });
}

void ZiVuriPopup_ItemLimitedSale::Draw() {
    // The cards are filled anew, so sold-out marks and limits are current although the order is
    // fixed.
    m_List->Show<SlotItemLimitedSaleCard>(m_offers, &SlotItemLimitedSaleCard::SetCardData);
    ShowItemIcon(MoneyIcon, m_moneyID);
    SetUI_TextNumber(MoneyAmountText, AmountOwned(m_moneyID));
}

/// Asks before a product of a limited sale is bought, or says that the money is short. Opened with its id.
class ZiVuriPopup_ItemLimitedSaleCheck : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_product = RowOf<DataItem_shop>(Param(data, 0, 0));
    }

protected:
    void Draw() override;
    void OnButtonOK();

    Ref<Object> m_CheckPanel, m_CancelButton;
    Ref<SlotItemCard> m_ItemCard;
    Ref<PriceTag> m_Price;
    Ref<Label> m_ItemName, m_Shortage;

private:
    // Follows m_product unchecked, so callers test it first; IsShort has the same condition.
    Price Cost() const { return {m_product->excelData.money_type, m_product->excelData.price}; }
    // Worked out at each call, so the button goes by the balance at the tap and not by the one
    // that was drawn.
    bool IsShort() const { return !HasEnoughFor(Cost()); }

    Ptr<const DataItem_shop::groupData> m_product;
};

COMPONENT(ZiVuriPopup_ItemLimitedSaleCheck, MenuScene)
FIELDS(m_CheckPanel, m_CancelButton, m_ItemCard, m_ItemName, m_Shortage, m_Price)
HANDLERS(OnButtonOK) NEEDS(m_ItemCard, m_Price);

void ZiVuriPopup_ItemLimitedSaleCheck::Draw() {
    auto item = m_product ? RowOf<DataItem_Item>(m_product->excelData.ItemIndex) : nullptr;
    if (!item) return;
    m_ItemCard->SetItem(item->excelData.index, m_product->excelData.Count);
    SetUI_Text(m_ItemName, item->excelData.name);
    m_Price->Show(Cost());
    // When the money is short, both the question and the cancel button go, and the OK button then
    // merely closes the popup.
    SetUI_ActiveSelf(m_CheckPanel, !IsShort());
    SetUI_ActiveSelf(m_CancelButton, !IsShort());
    SetUI_Text(m_Shortage, IsShort() ? TooLittleOf(Cost().itemID) : "");
}

void ZiVuriPopup_ItemLimitedSaleCheck::OnButtonOK() {
    if (CheckSceneWaitKey()) return;
    if (!m_product || IsShort()) return Close();
    // If this check fails, nothing is sent and the popup stays open.
    if (!CheckMayBuy(m_product->excelData)) return;
    NetworkManager::SendPacket_ItemBuy(m_product->excelData.ID, 1);
    // It closes without waiting for the answer; the list popup listens for the IC_ItemBuy reply
    // and redraws then.
    Close();
}
