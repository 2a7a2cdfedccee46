/*
 * Sends the use of an item and handles the answer. The different uses share the request
 * `CI_ItemUse` and vary only in what follows the record, such as a choice, a list or a new name.
 * The reply names the kind of effect, and `ResultOfUsing` finds the function that reads the rest
 * by it. A separate request fetches the scores with which the popup for choosing a hero opens.
 */
#include "net/requests/item/ItemUse.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/item/ItemUseResults.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorType.h"
#include "state/hero/HeroStatsData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

void SendPacket_ItemUse(const Ptr<InventoryData>& sInventoryData) {
    constexpr int RIFT_IS_STILL_OPEN = 20925;
    auto item = RowOf<DataItem_Item>(sInventoryData->ItemID);
    // An item without a row in the table is dropped silently, with neither request nor message.
    if (!item) return;
    // Tested before sending, so that a rift item isn't asked for while a rift of the player's is
    // still open.
    if (item->excelData.system_efx == "Cash_rift_open" && UserData::lRiftDungeonDatas->GetMyEventCount() > 0)
        return ShowPopup(ResManagerMessage::GetMsg(RIFT_IS_STILL_OPEN));
    SendRequest(CI_ItemUse, *sInventoryData);
}

void SendPacket_ItemSelect(const Ptr<InventoryData>& sInventoryData, int nSelectID) {
    SendRequest(CI_ItemUse, *sInventoryData, nSelectID);
}

void SendPacket_ItemSelectPackage(const Ptr<InventoryData>& sInventoryData,
                                  const std::vector<int>& itemIDList) {
    // `NumberList` wraps the IDs, so that they go behind the record as one value.
    SendRequest(CI_ItemUse, *sInventoryData, NumberList(itemIDList));
}

void SendPacket_ItemUseRuneSelect(const Ptr<InventoryData>& sInventoryData, int nRuneType) {
    SendRequest(CI_ItemUse, *sInventoryData, nRuneType);
}

void SendPacket_ItemUseRuneWorkSelect(const Ptr<InventoryData>& sInventoryData, int nRuneType,
                                      int nOptionType) {
    SendRequest(CI_ItemUse, *sInventoryData, nRuneType, nOptionType);
}

void SendPacket_ItemSelectAwaken(const Ptr<InventoryData>& sInventoryData, int nSelectID,
                                 int nIsDefenderHero) {
    SendRequest(CI_ItemUse, *sInventoryData, nSelectID, nIsDefenderHero);
}

void SendPacket_ItemUseChangeName(const Ptr<InventoryData>& sInventoryData, const std::string& sNewName) {
    SendRequest(CI_ItemUse, *sInventoryData, sNewName);
}

static void OnResponse_ItemUse(InPacket& iPacket) {
    // Any result but zero is a refusal here, negative ones included. Listeners hear of it only
    // through the popup's callback, with the same number.
    if (int nResult = iPacket.Decode4())
        return ShowResultPopup(nResult,
                               [nResult](SSController&) { hitCheckPacketResponse(IC_ItemUse, nResult); });
    // The kind comes first, then the cost, then what the kind itself brings. `TakeCost` is an
    // argument, so it runs before the body of `takeResult`, and the used items are gone before
    // gains are added. For a kind without a function the cost isn't read either.
    if (ItemUseResult takeResult = ResultOfUsing(static_cast<_tagSYSTEMEFFECT>(iPacket.Decode4())))
        takeResult(iPacket, *TakeCost(iPacket));
    // These go out last, when the result function has already changed the stores.
    hitCheckInven(0);
    hitCheckIndicator(eIndicatorType::Item_Warehouse);
    hitCheckPacketResponse(IC_ItemUse, 0);
}

void SendPacket_HeroSelectScore(const Ptr<InventoryData>& sInventoryData) {
    SendRequest(CI_HeroSelectScore, *sInventoryData);
}

static void OnResponse_HeroSelectScore(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Read in a statement of its own because the scores follow it in the packet. The item isn't
    // taken off the inventory, as the player has yet to choose.
    auto item = Read<InventoryData>(iPacket);
    SSSceneManager::PopUp("ZiVuriPopup_ItemHeroSelect", List{1, item, Read<HeroSelectScoreDatas>(iPacket)});
}

static const PacketFamily s_itemUse([] {
    AddPacketHandler(IC_ItemUse, OnResponse_ItemUse);
    AddPacketHandler(IC_HeroSelectScore, OnResponse_HeroSelectScore);
});

}  // namespace NetworkManager
