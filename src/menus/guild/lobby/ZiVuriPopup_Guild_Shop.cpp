/*
 * Shows the guild's stall as two tabs over one shared shop store. The value passed on opening
 * picks the tab, and from then on the selected tab alone decides which shop type is shown. Opening
 * also requests the shop list, and both replies and tab presses end in a redraw that filters the
 * store afresh.
 */
#include "data/item/ShopType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shop/SlotShopCard.h"
#include "net/NetworkManager.h"
#include "net/WhenFree.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "ui/choices/UITabControl.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;

/// The stall in the guild's camp: goods for members, and those that officers buy for the guild. It may be
/// opened with the `_tagSHOPTYPE` of either.
class ZiVuriPopup_Guild_Shop : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTab();

    Ref<CardList> m_ScrollRect;
    Ref<Label> m_GuildPointText, m_ConquestPointText;
    Ref<Object> m_DescPanel;

private:
    _tagSHOPTYPE ShownType() const;
};

COMPONENT(ZiVuriPopup_Guild_Shop, MenuScene)
FIELDS(m_ScrollRect, m_GuildPointText, m_ConquestPointText, m_DescPanel) HANDLERS(OnTab) NEEDS(m_ScrollRect);

/// What comes back with its period stays on the shelf.
static bool IsOnGuildShelf(ShopData& offer, _tagSHOPTYPE type) {
    // The base record is looked up on first need and stays in the offer; an offer that still has
    // none is dropped, because its type cannot be read.
    if (!offer.sShopBase) offer.FindBaseData();
    if (!offer.sShopBase || offer.sShopBase->excelData.Type != static_cast<int>(type)) return false;
    // An ExpireTime of 0 sets no end. One of 1000 still shows at second 1000 and is gone at 1001.
    if (offer.ExpireTime > 0 && offer.ExpireTime < GetNowGmTimeSecond()) return false;
    return !IsSoldOutForGood(offer.sShopBase->excelData);
}

void ZiVuriPopup_Guild_Shop::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, {IC_ShopList, IC_ItemBuy, IC_UpdateValue}, &MenuScene::Redraw);
}

void ZiVuriPopup_Guild_Shop::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // With no value passed, ShownType is the default, so the tab already selected is kept.
    bool isOfOfficers = Param(data, 0, ShownType()) == _tagSHOPTYPE::GUILDMASTERSHOP;
    GetObject().Get<UITabControl>()->OnSelectTab(isOfOfficers ? 1 : 0);
    NetworkManager::SendWhenFree(*this, [] { NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::NONE, 0); });
}

_tagSHOPTYPE ZiVuriPopup_Guild_Shop::ShownType() const {
    return GetObject().Get<UITabControl>()->Selected() == 0 ? _tagSHOPTYPE::GUILDSHOP
                                                            : _tagSHOPTYPE::GUILDMASTERSHOP;
}

void ZiVuriPopup_Guild_Shop::OnTab() {
    // The other tab holds a different list, in which the old scroll offset means nothing.
    m_ScrollRect->ScrollToTop();
    Redraw();
}

void ZiVuriPopup_Guild_Shop::Draw() {
    SetUI_ActiveSelf(m_DescPanel, ShownType() == _tagSHOPTYPE::GUILDMASTERSHOP);
    SetUI_TextNumber(m_GuildPointText, UserData::myUserInfo->MyPoint_Guild);
    SetUI_TextNumber(m_ConquestPointText, UserData::myUserInfo->MyPoint_Conquest);
    // This is a copy, because the filter erases from it and the shared store must keep the offers
    // of the other types.
    auto offers = UserData::lShopDatas->Datas;
    std::erase_if(offers, [this](auto& offer) { return !IsOnGuildShelf(*offer, ShownType()); });
    m_ScrollRect->Show<SlotShopCard>(offers, &SlotShopCard::SetCardData);
}
