/*
 * Lets the player choose a number of a shop product, shows what it costs and sends the purchase.
 * Opening finds the product's row, Draw fills in the texts and gives the selector its highest
 * number, and SetAmountText turns the chosen number into a price. The buy button goes through
 * room, permission and money, may then ask one more question, and ends in Buy. A change of the day
 * cancels the popup, and an open question with it.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/AmountSelector.h"
#include "menus/shared/items/SlotPackageCard.h"
#include "net/Tuning.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/shop/ShopData.h"
#include "ui/popups/Ask.h"
#include "util/item/UseItem.h"
#include "util/shop/Purchases.h"
#include "util/stage/BossRaids.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Asks whether, and how often, the player buys a product; ZiVuriPopup_ItemBuyPackage is the same with room
/// for what is inside. Opened with a `ShopData`; then, if wanted: whether too little money leads to the shop,
/// and the scene to close on the way there.
class ZiVuriPopup_ItemBuy : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    void Draw() override;
    void SetAmountText();
    void OnButtonBuy();
    void OnButtonCancel();

    Ref<SlotItemCard> m_ItemCard;
    Ref<Image> m_Picture;
    Ref<Label> m_Name, m_Count, m_Desc, m_Limit;
    Ref<PriceTag> m_Price;
    Ref<AmountSelector> m_Selector;
    Ref<CardList> m_Contents;

private:
    // Reads through sShopBase without a test. Draw, SetAmountText and OnButtonBuy test it first,
    // and the other users run only after them.
    const DataItem_shop::Row& Product() const { return m_ShopData->sShopBase->excelData; }
    // Widened before the multiplication: a price of 50,000,000 taken 100 times is 5,000,000,000,
    // which does not fit into 32 bits.
    Price Cost() const { return {Product().money_type, int64_t{Product().price} * m_Selector->Amount()}; }
    bool HasRoom();
    bool CanAfford() const;
    std::string Doubt() const;  // what the player is asked before it is bought; mostly nothing
    void Buy();
    void OnNewDay();

    Ptr<ShopData> m_ShopData;
    bool isDirectOpen = false;
    std::string m_ClosePopupName;
    bool m_isInDoubt = false;  // the player is being asked
};

COMPONENT(ZiVuriPopup_ItemBuy, MenuScene)
FIELDS(m_ItemCard, m_Picture, m_Name, m_Count, m_Desc, m_Limit, m_Price, m_Selector, m_Contents)
HANDLERS(SetAmountText, OnButtonBuy, OnButtonCancel) NEEDS(m_ItemCard, m_Selector, m_Price);

void ZiVuriPopup_ItemBuy::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_UpdateValue, &ZiVuriPopup_ItemBuy::OnNewDay);
    m_ShopData = Param(data, 0, New<ShopData>());
    m_ShopData->FindBaseData();
    isDirectOpen = Param(data, 1, false);
    m_ClosePopupName = Param<std::string>(data, 2);
}

void ZiVuriPopup_ItemBuy::Draw() {
    constexpr int PIECES_NEEDED_AND_HELD = 21829, TIME_LEFT = 21982;
    // The product or its item may have no row; then nothing is filled in and the selector gets no
    // offer.
    auto row = m_ShopData->sShopBase ? RowOf<DataItem_Item>(Product().ItemIndex) : nullptr;
    if (!row) return;
    auto& product = Product();
    auto& item = row->excelData;

    m_ItemCard->SetItem(item.index);
    // The item card and the product's own picture exclude each other: an icon in the shop row
    // takes the place of the card.
    SetUI_ActiveSelf(m_ItemCard, product.icon.empty());
    SetUI_ImageEnabled(m_Picture, product.icon.empty() ? nullptr : ResManager::GetResSprite(product.icon));
    SetUI_Text(m_Name, product.name.empty() ? item.name : product.name);
    // A Count of 10 with a bonus_count of 2 reads "× 10 + 2", and without a bonus "× 10". A Count
    // of 1 leaves the label empty.
    SetUI_Text(m_Count, product.Count <= 1
                            ? ""
                            : Format(product.bonus_count > 0 ? "× {0:#,0} + {1:#,0}" : "× {0:#,0}",
                                     product.Count, product.bonus_count));
    std::string desc = product.shop_desc.empty() ? item.desc : product.shop_desc;
    if (item.system_efx == "Cash_craft")
        desc += "\n" + GetMsg(PIECES_NEEDED_AND_HELD,
                              {item.system_efx_param2, Format("{0:#,0}", AmountOwned(item.index))});
    // An end of 0 means that there is no time to show, and the line is left out.
    if (int end = EndOfUse(product)) desc += "\n" + GetMsg(TIME_LEFT, {GetRemainTimeStr(GetRemainTime(end))});
    SetUI_Text(m_Desc, desc);
    // No value clears the label, while a value of 0 is still written, so a product that is used up
    // says so.
    auto left = PurchasesLeft(product);
    SetUI_Text(m_Limit, left ? GetMsg("Buy_Left", {*left, product.periodlimit_piece}) : "");

    bool isBox = item.system_efx == "Cash_package" || item.system_efx == "Cash_select";
    SetUI_ActiveSelf(m_Contents, isBox);
    // m_Contents is not among the NEEDS, so a layout without the list has to work as well.
    if (m_Contents && isBox)
        m_Contents->Show<SlotPackageCard>(ContentsOfBox(item), &SlotPackageCard::SetContent);
    // The price is not written here. SetAmountText does that, as a handler, from the number that
    // the selector holds.
    m_Selector->Offer(MostToBuy(product, AmountOwned(product.money_type)), IsSoldInNumbers(product));
}

void ZiVuriPopup_ItemBuy::SetAmountText() {
    if (m_ShopData->sShopBase) m_Price->Show(Cost());
}

void ZiVuriPopup_ItemBuy::OnKeyBack() {
    if (!CheckSceneWaitKey()) OnButtonCancel();
}

void ZiVuriPopup_ItemBuy::OnButtonCancel() {
    // ZiVuriPopup_ItemBuyAp sets this to false before it opens this popup. Cancelling puts it back
    // to true; Buy leaves it as it is.
    NetworkManager::isPurchaseInShop = true;
    Close();
}

void ZiVuriPopup_ItemBuy::OnButtonBuy() {
    // Tested from left to right, and the first failure ends the chain, so that a refusal by
    // HasRoom is not followed by one about money. The row has to be tested before HasRoom, which
    // reads it.
    if (CheckSceneWaitKey() || !m_ShopData->sShopBase || !HasRoom() ||
        !CheckMayBuy(Product(), m_Selector->Amount()) || !CanAfford())
        return;
    std::string doubt = Doubt();
    if (doubt.empty()) return Buy();
    m_isInDoubt = true;
    // Both answers clear the flag, a yes at the start of Buy. While it is set, OnNewDay knows that
    // there is a question to close.
    Ask(this, doubt, [this] { Buy(); }, [this] { m_isInDoubt = false; });
}

std::string ZiVuriPopup_ItemBuy::Doubt() const {
    constexpr int TICKETS_RETURN_SOON = 22808, SOON = 5 * 60;
    if (Product().ItemIndex != _tagITEMID::BOSSRAID_TICKET) return {};
    // With a remaining time of 299 this is asked, with 300 it is not. It goes before the count of
    // fights, so the player gets one question at most.
    if (GetRemainTime(EndOfUse(Product())) < SOON) return GetMsg(TICKETS_RETURN_SOON);
    // With 2 tickets held and 3 bought at a Count of 1 there would be 5. The player is asked if 4
    // fights are left, but not if there are 5.
    int fights = BossRaids::FightsLeft(),
        tickets = AmountOwned(_tagITEMID::BOSSRAID_TICKET) + Product().Count * m_Selector->Amount();
    return tickets > fights ? GetMsg("Buy_RaidsLeft", {fights}) : "";
}

bool ZiVuriPopup_ItemBuy::HasRoom() {
    constexpr int TOO_MUCH_ENERGY = 20535, TOO_MANY_TICKETS = 20894;
    int item = Product().ItemIndex;
    const char* limit = LimitOfBuying(item);
    // The limit is compared with what is owned before the purchase: at a limit of 100, owning 99
    // passes whatever the chosen number, and owning 100 does not. An item without a named limit
    // passes too.
    if (!limit || AmountOwned(item) < Tuning(limit)) return true;
    // The message about energy carries a callback that cancels the popup; after the one about
    // tickets it stays open.
    if (item == _tagITEMID::AP)
        Tell(this, GetMsg(TOO_MUCH_ENERGY), [this] { OnButtonCancel(); });
    else
        Tell(GetMsg(TOO_MANY_TICKETS));
    return false;
}

bool ZiVuriPopup_ItemBuy::CanAfford() const {
    constexpr int FEW_CRYSTALS = 21236, LITTLE_SILVER = 21185;
    int money = Product().money_type;
    if (HasEnoughFor(Cost())) return true;
    bool isCrystals = money == _tagITEMID::GEM;
    // Captures copies and not `this`, because its first step closes all popups, this one included.
    auto goShopping = [tab = isCrystals ? _tagSHOPTYPE::GEM : _tagSHOPTYPE::SILVER,
                       opener = m_ClosePopupName] {
        SSSceneManager::CloseAllPopUp();
        // With the shop already on screen only the tab is asked for. Otherwise the opener has to
        // be closed first, as it would be left behind under the shop.
        if (SSSceneManager::IsSceneActive("ZiVuriScreen_Shop"))
            return SSSceneManager::CheckAddScreen("ZiVuriScreen_Shop", List{tab, false});
        if (!opener.empty()) SSSceneManager::CheckSceneClose(opener);
        NetworkManager::Open_ShopList(tab);
    };
    // The way to the shop is offered only if the opener allowed it, and only for crystals and
    // silver, the two kinds of money that have a tab above.
    if (isDirectOpen && (isCrystals || money == _tagITEMID::SILVER))
        Ask(nullptr, GetMsg(isCrystals ? FEW_CRYSTALS : LITTLE_SILVER), goShopping);
    else if (money == _tagITEMID::ANCIENT_GOLD)
        SSSceneManager::PopUp("ZiVuriPopup_ItemLegendBuyCheck", List{Value(), 0, true});
    else
        Tell(TooLittleOf(money));
    return false;
}

void ZiVuriPopup_ItemBuy::Buy() {
    m_isInDoubt = false;
    // The question may have stayed open for a while, so the day is checked right before the
    // packet; if this returns true, nothing is sent.
    if (CheckDailyDataUpdateGotoLobby()) return;
    NetworkManager::SendPacket_ItemBuy(Product().ID, m_Selector->Amount());
    Close();
}

/// What is offered may have ended, or begun anew.
void ZiVuriPopup_ItemBuy::OnNewDay() {
    // The question is a scene of its own and its answers refer to this popup, so it has to go
    // first.
    if (m_isInDoubt) SSSceneManager::CheckSceneClose("OpTypedPopup");
    OnButtonCancel();
}
