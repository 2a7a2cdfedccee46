/*
 * Carries the moves of the event pages to the server and turns the replies into state, reward
 * popups and events. A handler stores the new state of its game first, then takes the prize, and
 * then announces the reply, so that a page that redraws finds the data in place. The luck machine
 * holds its announcement back until the reward popup is closed. The mini game's reply announces
 * nothing and ends by closing the game's popup.
 */
#include "net/requests/event/EventGames.h"

#include "data/ResManagerMessage.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/OptionData.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/hero/HeroStore.h"
#include "util/account/LocalPush.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

/// The number of an item, and then its stack or the heroes for which it stands. None when the item is
/// unknown.
static std::optional<Goods> TakePrize(InPacket& iPacket) {
    // An unknown item leaves the rest of its prize unread, so a caller that gets none must not
    // read on from this packet.
    auto item = DataItem_Item::Instance()->GetResource(iPacket.Decode4());
    return item ? std::optional(TakeGoods(iPacket, *item)) : std::nullopt;
}

static void ShowPrize(const Goods& prize, SSCallBackDelegate onClosed = {}) {
    // A prize that stands for heroes but names no first hero has nothing to show and opens no
    // popup.
    if (!prize.areHeroes || prize.firstHero)
        ShowReward(prize.entry, prize.firstHero, YOU_HAVE_RECEIVED, std::move(onClosed));
}

static void CloseMiniGame() {
    SSSceneManager::CheckSceneClose("ZiVuriPopup_MiniGame_ElementalMatching", false);
}

static void OnResponseMiniGameResult(InPacket& iPacket) {
    // The waiting reward is cleared before the result is read, so it is gone after a refusal too.
    UserData::sCharacterData->sMinGameData->nMiniGameRewardID = 0;
    // A refusal shows no message here; it is treated like an unknown prize, and the game just
    // closes.
    auto prize = iPacket.Decode4() == 0 ? TakePrize(iPacket) : std::nullopt;
    if (!prize) return CloseMiniGame();
    ShowPrize(*prize, [](SSController&) { CloseMiniGame(); });
}

void SendPacket_CapsuleMachine(int num) {
    SendRequest(CI_CapsuleMachine, num);
}

static void OnResponseCapsuleMachine(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sCapsuleMachineData->DecodeData(iPacket);
    auto prize = TakePrize(iPacket);
    if (!prize) return;
    ShowPrize(*prize);
    Announce(IC_CapsuleMachine);
}

void SendPacket_EventGacha(int count, _tagGMEVENT_TYPE eGmEventType) {
    SendRequest(CI_EventGacha, count, eGmEventType);
}

static void OnResponseEventGacha(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sEventGachaData->DecodeData(iPacket);
    // Cost, gains and heroes follow each other in the packet, so these three calls must keep their
    // order.
    TakeCost(iPacket);
    auto drawn = TakeGains(iPacket);
    TakeHeroes(iPacket);

    auto announce = [](SSController&) { Announce(IC_EventGacha); };
    // One entry gets the popup for a single reward. Any other number, none included, goes to the
    // list. Either way the event is raised from the popup's callback.
    if (drawn->Datas.size() == 1)
        ShowReward(drawn->Datas.front(), {}, YOU_HAVE_RECEIVED, announce);
    else
        ShowRewardList(drawn, ITEMS_RECEIVED, announce);
}

void CallbackEventGacha(const Ptr<ListInventoryDatas>& lInventoryDatas) {
    SSSceneManager::PopUp("ZiVuriPopup_LuckMachineResult", lInventoryDatas);
}

void SendPacket_EventGachaNext(_tagGMEVENT_TYPE eGmEventType) {
    SendRequest(CI_EventGachaNext, eGmEventType);
}

// Moving on to the next turn brings only the machine's new state: no cost and no prize is read.
static void OnResponseEventGachaNext(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sEventGachaData->DecodeData(iPacket);
    Announce(IC_EventGachaNext);
}

void SendPacket_EventSelectHero(int nHSN) {
    SendRequest(CI_EventSelectHero, nHSN);
}

static void OnResponseEventSelectHero(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // A hero that is not in the store changes nothing, but the page still hears the reply. One
    // that is found gets locked, and its number is kept as the event's hero.
    if (auto hero = UserData::dHeroDatas->GetData(iPacket.Decode4())) {
        hero->Lock = 1;
        UserData::sCharacterData->EventHeroSN = hero->HSN;
    }
    Announce(IC_EventSelectHero);
}

void SendPacket_EventTarrowPassReward(SeasonPassRules::Track track) {
    SendRequest(CI_EventTarrowPassReward, track);
}

static void OnResponseEventTarrowPassReward(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sEventTarrowPassData->DecodeData(iPacket);
    // An unknown prize skips the popup only; the pass is already updated, and the page is told all
    // the same.
    if (auto prize = TakePrize(iPacket)) ShowPrize(*prize);
    Announce(IC_EventTarrowPassReward);
}

void SendPacket_EventItemDraw() {
    SendRequest(CI_ItemDraw);
}

/// The page shows the prize itself.
static void OnResponse_EventItemDraw(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    CharacterData& me = *UserData::sCharacterData;
    me.lItemDrawDatas->DecodeData(iPacket);
    me.ItemDrawTime = iPacket.Decode4();
    // The call is made for its effect, which is to take the goods from the packet; its result only
    // tells whether the item was known.
    if (!TakePrize(iPacket)) return;

    // The reminder is set after the new draw time has been stored.
    UtilFunction::SetItemDrawPush();
    Announce(IC_ItemDraw);
}

void SendPacket_EventHappyTime(int nSelect) {
    SendRequest(CI_HappyTime, nSelect);
}

static void OnResponse_EventHappyTime(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The gift is read for display only. It is not put into the inventory, since it waits in the
    // mail.
    auto gift = Read<InventoryData>(iPacket);
    UserData::sCharacterData->dHappyTimeDatas->DecodeData(iPacket);
    // The reply brings no number of mails, so the indicator is set to 1, not counted up. The event
    // for it is raised at the end, when the value is in place.
    UserData::sIndicatorData->MailCount = 1;
    ShowReward(gift, {}, YOU_HAVE_RECEIVED);
    Announce(IC_HappyTime);
    UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
}

void SendPacket_EventValue(const EventValueData& sEventValueData) {
    SendRequest(CI_UpdateEventValue, sEventValueData);
}

static void OnResponse_UpdateEventValue(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The reply holds one value, which is put into the store without touching the decoding of a
    // whole list.
    UserData::mEventValueDatas->SetData(Read<EventValueData>(iPacket));
    Announce(IC_UpdateEventValue);
}

static const PacketFamily s_eventGames([] {
    AddPacketHandler(IC_MiniGame_Result, OnResponseMiniGameResult);
    AddPacketHandler(IC_CapsuleMachine, OnResponseCapsuleMachine);
    AddPacketHandler(IC_EventGacha, OnResponseEventGacha);
    AddPacketHandler(IC_EventGachaNext, OnResponseEventGachaNext);
    AddPacketHandler(IC_EventSelectHero, OnResponseEventSelectHero);
    AddPacketHandler(IC_EventTarrowPassReward, OnResponseEventTarrowPassReward);
    AddPacketHandler(IC_ItemDraw, OnResponse_EventItemDraw);
    AddPacketHandler(IC_HappyTime, OnResponse_EventHappyTime);
    AddPacketHandler(IC_UpdateEventValue, OnResponse_UpdateEventValue);
});

}  // namespace NetworkManager
