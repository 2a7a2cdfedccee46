/*
 * Sends the tournament's two requests and takes their replies into two lists of UserData, which
 * both replies update together. Fetching replaces the contents of both lists, while a vote sets
 * one entry in each and then settles its cost and reward.
 */
#include "net/requests/event/TournamentRequests.h"

#include "framework/UtilEventManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorType.h"
#include "state/event/EventStore.h"
#include "state/event/EventTournamentData.h"
#include "state/item/InventoryData.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_EventTournamentGetData() {
    SendRequest(CI_EventTournamentGetData);
}

static void OnResponseEventTournamentGetData(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Both lists have the same type and come one after the other, so swapping these two lines
    // would fill each with the other's entries and no read would fail.
    UserData::lEventTournamentDatas->Datas = Read<EventTournamentDatas>(iPacket)->Datas;
    UserData::lEventTournamentCharDatas->Datas = Read<EventTournamentDatas>(iPacket)->Datas;
    Announce(IC_EventTournamentGetData);
}

void SendPacket_EventTournamentVote(int nMatchOrder, int nHeroID, int nEnemyHeroID, int nUseAmount) {
    SendRequest(CI_EventTournamentVote, nMatchOrder, nHeroID, nEnemyHeroID, nUseAmount);
}

static void OnResponseEventTournamentVote(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto total = Read<EventTournamentData>(iPacket);
    UserData::lEventTournamentDatas->SetData(total);
    UserData::lEventTournamentCharDatas->SetData(Read<EventTournamentData>(iPacket));
    // The packet holds the cost before the gain, so it has to be read first.
    TakeCost(iPacket);
    // The hero is captured by value because the callback runs after the popup, when this handler
    // has long returned.
    ShowReward(TakeGain(iPacket), nullptr, YOU_HAVE_RECEIVED, [hero = total->nHeroID](SSController&) {
        UtilEventManager::hitCheckPacketResponse(IC_EventTournamentVote, 0, {hero});
        UtilEventManager::hitCheckIndicator(eIndicatorType::EventPage_Tournament);
    });
}

static const PacketFamily s_tournamentFamily([] {
    AddPacketHandler(IC_EventTournamentGetData, OnResponseEventTournamentGetData);
    AddPacketHandler(IC_EventTournamentVote, OnResponseEventTournamentVote);
});

}  // namespace NetworkManager
