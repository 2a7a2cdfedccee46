/*
 * Requests the list, a purchase or new goods from an ancient shop and handles the replies. Each
 * accepted reply starts with the shop's new state, which is stored before the rest of the packet
 * is read and before a popup or listener hears of it. A purchase then goes on to the cost and the
 * goods, and what was bought decides how it is shown.
 */
#include "net/requests/shop/AncientShop.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorType.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopStore.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

// Reads from the packet's current position, so a handler must call this before it reads the fields
// behind the shop. The stored shop is also returned, for handing on to a popup or listeners.
static Ptr<AncientShopDatas> TakeAncientShop(InPacket& iPacket) {
    auto shop = Read<AncientShopDatas>(iPacket);
    UserData::dAncientShopGroupDatas->SetData(shop);
    return shop;
}

static void UpdateShopDots() {
    hitCheckIndicator(eIndicatorType::Shop);
    hitCheckIndicator(eIndicatorType::AncientShop_Refresh);
}

void SendPacket_AncientShopList(int nAncientShopID, int nIsRefresh) {
    SendRequest(CI_AncientShopList, nAncientShopID, nIsRefresh);
}

static void OnResponse_AncientShopList(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto shop = TakeAncientShop(iPacket);
    int nIsRefresh = iPacket.Decode4();
    // With 0 the popup opens; with 1 the shop is stored and the dots are checked, but no popup
    // opens.
    if (nIsRefresh < 1) SSSceneManager::PopUp("ZiVuriPopup_ItemLegendBuy", shop);
    UpdateShopDots();
}

void SendPacket_AncientShopBuy(int nAncientShopID, int nSlot) {
    SendRequest(CI_AncientShopBuy, nAncientShopID, nSlot);
}

static void OnResponse_AncientShopBuy(InPacket& iPacket) {
    constexpr int HERO_BOUGHT = 21224;
    if (Refused(iPacket)) return;
    TakeAncientShop(iPacket);
    TakeCost(iPacket);
    auto item = RowOf<DataItem_Item>(iPacket.Decode4());
    // With an unknown item the shop and the cost have been taken already, but nothing is shown or
    // announced.
    if (!item) return;
    Goods bought = TakeGoods(iPacket, *item);
    if (bought.areHeroes) {
        // Without a first hero there is nothing to present, yet the hero count is still checked
        // below.
        if (bought.firstHero) ShowReward(bought.entry, bought.firstHero, HERO_BOUGHT);
        hitCheckIndicator(eIndicatorType::HeroCount);
    } else {
        SSSceneManager::PopUp("ZiVuriPopup_ItemBuySuccess",
                              List{ResManagerMessage::GetMsg(PURCHASE_DONE), bought.entry});
    }
    Announce(IC_AncientShopBuy);
}

void SendPacket_AncientShopRefresh(int nAncientShopID) {
    SendRequest(CI_AncientShopRefresh, nAncientShopID);
}

static void OnResponse_AncientShopRefresh(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The shop is stored while the argument list is built, so listeners run after the store has
    // changed.
    hitCheckPacketResponse(IC_AncientShopRefresh, 0, List{TakeAncientShop(iPacket)});
    UpdateShopDots();
}

static const PacketFamily s_ancientShop([] {
    AddPacketHandler(IC_AncientShopList, OnResponse_AncientShopList);
    AddPacketHandler(IC_AncientShopBuy, OnResponse_AncientShopBuy);
    AddPacketHandler(IC_AncientShopRefresh, OnResponse_AncientShopRefresh);
});

}  // namespace NetworkManager
