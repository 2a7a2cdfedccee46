/*
 * Lists the silver store's goods, buys them and opens further slots. Each accepted reply brings
 * the store's new contents and a cost, and both are taken before screens are told, so that they
 * redraw from the new state. A purchase also counts for quests.
 */
#include "net/requests/shop/SilverStore.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/sound/Sound.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroVoice.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_SilverStoreList(int isReset) {
    SendRequest(CI_SilverStoreList, isReset);
}

void SendPacket_SilverStoreBuy(int nID) {
    // An id of 0 or less is dropped without a reply to follow.
    if (nID > 0) SendRequest(CI_SilverStoreBuy, nID);
}

void SendPacket_SilverStoreOpenSlot() {
    SendRequest(CI_SilverStoreOpenSlot);
}

static void OnResponse_SilverStoreList(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Here the cost comes before the contents; in the other two replies it comes after them.
    // Swapping the reads would misread the packet.
    TakeCost(iPacket);
    UserData::lSilverStoreDatas->DecodeData(iPacket);
    Announce(IC_SilverStoreList);
}

static void OnResponse_SilverStoreBuy(InPacket& iPacket) {
    constexpr char THANK_YOU[] = "40921";
    if (Refused(iPacket)) return;
    UserData::lSilverStoreDatas->DecodeData(iPacket);
    TakeCost(iPacket);
    auto item = RowOf<DataItem_Item>(iPacket.Decode4());
    // The contents and the cost are already stored at this point. An unknown item just skips the
    // goods, the quests, the announcement and the thanks.
    if (!item) return;
    TakeGoods(iPacket, *item);
    AddQuestValueData(_tagQUESTCATEGORY::BUY_ITEM_SILVERSTORE);
    // A rune counts twice, once as a purchase and once as a rune.
    if (item->excelData.type == static_cast<int>(_tagITEMTYPE::RUNE))
        AddQuestValueData(_tagQUESTCATEGORY::BUY_ITEM_SILVERSTORE_RUNE);
    Announce(IC_SilverStoreBuy);
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(PURCHASE_DONE));
    UtilFunction::PlayStringBasedHeroVoice(THANK_YOU);
}

static void OnResponse_SilverStoreOpenSlot(InPacket& iPacket) {
    constexpr int SLOT_OPENED = 21223;
    if (Refused(iPacket)) return;
    UserData::lSilverStoreDatas->DecodeData(iPacket);
    TakeCost(iPacket);
    // Screens hear of the new slot before the message about it appears.
    Announce(IC_SilverStoreOpenSlot);
    Tell(ResManagerMessage::GetMsg(SLOT_OPENED));
}

static const PacketFamily s_silverStore([] {
    AddPacketHandler(IC_SilverStoreList, OnResponse_SilverStoreList);
    AddPacketHandler(IC_SilverStoreBuy, OnResponse_SilverStoreBuy);
    AddPacketHandler(IC_SilverStoreOpenSlot, OnResponse_SilverStoreOpenSlot);
});

}  // namespace NetworkManager
