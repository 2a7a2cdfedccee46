/*
 * Handles the shop's list and its purchases, both the ordinary ones and those from the crystal
 * store. A purchase reply names a product, whose table row leads to the item and so to how the
 * rest of the packet is read. Ordinary purchases update the player's records and then offer to use
 * the item; a guild rift updates the guild's records instead. The tab to open is kept here between
 * request and reply.
 */
#include "net/requests/shop/ShopRequests.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/item/ItemID.h"
#include "data/item/shop/DataItem_CrystalLimitedShop.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/account/Options.h"
#include "net/requests/item/Gains.h"
#include "net/requests/item/OpenedRift.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroShowData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/RiftDungeonData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/event/EventPopups.h"
#include "util/hero/OpenWardrobe.h"
#include "util/item/GetItemPopups.h"
#include "util/item/UseItem.h"
#include "util/shop/Purchases.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using ResManagerMessage::GetMsg;

// The packet does not carry the tab, so it waits here for the reply. If a second request goes out
// before the first reply, both replies use the later tab.
static StoredValue<_tagSHOPTYPE> openShopType(_tagSHOPTYPE::NONE);

void SendPacket_ShopList(_tagSHOPTYPE _openShopType, int bClickNaviMenu) {
    openShopType = _openShopType;
    SendRequest(CI_ShopList, GetPlatform(), 0, bClickNaviMenu);
}

static void OnResponse_ShopList(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::lShopDatas->DecodeData(iPacket);
    // The menu flag comes back in the reply, unlike the tab.
    bool isFromMenu = iPacket.Decode4() > 0;
    _tagSHOPTYPE tab = openShopType;
    if (tab == _tagSHOPTYPE::NONE)
        UtilEventManager::hitCheckPacketResponse(IC_ShopList, 0);
    else if (isFromMenu && !SSSceneManager::IsSceneActive("ZiVuriScreen02"))
        SSSceneManager::Screen("ZiVuriScreen_Shop", List{tab, true});
    else
        SSSceneManager::AddScreen("ZiVuriScreen_Shop", List{tab, true});
}

void SendPacket_ItemBuy(int nShopID, int nBuyAmount) {
    // Without a valid id nothing is sent, so the caller gets no reply or announcement to wait for.
    if (nShopID > 0) SendRequest(CI_ItemBuy, nShopID, nBuyAmount);
}

// Leaves the current screen and, through the callback, opens the wardrobe with a display hero
// built from the costume's base hero. The player need not own that hero, since HeroShowData is
// filled here with nothing but its id.
static void TryOn(int nCostumeID) {
    auto costume = RowOf<DataHero_Costume>(nCostumeID);
    if (!costume) return;
    auto hero = New<HeroShowData>();
    hero->HeroID = costume->excelData.basehero;
    SSSceneManager::Screen("ZiVuriScreen02", {},
                           [hero](SSController&) { UtilFunction::OpenWardrobe(hero, false); });
}

// Decides by the item's effect what happens after a purchase. The lambdas capture by value because
// the player answers a question after this function has returned.
static void OfferToUse(const Ptr<InventoryData>& bought, int nShopID, _tagSHOPTYPE shop) {
    constexpr int OPEN_IT_NOW = 21240, CHOOSE_NOW = 22399, TRY_IT_ON = 22722;
    auto use = [=] { UtilFunction::OpenUseItemPopup(bought, nShopID); };
    auto keep = [bought] {
        UtilFunction::ShowItemWarehuseEffect(bought->ItemID, 0.1f);
        TellOfWarehouse();
    };
    // Packages ask first, and declining points to the warehouse. Other items are used at once, as
    // are costumes bought in the costume shop. A costume from another shop is offered for trying
    // on if the shop screen is open; otherwise nothing happens.
    if (bought->HasEffect("Cash_package"))
        Ask(nullptr, GetMsg(OPEN_IT_NOW), use, keep);
    else if (bought->HasEffect("Cash_select_package"))
        Ask(nullptr, GetMsg(CHOOSE_NOW), use, keep);
    else if (!bought->HasEffect("Cash_costume") || shop == _tagSHOPTYPE::COSTUME)
        use();
    else if (SSSceneManager::IsSceneActive("ZiVuriScreen_Shop"))
        Ask(nullptr, GetMsg(TRY_IT_ON), [bought] { TryOn(bought->ItemID); });
}

// Reads the purchase record, the cost and the goods, in that order, then opens the success popup.
// The announcement and the offer to use the item wait until that popup closes.
static void OnResponseItemBuy_Default(const DataItem_shop::Row& product, const DataItem_Item::groupData& item,
                                      InPacket& iPacket) {
    constexpr int EXCHANGE_DONE = 21641;
    UserData::dShopBuyDatas->SetData(Read<ShopBuyData>(iPacket));
    // The currency paid decides the wording: festival tokens make it an exchange, anything else a
    // purchase.
    bool isExchange = TakeCost(iPacket)->ItemID == FESTIVAL_TOKEN;
    Goods goods = TakeGoods(iPacket, item);
    // Heroes are not used from the inventory, so bought is null for them. That clears the last
    // used item and skips the offer on closing, while the popup still shows the entry.
    Ptr<InventoryData> bought = goods.areHeroes ? nullptr : goods.entry;
    UserData::m_LastUseInventoryData = bought;

    auto shop = static_cast<_tagSHOPTYPE>(product.Type);
    // Both the product and the currency must match; the same product bought for another currency
    // does not count for this quest.
    if (product.ID == SKILL_FAIRY_PRODUCT && product.money_type == _tagITEMID::HONORPOINT)
        AddQuestValueData(_tagQUESTCATEGORY::BUY_SKILLFAIRY_BY_HONORPOINT);
    if (shop == _tagSHOPTYPE::SECRETSHOP) AddQuestValueData(_tagQUESTCATEGORY::BUY_ITEM_SECRETSHOP);

    // The product's id is copied, as the callback runs after the reference to the row has gone out
    // of scope. If ShowPageOfPack returns true, the offer to use the item is skipped.
    auto onClosed = [bought, shop, nShopID = product.ID](SSController&) {
        Announce(IC_ItemBuy, nShopID);
        if (bought && !ShowPageOfPack(bought->ItemID)) OfferToUse(bought, nShopID, shop);
    };
    SSSceneManager::PopUp("ZiVuriPopup_ItemBuySuccess",
                          List{GetMsg(isExchange ? EXCHANGE_DONE : PURCHASE_DONE), goods.entry}, {},
                          onClosed);
}

// The guild pays and the guild's own purchase record is updated, not the player's. There is no
// success popup, so the announcement follows directly once the rift is shown.
static void OnResponseItemBuy_GuildRiftOpen(int nShopID, InPacket& iPacket) {
    GuildData& guild = *UserData::sGuildData;
    guild.dShopBuyDatas->SetData(Read<ShopBuyData>(iPacket));
    guild.UseGuildMoney(Read<InventoryData>(iPacket));
    auto rift = Read<RiftDungeonData>(iPacket);
    guild.GuildRiftRunoutTime = rift->RunoutTime;
    ShowOpenedRift(rift);
    Announce(IC_ItemBuy, nShopID);
}

static void OnResponseItemBuy(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // An unknown product or item ends the handler here, because the item is needed to read the
    // goods further on.
    auto product = RowOf<DataItem_shop>(iPacket.Decode4());
    auto item = product ? RowOf<DataItem_Item>(product->excelData.ItemIndex) : nullptr;
    if (!item) return;
    // Guild conquest points mark a different packet layout behind the product id, so the currency
    // must be checked before reading on.
    if (product->excelData.money_type != _tagITEMID::GUILD_CONQUEST_POINT)
        OnResponseItemBuy_Default(product->excelData, *item, iPacket);
    else if (item->excelData.system_efx == "Cash_rift_open")
        OnResponseItemBuy_GuildRiftOpen(product->excelData.ID, iPacket);
}

void SendPacket_CrystalStoreBuy(int nID) {
    if (nID > 0) SendRequest(CI_CrystalStoreBuy, nID);
}

static void OnResponse_CrystalStoreBuy(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto product = RowOf<DataItem_CrystalLimitedShop>(iPacket.Decode4());
    auto item = product ? RowOf<DataItem_Item>(product->excelData.item_idx) : nullptr;
    if (!item) return;
    // The purchase record, the cost and the goods follow each other in the packet, and TakeGoods
    // needs the item to read its part. Unlike an ordinary purchase, this one offers no use of the
    // item and ends with a toast.
    UserData::dShopBuyDatas->SetData(Read<ShopBuyData>(iPacket));
    TakeCost(iPacket);
    TakeGoods(iPacket, *item);
    UtilEventManager::hitCheckPacketResponse(IC_CrystalStoreBuy, 0);
    UIToastMsg::ShowToolTip(GetMsg(PURCHASE_DONE));
}

static const PacketFamily s_shop([] {
    AddPacketHandler(IC_ShopList, OnResponse_ShopList);
    AddPacketHandler(IC_ItemBuy, OnResponseItemBuy);
    AddPacketHandler(IC_CrystalStoreBuy, OnResponse_CrystalStoreBuy);
});

}  // namespace NetworkManager
