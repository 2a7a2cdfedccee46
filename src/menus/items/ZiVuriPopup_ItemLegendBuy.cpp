/*
 * Draws the offers of an ancient shop with the player's money, the time that remains and the
 * refreshes that are left. Buying and refreshing are requests, and nothing is changed here when
 * they are sent. Their replies cause a redraw, in which `Draw` takes the shop from the user's data
 * again. A tap on an offer opens the popup that confirms the purchase.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/shop/DataItem_ancient_shop.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/items/AncientOfferCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "net/requests/shop/AncientShop.h"
#include "net/wire/PacketProtocol.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopStore.h"
#include "ui/popups/Ask.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// An ancient shop: a few rare things, until its time is over or the player asks for others. Opened with its
/// `AncientShopDatas`.
class ZiVuriPopup_ItemLegendBuy : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonRefresh();

    Ref<Object> m_Offers, m_Reveal;
    Ref<AncientOfferCard> m_Offer;
    Ref<Label> PopupTitleText, MoneyAmountText;
    Ref<Image> MoneyIcon;
    Ref<Button> RefreshButton;
    Ref<Countdown> m_Remain;

private:
    void OnRefreshed();
    void Reveal();

    // What the popup was opened with, until `Draw` finds a shop of the same id in the user's data
    // and puts that in its place.
    Ptr<AncientShopDatas> sAncientShopDatas;
};

COMPONENT(ZiVuriPopup_ItemLegendBuy, MenuScene)
FIELDS(m_Offers, m_Reveal, m_Offer, PopupTitleText, MoneyAmountText, MoneyIcon, RefreshButton, m_Remain)
HANDLERS(OnButtonRefresh) NEEDS(m_Offers, m_Reveal, m_Offer, m_Remain);

void ZiVuriPopup_ItemLegendBuy::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, IC_AncientShopBuy, &MenuScene::Redraw);
    OnReply(this, IC_AncientShopRefresh, &ZiVuriPopup_ItemLegendBuy::OnRefreshed);
}

void ZiVuriPopup_ItemLegendBuy::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    sAncientShopDatas = Param(data, 0, New<AncientShopDatas>());
    // Any amount other than 0 counts as true, so a shop that is sold out opens without the reveal.
    if (std::ranges::any_of(sAncientShopDatas->Datas, &AncientShopData::nAmount)) Reveal();
}

void ZiVuriPopup_ItemLegendBuy::OnRefreshed() {
    AudioController::PlayEffect("STORE_ancient_popup");
    Reveal();
    Redraw();
}

void ZiVuriPopup_ItemLegendBuy::Reveal() {
    // Switched off first: it may still be on from the last time, and switching it on would then
    // change nothing.
    m_Reveal->SetActive(false);
    m_Reveal->SetActive(true);
}

void ZiVuriPopup_ItemLegendBuy::Draw() {
    constexpr int OTHER_GOODS = 22542;
    // Taken anew at each drawing, as a reply may have replaced the stored shop. Without a stored
    // one the old one stays.
    if (auto stored = UserData::dAncientShopGroupDatas->GetData(sAncientShopDatas->nAncientShopID))
        sAncientShopDatas = stored;
    // Two steps: the shop's id is also that of an item, and `system_efx_param1` of that item leads
    // to the row with the price and the refreshes. If either is missing, nothing more is drawn.
    auto door = RowOf<DataItem_Item>(sAncientShopDatas->nAncientShopID);
    auto row = door ? RowOf<DataItem_ancient_shop>(door->excelData.system_efx_param1) : nullptr;
    if (!row) return;
    auto& shop = row->excelData;
    SetUI_Text(PopupTitleText, door->excelData.name);
    m_Remain->Until(sAncientShopDatas->nResetDate);
    SetUI_TextNumber(MoneyAmountText, AmountOwned(shop.price_type));
    if (auto coin = RowOf<DataItem_Item>(shop.price_type))
        SetUI_ImageEnabled(MoneyIcon, ResManager::GetResSprite(coin->excelData.icon));

    // Never below 0, even if more refreshes are counted than the row allows. With 3 allowed and 1
    // used, 2 are left and the button says (2/3) in colour; with none left it loses the colour and
    // can't be pressed.
    int left = std::max(0, shop.max_reset_count - sAncientShopDatas->nResetCount);
    SetUI_ButtonText(RefreshButton,
                     Format(left > 0 ? "{0} <color=#FFE682>({1}/{2})</color>" : "{0} ({1}/{2})",
                            GetMsg(OTHER_GOODS), left, shop.max_reset_count));
    SetUI_ButtonInteractable(RefreshButton, left > 0);
    // Red draws the eye to the refresh when it is all that can still be done: each offer is at 0
    // and a refresh is left.
    bool isSoldOut = std::ranges::none_of(sAncientShopDatas->Datas, &AncientShopData::nAmount);
    SetUI_ButtonImage(RefreshButton,
                      ResManager::GetResSprite(isSoldOut && left > 0 ? "RedButton" : "BlueButton"));

    ShowCells(m_Offers, m_Offer, sAncientShopDatas->Datas,
              [this](AncientOfferCard& card, auto& offer, int place) {
                  // Keeps the shop as drawn, because a later `Draw` may put another in the member.
                  // The place counts from 0, as the popup that opens expects.
                  card.SetOffer(offer, [goods = sAncientShopDatas, place] {
                      SSSceneManager::PopUp("ZiVuriPopup_ItemLegendBuyCheck", List{goods, place});
                  });
              });
}

void ZiVuriPopup_ItemLegendBuy::OnButtonRefresh() {
    constexpr int REALLY_OTHER_GOODS = 22543;
    // Once the reset date has passed, these goods may be out of date, so the daily update is
    // checked first. If that check returns true, the player isn't asked.
    if (sAncientShopDatas->nResetDate < GetNowGmTimeSecond() && CheckDailyDataUpdateGotoLobby()) return;
    Ask(this, GetMsg(REALLY_OTHER_GOODS),
        [this] { NetworkManager::SendPacket_AncientShopRefresh(sAncientShopDatas->nAncientShopID); });
}
