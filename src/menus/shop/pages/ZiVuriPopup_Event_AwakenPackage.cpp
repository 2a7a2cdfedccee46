/*
 * Fills the event page of an awakening package and opens its purchase. The event type gives the
 * element, the element gives the shop product and the hero, and everything drawn is looked up from
 * those two numbers again at each use. MakeList draws the page and passes the product's item to
 * DrawContents, OnNotice plays a greeting, and the buy button hands the product's offer to
 * OpenOffer.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/sound/Sound.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/EventPage.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/shop/SlotShopCard.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroShowData.h"
#include "state/shop/AwakenOffers.h"
#include "util/hero/HeroVoice.h"
#include "util/item/Boxes.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The package that awakens a new hero of five stars; its event says of which element.
class ZiVuriPopup_Event_AwakenPackage : public EventPage {
public:
    void OnNotice() override;

protected:
    void MakeList() override;
    void OnButtonBuyItem();

    Ref<Label> m_PackageNameText, m_LimitText, m_BuyText;
    std::vector<Ref<Object>> m_ElementBG;
    std::vector<Ref<SlotItemCard>> m_SlotItemCard;
    std::vector<Ref<Label>> m_ItemName;  // one for each card
    Ref<PriceButton> m_BuyButton;
    Ref<Object> m_BigSale;

private:
    // Worked out from the event type at each call, so one class serves the packages of different
    // elements and keeps no element of its own.
    int Element() const { return ElementOfAwakenEvent(static_cast<int>(Type())); }
    int ShopID() const { return NetworkManager::GetAwakenPackageShopID(Element()); }
    int HeroID() const;
    void DrawContents(int itemID);
};

COMPONENT(ZiVuriPopup_Event_AwakenPackage, EventPage)
FIELDS(m_PackageNameText, m_LimitText, m_BuyText, m_ElementBG, m_SlotItemCard, m_ItemName, m_BuyButton,
       m_BigSale)
HANDLERS(OnButtonBuyItem) NEEDS(m_LimitText, m_BuyButton);

// Answers 0 when the account's list has no entry for this element; the callers take anything below
// 1 as "no hero" and leave out voice and portrait.
int ZiVuriPopup_Event_AwakenPackage::HeroID() const {
    auto hero = UserData::sCharacterData->dAwakenHeroList->GetData(Element());
    return hero ? hero->nValueNum : 0;
}

// Silent unless this is the first package and its hero is known. An empty voice name is not
// played.
void ZiVuriPopup_Event_AwakenPackage::OnNotice() {
    if (!IsFirstAwakenPackage(ShopID()) || HeroID() < 1) return;
    if (std::string voice = GetHeroVoiceAudioID_RandomLobby(HeroID(), 0); !voice.empty())
        PlayHeroVoice(voice);
}

void ZiVuriPopup_Event_AwakenPackage::MakeList() {
    constexpr int FIRST_OFFER = 21355, SECOND_OFFER = 21357, ONLY_SO_OFTEN = 20151;
    constexpr Color WHILE_IT_LASTS{1, 0.9f, 0.51f, 1};
    // Elements count from 1 and the backgrounds from 0, so element 3 switches on m_ElementBG[2]
    // and hides the others.
    for (int i = 0; i < std::ssize(m_ElementBG); ++i) SetUI_ActiveSelf(m_ElementBG[i], i + 1 == Element());
    if (HeroID() > 0) m_HeroPortrait->Show(HeroShowData::OfKind(HeroID()));
    SetUI_Text(m_BuyText, GetMsg(IsFirstAwakenPackage(ShopID()) ? FIRST_OFFER : SECOND_OFFER));
    auto row = RowOf<DataItem_shop>(ShopID());
    // Without a shop row the name, price, limit and contents stay as they were; background,
    // portrait and button text are already set.
    if (!row) return;
    auto& product = row->excelData;
    bool isBuyable = !IsSoldOut(product);
    SetUI_Text(m_PackageNameText, product.name);
    m_BuyButton->Show({product.money_type, product.price});
    SetUI_Text(m_LimitText, GetMsg(ONLY_SO_OFTEN, {product.periodlimit_piece}));
    // A sold-out package stays readable: the limit goes back to the default colour, the button is
    // disabled and the sale mark is hidden.
    m_LimitText->SetColor(isBuyable ? WHILE_IT_LASTS : Color());
    SetUI_ButtonInteractable(m_BuyButton, isBuyable);
    SetUI_ActiveSelf(m_BigSale, isBuyable);
    DrawContents(product.ItemIndex);
}

void ZiVuriPopup_Event_AwakenPackage::DrawContents(int itemID) {
    auto package = RowOf<DataItem_Item>(itemID);
    auto contents =
        package ? ContentsOfPackage(package->excelData.system_efx_param1) : std::vector<BoxContent>();
    // Cards and names share one index, so m_ItemName needs an entry for each card. With 3 contents
    // and 5 cards the last two pairs are hidden; contents beyond the last card are not shown.
    for (size_t i = 0; i < m_SlotItemCard.size(); ++i) {
        SetUI_ActiveSelf(m_SlotItemCard[i], i < contents.size());
        SetUI_ActiveSelf(m_ItemName[i], i < contents.size());
        if (i >= contents.size()) continue;
        m_SlotItemCard[i]->SetItem(contents[i].itemID);
        SetUI_Text(m_ItemName[i],
                   Format("{0} <color=#ffe682>x{1:#,0}</color>",
                          RowOf<DataItem_Item>(contents[i].itemID)->excelData.name, contents[i].amount));
    }
}

void ZiVuriPopup_Event_AwakenPackage::OnButtonBuyItem() {
    if (!SSSceneManager::CheckSceneWaitKey()) OpenOffer(OfferOf(ShopID()));
}
