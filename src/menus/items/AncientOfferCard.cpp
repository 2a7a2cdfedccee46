#include "menus/items/AncientOfferCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/ItemTypes.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/runes/RuneDescription.h"
#include "state/shop/AncientShopData.h"

using namespace UtilFunction;

COMPONENT(AncientOfferCard, Card)
FIELDS(m_ItemInfoPanel, m_RuneInfoPanel, PriceIcon, PriceText, m_BuyButton, CompletePanel)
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
    SetUI_ActiveSelf(CompletePanel, m_offer->nAmount < 1);
    SetUI_ActiveSelf(m_BuyButton, m_offer->nAmount > 0);
    SetUI_TextNumber(PriceText, m_offer->nPrice);
    if (auto coin = RowOf<DataItem_Item>(m_offer->nResouceItemID))
        SetUI_ImageEnabled(PriceIcon, ResManager::GetResSprite(coin->excelData.icon));
}

void AncientOfferCard::OnButtonBuy() {
    m_buy();
}
