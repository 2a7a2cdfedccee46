/*
 * Draws one offer of an ancient shop, with its goods, its price and either a buy button or
 * CompletePanel. SetOffer stores the offer and the purchase callback and marks the card due; Draw
 * then reads the stored offer, and a press on the button runs the callback. SetOffer has to come
 * before the first draw, because Draw reads m_offer straight away.
 */
#include "menus/items/AncientOfferCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/ItemTypes.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/runes/RuneDescription.h"
#include "state/shop/AncientShopData.h"

using namespace UtilFunction;

COMPONENT(AncientOfferCard, Card)
FIELDS(m_ItemInfoPanel, m_RuneInfoPanel, m_Price, m_BuyButton, CompletePanel)
HANDLERS(OnButtonBuy) NEEDS(m_ItemInfoPanel, m_RuneInfoPanel);

void AncientOfferCard::SetOffer(const Ptr<AncientShopData>& offer, std::function<void()> buy) {
    m_offer = offer;
    m_buy = std::move(buy);
    MarkDue();
}

void AncientOfferCard::Draw() {
    auto& item = m_offer->sItemBase;
    bool isRune = item && item->excelData.type == static_cast<int>(_tagITEMTYPE::RUNE);
    SetUI_ActiveSelf(m_RuneInfoPanel, isRune);
    SetUI_ActiveSelf(m_ItemInfoPanel, item && !isRune);
    isRune ? m_RuneInfoPanel->Show(m_offer->sRuneData)
           : m_ItemInfoPanel->SetData(m_offer->nItemID, m_offer->nAmount);
    // Exactly one of the two shows: an amount of 0 brings up CompletePanel, 1 or more the button.
    SetUI_ActiveSelf(CompletePanel, m_offer->nAmount < 1);
    SetUI_ActiveSelf(m_BuyButton, m_offer->nAmount > 0);
    m_Price->Show({m_offer->nResouceItemID, m_offer->nPrice});
}

void AncientOfferCard::OnButtonBuy() {
    m_buy();
}
