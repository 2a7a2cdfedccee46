/*
 * Takes heroes out of the player's ranks, by sale or by moving them between ranks and storage. The
 * stores change only when the reply lists the heroes concerned, and the level quests are counted
 * again after that.
 */
#include "net/requests/hero/HeroRoster.h"

#include "data/ResManagerMessage.h"
#include "framework/UtilEventManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "ui/overlays/UIToastMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_SellHero(const std::vector<int>& serials) {
    SendRequest(CI_SellHero, NumberList(serials));
}

static void OnResponseSellHero(InPacket& iPacket) {
    constexpr int SOLD = 21860;
    if (RefusedByFlag(iPacket)) return;
    // What the sale brings in stands before the serials in the packet, so it is taken first.
    TakeGain(iPacket);
    for (auto sold = Read<NumberList>(iPacket); int serial : sold->Datas) {
        // A serial the store no longer has is skipped, so no event is sent for it.
        if (!UserData::dHeroDatas->Datas.Has(serial)) continue;
        UserData::dHeroDatas->DeleteData(serial);
        UtilEventManager::hitCheckHero(serial);
    }
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(SOLD));
    SetHeroLevelQuest();
    Announce(IC_SellHero);
}

void SendPacket_UseHeroStorage(bool isIntoStorage, const HeroDatas& heroes) {
    // The flag goes out as a number, 1 for into the storage and 0 for back; the handler below
    // compares with 1.
    SendRequest(CI_UseHeroStorage, int{isIntoStorage}, heroes);
}

static void OnResponse_UseHeroStorage(InPacket& iPacket) {
    int nResult = ReadResult(iPacket);
    if (nResult == 0) {
        bool isIntoStorage = iPacket.Decode4() == 1;
        // The direction comes from the reply, and the two references let one loop serve both ways.
        // With 1, hero 12 leaves dHeroDatas and enters dHeroStorageDatas; with 0 it goes the other
        // way.
        HeroDatas& from = isIntoStorage ? *UserData::dHeroDatas : *UserData::dHeroStorageDatas;
        HeroDatas& to = isIntoStorage ? *UserData::dHeroStorageDatas : *UserData::dHeroDatas;
        for (auto moved = Read<HeroDatas>(iPacket); auto& [serial, hero] : moved->Datas) {
            from.DeleteData(serial);
            to.SetData(hero, false);
        }
        // The counts look only at dHeroDatas, so a hero put into storage drops out of them and one
        // fetched back returns.
        SetHeroLevelQuest();
    }
    Announce(IC_UseHeroStorage, nResult);
}

static const PacketFamily s_heroRoster([] {
    AddPacketHandler(IC_SellHero, OnResponseSellHero);
    AddPacketHandler(IC_UseHeroStorage, OnResponse_UseHeroStorage);
});

}  // namespace NetworkManager
