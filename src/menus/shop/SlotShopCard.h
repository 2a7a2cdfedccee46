#pragma once
#include "data/item/DataItem_Item.h"
#include "menus/shared/Card.h"
#include "state/shop/ShopData.h"

class Button;
class Image;
class Label;
class SlotItemCard;

/// One offer of any shop, with its price, its limit and what locks it: the kit's `SlotShopCard`.
class SlotShopCard : public Card {
public:
    void SetCardData(const Ptr<ShopData>& data);

protected:
    void Draw() override;
    void OnButtonItemBuy();

    Ref<SlotItemCard> ItemCard;
    Ref<Image> Icon, MoneyIcon, EffectPanel;
    Ref<Label> Name, AmountText, Price, LimitDesc, LockDesc, AranaRankText;
    Ref<Object> NewMaker, HotMaker, CompletePanel, DetailButton;
    Ref<Button> BuyButton;

private:
    Ptr<ShopData> m_ShopData;
};

Ptr<ShopData> OfferOf(int shopID);
/// Opens the popup that sells it, or the shop to which it is the door.
void OpenOffer(const Ptr<ShopData>& offer);
