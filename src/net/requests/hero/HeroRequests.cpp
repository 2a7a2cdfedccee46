/*
 * Handles what players do with heroes short of raising them: locking, choosing the defender,
 * costumes, looking at another player's hero, the storage and saved decks. The requests change
 * nothing locally; the stores follow the reply, with the values it carries. Most handlers then
 * announce the outcome with those values, while the one for another player's hero opens a popup
 * instead.
 */
#include "net/requests/hero/HeroRequests.h"

#include "framework/AudioController.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/HeroResult.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SaveDeckData.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

void SendPacket_HeroLock(int nTargetHSN, int isLock) {
    SendRequest(CI_HeroLock, nTargetHSN, isLock);
}

static void OnResponse_HeroLock(InPacket& iPacket) {
    // A refusal is shown as a toast, and the event still goes out with its code, so a screen
    // waiting for the reply is not left without one.
    if (int nResult = iPacket.Decode4()) {
        ShowResultToast(nResult);
        return hitCheckPacketResponse(IC_HeroLock, nResult);
    }
    int nHSN = iPacket.Decode4();
    int isLock = iPacket.Decode4();
    // A hero missing from the store is passed over, but the events below go out all the same.
    if (auto hero = UserData::dHeroDatas->GetData(nHSN)) hero->Lock = isLock;
    hitCheckHero(nHSN);
    AudioController::PlayEffect(isLock > 0 ? "FE_heroM_lock" : "FE_heroM_unlock");
    hitCheckPacketResponse(IC_HeroLock, 0, List{nHSN, isLock});
}

void SendPacket_ChangeDefenderHero(int nDefenderHeroHSN, int nLobbyHeroHSN) {
    SendRequest(CI_ChangeDefenderHero, nDefenderHeroHSN, nLobbyHeroHSN);
}

static void OnResponse_ChangeDefenderHero(InPacket& iPacket) {
    // On a refusal the list holds 0 where a success gives the defender's serial, so listeners find
    // one entry in both cases.
    if (int nResult = ReadResultForHeroScreen(iPacket))
        return hitCheckPacketResponse(IC_ChangeDefenderHero, nResult, List{0});
    int defender = iPacket.Decode4();
    int lobbyHero = iPacket.Decode4();
    // Passes only for a real change. If hero 7 defends now, a reply of 0 or 7 skips the block, and
    // 9 goes through it; so confirming the same hero doesn't count for the quest.
    if (defender > 0 && defender != UserData::sCharacterData->DefenderHero) {
        // The new defender is locked here as well, without a lock request. The former one keeps
        // whatever lock it had.
        if (auto hero = UserData::dHeroDatas->GetData(defender)) hero->Lock = 1;
        // The former serial is kept because both heroes need an event: one gains the role and the
        // other loses it.
        int before = std::exchange(UserData::sCharacterData->DefenderHero, defender);
        hitCheckHero(defender);
        hitCheckHero(before);
        AddQuestValueData(_tagQUESTCATEGORY::CHANGE_DEFENDERHERO);
    }
    // The lobby hero is only counted for the quest here; its serial is neither stored nor passed
    // on.
    if (lobbyHero > 0) AddQuestValueData(_tagQUESTCATEGORY::CHANGE_LOBBYHERO);
    hitCheckPacketResponse(IC_ChangeDefenderHero, 0, List{defender});
}

void SendPacket_HeroCostume(int nHSN, int nCostumeID, int nIsDefenderHero) {
    SendRequest(CI_CostumeHero, nHSN, nCostumeID, nIsDefenderHero);
}

static void OnResponse_CostumeHero(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The serial is read inside the lookup and so comes before the costume's ID, as the packet has
    // them.
    auto hero = UserData::dHeroDatas->GetData(iPacket.Decode4());
    int nCostumeID = iPacket.Decode4();
    if (hero) hero->HeroCostume = nCostumeID;
    hitCheckPacketResponse(IC_CostumeHero, 0, List{nCostumeID, New<HeroShowData>(hero)});
}

void SendPacket_HeroInfo(int nCSN, int nHSN) {
    SendRequest(CI_HeroDataInfo, nCSN, nHSN);
}

// The hero belongs to someone else, so it never enters the player's own hero store. The popup is
// handed the hero alone; its owner's stats and costumes go into the stores for other players
// before it opens.
static void OnResponse_HeroInfo(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto hero = Read<HeroData>(iPacket);
    UserData::dOtherHeroAccountStat->SetData(Read<HeroAccountStat>(iPacket));
    auto costumes = New<HeroCostumeListDatas>();
    // The list is marked with the hero's owner, whose costumes these are.
    costumes->CSN = hero->UserCSN;
    costumes->SetDatas(*Read<HeroCostumeDatas>(iPacket));
    UserData::dOtherHeroCostumeListDatas = costumes;
    SSSceneManager::PopUp("ZiVuriPopup_HeroInfo_Detail01", List{New<HeroShowData>(hero)});
}

void SendPacket_GetHeroStorage() {
    SendRequest(CI_GetHeroStorage);
}

static void OnResponse_GetHeroStorage(InPacket& iPacket) {
    int nResult = ReadResult(iPacket);
    // The storage decodes the rest of the packet itself, and only after a success; a refusal
    // leaves it as it was.
    if (nResult == 0) UserData::dHeroStorageDatas->DecodeData(iPacket);
    hitCheckPacketResponse(IC_GetHeroStorage, nResult);
}

void SendPacket_SaveDeckData(const Ptr<SaveDeckData>& sSaveDeckData, int nOnlyChangeTitle) {
    SendRequest(CI_SaveDeckData, *sSaveDeckData, nOnlyChangeTitle);
}

static void OnResponse_SaveDeckData(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto deck = Read<SaveDeckData>(iPacket);
    // The deck kept is the one read from the reply, not the one that was sent.
    UserData::dSaveDeckDatas->SetData(deck);
    int nOnlyChangeTitle = iPacket.Decode4();
    hitCheckPacketResponse(IC_SaveDeckData, 0, List{deck, nOnlyChangeTitle});
}

void SendPacket_SaveDeckDataOpenSlot() {
    SendRequest(CI_SaveDeckData_OpenSlot);
}

static void OnResponse_SaveDeckDataOpenSlot(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The packet holds the new total, which replaces the old one: a reply of 6 means six slots,
    // not six more. It must be read before the cost.
    UserData::sCharacterData->SaveDeckDataSlotLimitCount = iPacket.Decode4();
    TakeCost(iPacket);
    hitCheckPacketResponse(IC_SaveDeckData_OpenSlot, 0);
}

static const PacketFamily s_heroRequests([] {
    AddPacketHandler(IC_HeroLock, OnResponse_HeroLock);
    AddPacketHandler(IC_ChangeDefenderHero, OnResponse_ChangeDefenderHero);
    AddPacketHandler(IC_CostumeHero, OnResponse_CostumeHero);
    AddPacketHandler(IC_HeroDataInfo, OnResponse_HeroInfo);
    AddPacketHandler(IC_GetHeroStorage, OnResponse_GetHeroStorage);
    AddPacketHandler(IC_SaveDeckData, OnResponse_SaveDeckData);
    AddPacketHandler(IC_SaveDeckData_OpenSlot, OnResponse_SaveDeckDataOpenSlot);
});

}  // namespace NetworkManager
