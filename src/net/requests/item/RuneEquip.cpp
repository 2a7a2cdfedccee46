/*
 * Asks the server to put runes on heroes, take them off, swap them between two heroes, lock them
 * or retitle a rune set, and handles the replies. A handler stops at a refusal, reads the parts of
 * the reply in the order they were written, and then raises events so that open screens can
 * refresh. That order is fixed: a part that is left out or read too early shifts everything behind
 * it. Equipping and swapping also feed the quest counters, and do so after the heroes have been
 * read.
 */
#include "net/requests/item/RuneEquip.h"

#include "data/ResManagerMessage.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/quest/RuneQuests.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

// Adds `runes` to the total of equipped runes and hands the hero to the rune quests, so the hero
// must already be the one from the reply.
static void CountEquipped(const HeroData& hero, int runes) {
    AddQuestValueData(_tagQUESTCATEGORY::RUNE_EQUIP_TOTAL, 0, 0, 0, runes);
    AddRuneQuestValueData(hero);
}

void SendPacket_RuneEquip(int nHSN, int nISN, int nItemID, bool byTutorial, bool byHighRune) {
    SendRequest(CI_RuneEquip, nHSN, nISN, nItemID, byTutorial, byHighRune);
}

static void OnResponse_RuneEquip(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto rune = TakeCost(iPacket);
    auto hero = TakeHero(iPacket);
    [[maybe_unused]] int unused = iPacket.Decode4();
    hitCheckHero(hero->HSN);
    hitCheckInven(rune->ISN, List{rune->sRuneData->RuneSlot});
    hitCheckPacketResponse(IC_RuneEquip, rune->ISN);
    CountEquipped(*hero, 1);
    UpdateRuneEquipQuest(*hero);
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Rune_ItemInfo");
}

void SendPacket_RuneUnEquip(int nHSN, int nISN, int nItemID) {
    SendRequest(CI_RuneUnEquip, nHSN, nISN, nItemID);
}

static void OnResponse_RuneUnEquip(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // What it returns is not needed, but it has to be read to get to the stack and the hero behind
    // it.
    TakeCost(iPacket);
    auto rune = TakeStack(iPacket);
    auto hero = TakeHero(iPacket);
    AudioController::PlayEffect("RUNE_remove");
    hitCheckHero(hero->HSN);
    hitCheckInven(rune->ISN);
    hitCheckPacketResponse(IC_RuneUnEquip, 0);
}

// The six serials go out in array order without their index, so the place in the array is all that
// tells one slot from another.
void SendPacket_RuneEquip_All(int nHSN, const std::array<int, 6>& aRuneSlotSN, bool byHighRune) {
    OutPacket packet(CI_RuneEquipAll);
    packet.Encode4(nHSN);
    packet.Encode1(byHighRune);
    for (int serial : aRuneSlotSN) packet.Encode4(serial);
    SendPacket(packet);
}

static void OnResponse_RuneEquipAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto hero = TakeHero(iPacket);
    TakeCost(iPacket);
    UserData::dInventoryDatas->SetDatas(*Read<InventoryDatas>(iPacket));  // those that it took off
    auto putOn = TakeCosts(iPacket);
    AudioController::PlayEffect("FE_heroM_slot_extend");
    hitCheckHero(hero->HSN);
    hitCheckInven(0);
    hitCheckPacketResponse(IC_RuneEquipAll, 0);
    // Counts as many runes as were put on: a reply with four entries adds 4 to the total.
    CountEquipped(*hero, putOn->Datas.Count());
    UpdateRuneEquipQuest(*hero);
}

// This overload with two serials swaps whole rune sets. The one with four arguments uses a gem on
// a single option.
void SendPacket_HeroRuneConvert(int nHSN, int nChangeHSN) {
    SendRequest(CI_HeroRuneSwap, nHSN, nChangeHSN);
}

static void OnResponse_HeroRuneSwap(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto first = TakeHero(iPacket);
    auto second = TakeHero(iPacket);
    TakeCost(iPacket);
    auto both = New<HeroDatas>();
    for (auto& hero : {first, second}) both->Datas.Set(hero->HSN, hero);

    hitCheckHero(first->HSN);
    hitCheckInven(0);
    // A swap is announced under two codes, so listeners for the equip-all reply hear of it too.
    // Only the second event carries the two heroes.
    hitCheckPacketResponse(IC_RuneEquipAll, 0);
    hitCheckPacketResponse(IC_HeroRuneSwap, 0, List{both});
    // Each hero counts the runes it wears now: if one has 6 and the other 4, the swap adds 10.
    for (auto& hero : {first, second}) CountEquipped(*hero, hero->dRuneDatas->Datas.Count());
    UpdateRuneEquipQuest_HeroList(*both);
}

void SendPacket_HeroRuneSetChangeTitle(int nHSN, const std::string& sTitle) {
    SendRequest(CI_HeroRuneSetChangeTitle, nHSN, sTitle);
}

// The reply brings just a serial and a title, so the hero in the store is changed in place. If the
// store has no such hero, it ends without an event or a popup.
static void OnResponse_HeroRuneSetChangeTitle(InPacket& iPacket) {
    constexpr int TITLE_CHANGED = 20254;
    if (Refused(iPacket)) return;
    auto hero = UserData::dHeroDatas->GetData(iPacket.Decode4());
    std::string sTitle = iPacket.DecodeStr();
    if (!hero) return;
    hero->sRuneSetTitle = sTitle;
    hitCheckHero(hero->HSN);
    hitCheckInven(0);
    hitCheckPacketResponse(IC_HeroRuneSetChangeTitle, 0, List{hero});
    ShowPopup(ResManagerMessage::GetMsg(TITLE_CHANGED));
}

// Goes by the state after the change, so it needs the rune from the reply.
static void PlayLockOf(const RuneData& rune) {
    AudioController::PlayEffect(rune.RuneLock > 0 ? "FE_heroM_lock" : "FE_heroM_unlock");
}

void SendPacket_HeroRuneLock(int nHSN, int nRuneSlot) {
    SendRequest(CI_HeroRuneLock, nHSN, nRuneSlot);
}

static void OnResponse_HeroRuneLock(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto hero = TakeHero(iPacket);
    int nRuneSlot = iPacket.Decode4();
    // Taken from the hero in the reply, so the sound fits the new state. For an empty slot there
    // is no sound, and the event carries a null rune.
    auto rune = hero->dRuneDatas->GetData(nRuneSlot);
    if (rune) PlayLockOf(*rune);
    hitCheckHero(hero->HSN);
    hitCheckPacketResponse(IC_HeroRuneLock, 0, List{rune, hero->HSN, nRuneSlot});
}

void SendPacket_InventoryRuneLock(int nISN) {
    SendRequest(CI_InventoryRuneLock, nISN);
}

static void OnResponse_InventoryRuneLock(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto item = TakeStack(iPacket);
    hitCheckInven(item->ISN);
    hitCheckPacketResponse(IC_InventoryRuneLock, 0, List{item->sRuneData});
    PlayLockOf(*item->sRuneData);
}

// The handlers are reached only through this table, so another reply of this kind needs its own
// line here.
static const PacketFamily s_runeEquip([] {
    AddPacketHandler(IC_RuneEquip, OnResponse_RuneEquip);
    AddPacketHandler(IC_RuneUnEquip, OnResponse_RuneUnEquip);
    AddPacketHandler(IC_RuneEquipAll, OnResponse_RuneEquipAll);
    AddPacketHandler(IC_HeroRuneSwap, OnResponse_HeroRuneSwap);
    AddPacketHandler(IC_HeroRuneSetChangeTitle, OnResponse_HeroRuneSetChangeTitle);
    AddPacketHandler(IC_HeroRuneLock, OnResponse_HeroRuneLock);
    AddPacketHandler(IC_InventoryRuneLock, OnResponse_InventoryRuneLock);
});

}  // namespace NetworkManager
