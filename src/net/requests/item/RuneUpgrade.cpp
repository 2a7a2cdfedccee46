/*
 * Asks the server to raise a rune's level, to change one option with a gem, or to roll the options
 * anew, and handles the replies. A level try yields two numbers: the result, which is not zero
 * when the server refused the try, and the outcome, which says whether an accepted try raised the
 * rune. The handlers read the reply in its written order, and then count for quests and raise
 * events. New options take two replies: the first fills `UserData::sRuneOptionResetData`, and the
 * second settles the choice and clears it.
 */
#include "net/requests/item/RuneUpgrade.h"

#include <algorithm>

#include "framework/UtilEventManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/quest/RuneQuests.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

// These are outcomes of an accepted try, not result codes: RUNE_FAILED comes with a result of 0.
static constexpr int RUNE_FAILED = MultiRuneUpgradeResultData::FAILED,
                     RUNE_RAISED = MultiRuneUpgradeResultData::SUCCEEDED;

/// How events name a rune that a hero wears; nothing for an empty slot.
static List WornRune(const HeroData& hero, int nRuneSlot) {
    auto rune = hero.dRuneDatas->GetData(nRuneSlot);
    return rune ? List{rune, hero.HSN, nRuneSlot} : List();
}

// Levels

static void CountRuneTry(int outcome, const Ptr<RuneData>& rune) {
    using enum _tagQUESTCATEGORY;
    // Every call counts as one try. A failure adds to a second counter, and a raise adds to one by
    // level and set: a raise to level 9 counts once in the total and once under 9. The rune must
    // therefore be the one from the reply, with its new level. It may be null, and then the level
    // is not counted.
    AddQuestValueData(RUNE_UPGRADE_TOTAL);
    if (outcome == RUNE_FAILED) AddQuestValueData(RUNE_UPGRADE_FAIL);
    if (outcome == RUNE_RAISED && rune && rune->itemBaseData)
        AddQuestValueData(RUNE_UPGRADE_LEVEL, rune->RuneLevel, rune->itemBaseData->excelData.setIndex);
}

/// The screen stops its tries before the player reads why.
static void RefuseRuneTry(int nResult) {
    hitCheckRuneUpgrade(nResult);
    ShowResultPopup(nResult);
}

void SendPacket_HeroRuneUpgrade(int nHSN, int nRuneSlot) {
    SendRequest(CI_HeroRuneUpgrade, nHSN, nRuneSlot);
}

static void OnResponse_HeroRuneUpgrade(InPacket& iPacket) {
    // Read here and not through `Refused`, because a refusal must also reach the screen that runs
    // the tries.
    if (int nResult = iPacket.Decode4()) return RefuseRuneTry(nResult);
    int outcome = iPacket.Decode4();
    int nRuneSlot = iPacket.Decode4();
    TakeCost(iPacket);
    // The hero is in the reply either way and has to be read. Only after a raise does it go
    // through `TakeHero`; otherwise the object that was read just serves the quests and events
    // below.
    auto hero = outcome == RUNE_RAISED ? TakeHero(iPacket) : Read<HeroData>(iPacket);
    CountRuneTry(outcome, hero->dRuneDatas->GetData(nRuneSlot));
    AddRuneQuestValueData(*hero);

    hitCheckHero(hero->HSN);
    hitCheckInven(0);
    // Says 0 even when the rune did not rise, since the request itself was accepted. The next
    // event tells the outcome.
    hitCheckPacketResponse(IC_HeroRuneUpgrade, 0);
    hitCheckRuneUpgrade(outcome, WornRune(*hero, nRuneSlot));
}

void SendPacket_InventoryRuneUpgrade(int nISN) {
    SendRequest(CI_InventoryRuneUpgrade, nISN);
}

static void OnResponse_InventoryRuneUpgrade(InPacket& iPacket) {
    if (int nResult = iPacket.Decode4()) return RefuseRuneTry(nResult);
    int outcome = iPacket.Decode4();
    TakeCost(iPacket);
    auto item = outcome == RUNE_RAISED ? TakeStack(iPacket) : Read<InventoryData>(iPacket);
    // After any other outcome the item was merely read, so there is no changed stack to tell of.
    if (outcome == RUNE_RAISED) hitCheckInven(item->ISN);
    CountRuneTry(outcome, item->sRuneData);
    hitCheckPacketResponse(IC_InventoryRuneUpgrade, 0);
    hitCheckRuneUpgrade(outcome, List{item->sRuneData});
}

void SendPacket_MultiRuneUpgrade(const Ptr<MultiRuneUpgradeReqeustDatas>& mMultiRuneUpgradeReqeustDatas) {
    SendRequest(CI_MultiRuneUpgrade, *mMultiRuneUpgradeReqeustDatas);
}

// Applies one entry of a batch. Without a valid serial, or when the rune was not tried, the entry
// is skipped and counts for no quest. An `nHSN` below 1 means that the rune lies in the inventory;
// otherwise that hero wears it.
static void TakeRuneTry(const MultiRuneUpgradeResultData& tried) {
    auto& rune = tried.sRuneData;
    if (tried.nISN < 1 || rune->ISN < 1 || tried.nResult == MultiRuneUpgradeResultData::NOT_TRIED) return;
    if (tried.nHSN < 1) {
        auto item = UserData::dInventoryDatas->GetData(tried.nISN);
        // The stack takes the rune only if it still is the same item. The try is counted below in
        // either case.
        if (item && item->ItemID == rune->ItemID) item->sRuneData = rune;
    } else if (auto hero = UserData::dHeroDatas->GetData(tried.nHSN)) {
        hero->dRuneDatas->SetData(rune);
        if (tried.nResult == RUNE_RAISED) AddRuneQuestValueData(*hero);
    }
    CountRuneTry(tried.nResult, rune);
}

static void OnResponse_MultiRuneUpgrade(InPacket& iPacket) {
    if (int nResult = iPacket.Decode4()) {
        RefuseRuneTry(nResult);
        // Unlike a single try, a refused batch also announces its own reply, with the result, so
        // those who wait for the batch learn that it is over.
        return hitCheckPacketResponse(IC_MultiRuneUpgrade, nResult);
    }
    auto results = Read<MultiRuneUpgradeResultDatas>(iPacket);
    TakeCost(iPacket);
    // Applied only after the cost has been read too, which stands behind the results in the
    // packet.
    for (auto& [place, tried] : results->Datas) TakeRuneTry(*tried);
    hitCheckPacketResponse(IC_MultiRuneUpgrade, 0, List{results});
}

// Gems

void SendPacket_HeroRuneAmplify(int nHSN, int nRuneSlot, int nJewelItemID, int nSubOpSlot) {
    // The four gem requests differ in their code and in how they name the rune: by hero and slot,
    // or by its serial in the inventory.
    SendRequest(CI_HeroRuneAmplify, nHSN, nRuneSlot, nJewelItemID, nSubOpSlot);
}

// Not to be confused with the overload that takes two hero serials and swaps all their runes.
void SendPacket_HeroRuneConvert(int nHSN, int nRuneSlot, int nJewelItemID, int nSubOpSlot) {
    SendRequest(CI_HeroRuneConvert, nHSN, nRuneSlot, nJewelItemID, nSubOpSlot);
}

void SendPacket_InventoryRuneAmplify(int nRuneISN, int nJewelItemID, int nSubOpSlot) {
    SendRequest(CI_InventoryRuneAmplify, nRuneISN, nJewelItemID, nSubOpSlot);
}

void SendPacket_InventoryRuneConvert(int nRuneISN, int nJewelItemID, int nSubOpSlot) {
    SendRequest(CI_InventoryRuneConvert, nRuneISN, nJewelItemID, nSubOpSlot);
}

// Two costs stand one behind the other. Both must be read, though nobody uses what they return, or
// the hero or stack behind them would be misread.
static void TakeGemAndFee(InPacket& iPacket) {
    TakeCost(iPacket);
    TakeCost(iPacket);
}

// Amplifying and converting have replies of the same layout, so one body serves both. The code is
// a template argument, which lets each instance announce its own reply and still be registered
// like a plain handler.
template <EINTERCLIENT reply>
static void OnResponse_HeroRuneGem(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int nRuneSlot = iPacket.Decode4();
    TakeGemAndFee(iPacket);
    auto hero = TakeHero(iPacket);
    hitCheckHero(hero->HSN);
    // A gem has no failed outcome: whatever was not refused is shown as raised.
    hitCheckRuneUpgrade(RUNE_RAISED, WornRune(*hero, nRuneSlot));
    hitCheckPacketResponse(reply, 0, WornRune(*hero, nRuneSlot));
    AddQuestValueData(_tagQUESTCATEGORY::RUNE_CRAFT);
}

template <EINTERCLIENT reply>
static void OnResponse_InventoryRuneGem(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    TakeGemAndFee(iPacket);
    auto item = TakeStack(iPacket);
    hitCheckInven(item->ISN);
    hitCheckRuneUpgrade(RUNE_RAISED, List{item->sRuneData});
    hitCheckPacketResponse(reply, 0, List{item->sRuneData});
}

// New options

void SendPacket_RuneOptionReset(int nHSN, int nResetISN) {
    SendRequest(CI_RuneOptionReset, nHSN, nResetISN);
}

static void OnResponse_RuneOptionReset(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Has no use here, but it stands before the costs and must be read to reach them.
    [[maybe_unused]] int unused = iPacket.Decode4();
    TakeCosts(iPacket);
    // This is the stored object itself, filled in place, and the same one that is cleared once the
    // player has chosen.
    Ptr<RuneOptionResetData> pending = UserData::sRuneOptionResetData;
    pending->DecodeData(iPacket);
    hitCheckPacketResponse(IC_RuneOptionReset, 0, List{pending});
    AddQuestValueData(_tagQUESTCATEGORY::RUNE_REFORGE);
}

void SendPacket_SelectRuneOptionReset(int nResetISN, int nSelect) {
    SendRequest(CI_SelectRuneOptionReset, nResetISN, nSelect);
}

// True if the slot was empty before, if the rune has an option under a key that the old one
// lacked, or if one of the four numbers of an option differs. A changed `AmplifyValue` alone is
// enough.
static bool HasNewOptions(const RuneData& rune, const Ptr<RuneData>& before) {
    auto numbers = [](const RuneOptionData& o) {
        return std::tuple(o.OptionID, o.Param, o.Param2, o.AmplifyValue);
    };
    return !before || std::ranges::any_of(rune.dRuneOptionDatas->Datas, [&](auto& entry) {
        auto old = before->dRuneOptionDatas->GetData(entry.first);
        return !old || numbers(*old) != numbers(*entry.second);
    });
}

// A serial below 1 means that the rune lies in the inventory and its stack follows. Otherwise the
// whole hero follows, without a word on which rune has changed.
static void TakeNewOptions(InPacket& iPacket) {
    int nHSN = iPacket.Decode4();
    if (nHSN < 1) {
        auto item = TakeStack(iPacket);
        hitCheckInven(item->ISN);
        return hitReportRuneUpgrade(item->sRuneData->ISN, List{item->sRuneData});
    }
    // Fetched before the store gets the new hero, as the old runes are needed for the comparison
    // below.
    auto before = UserData::dHeroDatas->GetData(nHSN);
    auto hero = Read<HeroData>(iPacket);
    UserData::dHeroDatas->SetData(hero, false);
    hitCheckHero(nHSN);
    // With no earlier hero to compare with, every rune would pass for changed, so none is
    // reported.
    if (!before) return;
    for (auto& [slot, rune] : hero->dRuneDatas->Datas)
        if (HasNewOptions(*rune, before->dRuneDatas->GetData(slot)))
            hitReportRuneUpgrade(rune->ISN, List{rune});
}

static void OnResponse_SelectRuneOptionReset(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Above zero when the new options were taken, and only then do rune data follow.
    int isTaken = iPacket.Decode4();
    if (isTaken > 0) TakeNewOptions(iPacket);
    hitCheckPacketResponse(IC_SelectRuneOptionReset, 0, List{isTaken});
    // Cleared after the event, so its listeners can still look at the roll, and cleared whether it
    // was taken or left.
    UserData::sRuneOptionResetData->Clear();
}

static const PacketFamily s_runeUpgrade([] {
    AddPacketHandler(IC_HeroRuneUpgrade, OnResponse_HeroRuneUpgrade);
    AddPacketHandler(IC_InventoryRuneUpgrade, OnResponse_InventoryRuneUpgrade);
    AddPacketHandler(IC_MultiRuneUpgrade, OnResponse_MultiRuneUpgrade);
    AddPacketHandler(IC_HeroRuneAmplify, OnResponse_HeroRuneGem<IC_HeroRuneAmplify>);
    AddPacketHandler(IC_HeroRuneConvert, OnResponse_HeroRuneGem<IC_HeroRuneConvert>);
    AddPacketHandler(IC_InventoryRuneAmplify, OnResponse_InventoryRuneGem<IC_InventoryRuneAmplify>);
    AddPacketHandler(IC_InventoryRuneConvert, OnResponse_InventoryRuneGem<IC_InventoryRuneConvert>);
    AddPacketHandler(IC_RuneOptionReset, OnResponse_RuneOptionReset);
    AddPacketHandler(IC_SelectRuneOptionReset, OnResponse_SelectRuneOptionReset);
});

}  // namespace NetworkManager
