/*
 * Shows a row of gift boxes with their price, purchase count and possible contents, and buys one
 * on a tap. ZiVuriPopup_Event_SantaGift::MakeList has each card draw itself from its ShopID and
 * then shows how much of the shop's currency the player holds.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/EventPage.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/shop/ShopRequests.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "util/item/Boxes.h"

using namespace UtilFunction;

/// A box of the gift shop, with what may be in it. A tap buys it without a question.
class SlotGiftOffer : public Component {
public:
    void Show();

    // Listed among the component's fields and assigned by no code here; product, purchase record
    // and buy request are all found by it.
    int ShopID = 0;

protected:
    void OnBuyButton() {
        if (!SSSceneManager::CheckSceneWaitKey()) NetworkManager::SendPacket_ItemBuy(ShopID, 1);
    }

    Ref<Label> ItemName, RemainBuyText;
    Ref<SlotItemCard> slotItemCard, m_RewardSlotItemCard;
    Ref<PriceButton> BuyButton;
    Ref<Object> RewardItemPanel;
};

COMPONENT(SlotGiftOffer, Component)
FIELDS(ShopID, ItemName, RemainBuyText, slotItemCard, m_RewardSlotItemCard, BuyButton, RewardItemPanel)
HANDLERS(OnBuyButton) NEEDS(slotItemCard, m_RewardSlotItemCard, BuyButton, RewardItemPanel);

void SlotGiftOffer::Show() {
    constexpr int PREVIEWS = 4;
    auto row = RowOf<DataItem_shop>(ShopID);
    auto box = row ? RowOf<DataItem_Item>(row->excelData.ItemIndex) : nullptr;
    // The product and its box item are both needed; if either is missing the card keeps its former
    // look.
    if (!box) return;
    auto& product = row->excelData;
    auto record = UserData::dShopBuyDatas->GetData(ShopID);
    // No record means nothing was bought yet. With 3 bought of a limit of 5 the label reads "3/5"
    // and the button stays active; at 5 it is disabled.
    int bought = record ? record->nBuyAmount : 0;
    SetUI_Text(ItemName, box->excelData.name);
    SetUI_Text(RemainBuyText, Format("{0}/{1}", bought, product.periodlimit_piece));
    SetUI_ButtonInteractable(BuyButton, bought < product.periodlimit_piece);
    BuyButton->Show({product.money_type, product.price});
    slotItemCard->SetItem(product.ItemIndex);
    auto contents = ContentsOfDrop(box->excelData.system_efx_param1);
    // The preview is cut by selectID, not by position: entries numbered 4 or lower stay, wherever
    // they stand in the list.
    std::erase_if(contents, [](const BoxContent& content) { return content.selectID > PREVIEWS; });
    ShowCells(
        RewardItemPanel, m_RewardSlotItemCard, contents,
        [](SlotItemCard& card, const BoxContent& content) { card.SetItem(content.itemID, content.amount); });
}

/// The shop of the winter's gifts.
class ZiVuriPopup_Event_SantaGift : public EventPage {
protected:
    void MakeList() override {
        constexpr int YOU_HOLD = 21069;
        for (auto& offer : m_CardRow) offer->Show();
        // The currency is taken from the last card's product and shown once for the page, so the
        // cards should share a currency. The row must hold at least one card.
        auto product = RowOf<DataItem_shop>(m_CardRow.back()->ShopID);
        if (!product) return;
        ShowItemIcon(m_MoneyIcon, product->excelData.money_type);
        SetUI_Text(m_MoneyAmountText,
                   ResManagerMessage::GetMsg(YOU_HOLD, {AmountOwned(product->excelData.money_type)}));
    }

    std::vector<Ref<SlotGiftOffer>> m_CardRow;
    Ref<Image> m_MoneyIcon;
    Ref<Label> m_MoneyAmountText;
};

COMPONENT(ZiVuriPopup_Event_SantaGift, EventPage)
FIELDS(m_CardRow, m_MoneyIcon, m_MoneyAmountText) NEEDS(m_CardRow);
