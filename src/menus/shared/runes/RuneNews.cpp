/*
 * Turns global events and server replies into three events that a screen can listen to. Whatever
 * names changed runes ends up in `HandleEventManagerReportRuneUpgrade`, which raises `runeChanged`
 * for each rune and then `change`. While the level popup's scene is active, news of heroes, the
 * inventory and checked upgrades is dropped, but reports and packet replies still get through.
 */
#include "menus/shared/runes/RuneNews.h"

#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/RuneData.h"

COMPONENT(RuneNews, Component);

static bool IsRuneLevelStaged() {
    return SSSceneManager::IsSceneActive("ZiVuriPopup_Rune_Level");
}

RuneNews& RuneNews::For(Component& listener) {
    // Repeated calls for components on one object share a single instance, and so its events.
    return *listener.GetObject().GetOrAdd<RuneNews>();
}

void RuneNews::OnEnable() {
    Listen(UtilEventManager::checkHeroReached, &RuneNews::HandleEventManagerCheckHeroReached);
    Listen(UtilEventManager::checkInvenUpdate, &RuneNews::HandleEventManagerCheckInvenUpdate);
    Listen(UtilEventManager::checkRuneUpgrade, &RuneNews::HandleEventManagerCheckRuneUpgrade);
    Listen(UtilEventManager::reportRuneUpgrade, &RuneNews::HandleEventManagerReportRuneUpgrade);
    Listen(UtilEventManager::checkPacketResponse, &RuneNews::HandleEventManagerCheckPacketResponse);
}

void RuneNews::HandleEventManagerCheckHeroReached(int, const List&) {
    if (!IsRuneLevelStaged()) change.Raise();
}

void RuneNews::HandleEventManagerCheckInvenUpdate(int, const List&) {
    if (!IsRuneLevelStaged()) change.Raise();
}

void RuneNews::HandleEventManagerCheckRuneUpgrade(int nResult, const List& runes) {
    // Dropped here, not queued: the runes reach listeners later only through `reportRuneUpgrade`,
    // which is not held back.
    if (!IsRuneLevelStaged()) HandleEventManagerReportRuneUpgrade(nResult, runes);
}

void RuneNews::HandleEventManagerReportRuneUpgrade(int, const List& runes) {
    // Values that are no runes are skipped. `change` follows once, even for an empty list, so a
    // full redraw comes after the single updates.
    for (const Value& rune : runes)
        if (rune.Is<Ptr<RuneData>>()) runeChanged.Raise(rune.As<Ptr<RuneData>>()->ISN);
    change.Raise();
}

void RuneNews::HandleEventManagerCheckPacketResponse(PacketProtocol::EINTERCLIENT packet, int,
                                                     const List& listParams) {
    using enum PacketProtocol::EINTERCLIENT;
    switch (packet) {
        case IC_ItemSell:
        case IC_ItemSellAll:
        case IC_RuneEquip:
        case IC_RuneUnEquip:
        case IC_RuneEquipAll:
            // Goes first, so that handlers of `change` already find what the bag's listeners have
            // updated.
            bagChanged.Raise();
            return change.Raise();
        case IC_HeroRuneLock:
        case IC_InventoryRuneLock:
        case IC_InventoryRuneAmplify:
        case IC_InventoryRuneConvert:
        case IC_HeroRuneAmplify:
        case IC_HeroRuneConvert:
        case IC_RuneOptionReset:
        case IC_SelectRuneOptionReset:
            // The 0 is a mere filler, as the callee ignores its result number. These replies take
            // effect even while the level popup is active.
            return HandleEventManagerReportRuneUpgrade(0, listParams);
        case IC_MultiRuneUpgrade:  // it has cost silver, even when no rune has risen
            return change.Raise();
        default:
            return;
    }
}
