/*
 * Sells items, shows a single rune, and turns materials into each other. The inventory changes
 * only when a reply is handled: costs are taken off and gains are added, in the order of the
 * packet. After that the handlers tell listeners, count quests and show the outcome. A refused
 * reply ends a handler before any of this.
 */
#include "net/requests/item/ItemRequests.h"

#include "data/ResManagerMessage.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/ItemStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

void SendPacket_ItemSell(const Ptr<InventoryData>& sInventoryData) {
    SendRequest(CI_ItemSell, *sInventoryData);
}

void SendPacket_ItemSellAll(const Ptr<InventoryDatas>& sellInventoryDatas) {
    SendRequest(CI_ItemSellAll, *sellInventoryDatas);
}

// The common end of both kinds of sale. It tells listeners, so it must run after the inventory has
// been brought up to date.
static void AnnounceSale(EINTERCLIENT reply, const std::vector<Ptr<InventoryData>>& sold) {
    constexpr int SOLD = 21860;
    List stacks;
    stacks.assign(sold.begin(), sold.end());
    hitCheckPacketResponse(reply, 0, stacks);
    // Counts stacks and not their amounts: two runes and a stack of 50 materials add 2 to the
    // quest. Without a rune the count is 0, and both the quest and the sound are skipped.
    if (auto runes = std::ranges::count_if(sold, [](auto& stack) { return stack->Is(_tagITEMTYPE::RUNE); })) {
        AddQuestValueData(_tagQUESTCATEGORY::RUNE_SELL_TOTAL, 0, 0, 0, static_cast<int>(runes));
        AudioController::PlayEffect("RUNE_sale");
    }
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(SOLD));
}

static void OnResponse_ItemSell(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The stack that was sold comes first in the packet, and what the player got for it second.
    auto sold = TakeCost(iPacket);
    TakeGain(iPacket);
    hitCheckInven(sold->ISN);
    AnnounceSale(IC_ItemSell, {sold});
}

static void OnResponse_ItemSellAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    ListInventoryDatas sold;
    // The reply holds the stacks as a dictionary, while `AnnounceSale` wants them in sequence.
    // `TakeCosts` has already taken them off the inventory by then.
    sold.DictionaryToList(*TakeCosts(iPacket));
    TakeGain(iPacket);
    // A single sale passes the serial of its stack here; a sale of many has no one serial to name
    // and passes 0.
    hitCheckInven(0);
    AnnounceSale(IC_ItemSellAll, sold.Datas);
}

void SendPacket_InventoryInfo(int nCSN, int nInventorySN) {
    SendRequest(CI_InventoryDataInfo, nCSN, nInventorySN);
}

static void OnResponse_InventoryInfo(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Only the rune inside the record is used. Nothing goes into the inventory, since the item may
    // be another player's.
    auto rune = Read<InventoryData>(iPacket)->sRuneData;
    // A serial below 1 means that there is no rune to show.
    if (rune->ISN < 1) return;
    rune->FindBaseData();
    SSSceneManager::CheckPopUp("ZiVuriPopup_Rune_SlotDetail", List{Value(), rune, true});
}

namespace {

/// Materials of one size that were turned into those of another.
struct Conversion {
    Ptr<InventoryData> source, made;
};

// Serves both directions, whose replies hold fee, source and product in this order. The product is
// read without being applied at once, because it is added and shown only if it has a serial. It is
// returned in either case, so callers can use its amount.
Conversion TakeConversion(InPacket& iPacket, int message) {
    [[maybe_unused]] auto fee = TakeCost(iPacket);
    auto source = TakeCost(iPacket);
    auto made = Read<InventoryData>(iPacket);
    if (made->ISN > 0) {
        UserData::dInventoryDatas->AddData(made, true);
        ShowReward(made, nullptr, message);
    }
    return {source, made};
}

}  // namespace

void SendPacket_ItemCompose(int nItemID, int nAmount) {
    SendRequest(CI_ItemCompose, nItemID, nAmount);
}

void SendPacket_ItemDeCompose(int nItemID, int nAmount) {
    SendRequest(CI_ItemDeCompose, nItemID, nAmount);
}

static void OnResponse_ItemCompose(InPacket& iPacket) {
    using enum _tagQUESTCATEGORY;
    constexpr int COMPOSED = 20702;
    constexpr int SHARD = 1, FRAGMENT = 2;
    if (Refused(iPacket)) return;
    auto [source, made] = TakeConversion(iPacket, COMPOSED);
    Announce(IC_ItemCompose);
    // Counts what was made and not what was used: 30 pieces turned into 10 add 10.
    AddQuestValueData(MATERIAL_UPGRADE, source->ItemID, 0, 0, made->Amount);
    // The size of the source tells which step was made. A source of size 1 that yields 10 adds 10
    // to the general quest and 10 to the one from shard to fragment. Without base data the size is
    // 0, and only the general quest counts.
    int size = source->itemBaseData ? source->itemBaseData->excelData.system_efx_param2 : 0;
    if (size == SHARD) AddQuestValueData(MATERIAL_UPGRADE_SHAD_TO_FRAG, 0, 0, 0, made->Amount);
    if (size == FRAGMENT) AddQuestValueData(MATERIAL_UPGRADE_FRAG_TO_ESSE, 0, 0, 0, made->Amount);
}

static void OnResponse_ItemDeCompose(InPacket& iPacket) {
    constexpr int DECOMPOSED = 21881;
    if (Refused(iPacket)) return;
    // Taking materials apart counts for no quest here, so the returned pair is dropped.
    TakeConversion(iPacket, DECOMPOSED);
    Announce(IC_ItemDeCompose);
}

static const PacketFamily s_itemRequests([] {
    AddPacketHandler(IC_ItemSell, OnResponse_ItemSell);
    AddPacketHandler(IC_ItemSellAll, OnResponse_ItemSellAll);
    AddPacketHandler(IC_InventoryDataInfo, OnResponse_InventoryInfo);
    AddPacketHandler(IC_ItemCompose, OnResponse_ItemCompose);
    AddPacketHandler(IC_ItemDeCompose, OnResponse_ItemDeCompose);
});

}  // namespace NetworkManager
