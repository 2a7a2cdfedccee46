#pragma once
#include "data/item/DataItem_Item.h"
#include "menus/shared/Card.h"
#include "state/shop/ShopData.h"

class Button;
class Image;
class Label;
class PriceTag;
class SlotItemCard;
class bl_ToolTipItem;

/// One offer of any shop, with its price, its limit and what locks it: the kit's `SlotShopCard`, and the
/// smaller `SlotShopTile`. Its list sets it anew after a purchase.
class SlotShopCard : public Card {
public:
    void SetCardData(const Ptr<ShopData>& data);
    void UpdateCardData() { MarkDue(); }
    const Ptr<ShopData>& Offer() const { return m_ShopData; }

protected:
    void Draw() override;
    void OnButtonItemBuy();
    void OnButtonItemDetail();
    void OnButtonItemIcon();

    bool IsSmallShopSlot = false;
    Ref<Object> m_Panel;
    Ref<SlotItemCard> ItemCard;
    Ref<Image> Icon, CostumeIcon, CostumeGrade, EffectPanel;
    Ref<PriceTag> m_Price;
    Ref<bl_ToolTipItem> tooltipItem;
    Ref<Label> Name, AmountText, BonusAmount, LimitDesc, SmallLimitPeriod, LockDesc, AranaRankText;
    Ref<Object> BonusBG, NewMaker, HotMaker, BestMaker, CompletePanel, LockPanel, CostumeBG, NotOwnedText,
        DetailButton;
    Ref<Button> BuyButton;

private:
    const DataItem_shop::Row& Product() const { return m_ShopData->sShopBase->excelData; }
    void DrawPicture(const DataItem_Item::Row& item);
    void DrawCostume(const DataItem_Item::Row& item);
    void DrawLimit();
    void DrawMarks(bool isSold);

    Ptr<ShopData> m_ShopData;
};

Ptr<ShopData> OfferOf(int shopID);
/// An offer for each product of the table that passes the test, whether or not the server has listed it.
std::vector<Ptr<ShopData>> OffersWhere(const std::function<bool(const DataItem_shop::Row&)>& test);
/// How often it may still be bought, and in which time; empty without a limit.
std::string LimitOfOffer(const DataItem_shop::Row& product);
/// Opens the popup that sells it, or the shop to which it is the door.
void OpenOffer(const Ptr<ShopData>& offer);
