/*
 * Declares a card that keeps an offer and a purchase callback, handed in together by SetOffer and
 * used later by Draw and OnButtonBuy.
 */
#pragma once
#include <functional>

#include "menus/shared/Card.h"

class ItemInfoPanel;
class PriceTag;
class RuneDescription;
struct AncientShopData;

/// One slot of an ancient shop.
class AncientOfferCard : public Card {
public:
    void SetOffer(const Ptr<AncientShopData>& offer, std::function<void()> buy);

protected:
    void Draw() override;
    void OnButtonBuy();

    Ref<ItemInfoPanel> m_ItemInfoPanel;
    Ref<RuneDescription> m_RuneInfoPanel;
    Ref<PriceTag> m_Price;
    Ref<Object> m_BuyButton, CompletePanel;

private:
    Ptr<AncientShopData> m_offer;
    std::function<void()> m_buy;
};
