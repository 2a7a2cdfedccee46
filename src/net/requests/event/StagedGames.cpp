/*
 * Plays the event games that go on over several moves: bingo, the dice, the snow and the treasure
 * hunt. The server settles each move, and the reply replaces the game's stored state before the
 * page hears of it. Where the page plays out a move, a refusal is announced as well, with its
 * code. The tickets for such moves are taken from the inventory here, so the stored count follows
 * without another reply. The reads in a handler follow the packet and cannot change places.
 */
#include "net/requests/event/StagedGames.h"

#include "data/RowOf.h"
#include "framework/UtilEventManager.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventSnowData.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "state/item/ItemStore.h"
#include "util/event/GameRules.h"
#include "util/item/GetItemPopups.h"
#include "util/stage/Seasons.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// Tells the page of a refusal too, with the code in the event, so that a page waiting for its move
// gets an answer in either case.
static bool RefusesMove(InPacket& iPacket, PacketProtocol::EINTERCLIENT reply) {
    int nResult = ReadResult(iPacket);
    if (nResult != 0) Announce(reply, nResult);
    return nResult != 0;
}

static void AnnounceMove(PacketProtocol::EINTERCLIENT reply, const Value& outcome) {
    UtilEventManager::hitCheckPacketResponse(reply, 0, List{outcome});
}

/// These replies do not tell of their cost. The event may have ended while they were under way.
static void SpendEventTickets(_tagGMEVENT_TYPE kind, int amount) {
    auto event = UserData::lGMEventDatas->GetData(kind);
    // The event is looked up by its kind first, and then by the type number of each event in the
    // list. If neither finds it, or none of its tickets are held, nothing is taken.
    if (!event)
        event = FirstWith(UserData::lGMEventDatas->Datas, &GMEventData::nType, static_cast<int>(kind));
    auto held = event ? UserData::dInventoryDatas->GetDataByItemID(event->nValue3) : nullptr;
    if (!held) return;
    // The amount is written into a copy, because the stack that is held must not change before
    // `UseData` takes from it. With 10 held and a cost of 3, the copy says 3 and the stack still
    // says 10.
    auto cost = held->Clone();
    cost->Amount = amount;
    UserData::dInventoryDatas->UseData(cost);
}

void ShowRewards(const Ptr<ListInventoryDatas>& rewards, std::function<void()> then) {
    // Calling an empty `std::function` throws, so a missing one is replaced by one that does
    // nothing. With no rewards it runs at once, otherwise from the popup's callback.
    if (!then) then = [] {};
    if (rewards->Datas.empty()) return then();
    auto closed = [then](SSController&) { then(); };
    if (rewards->Datas.size() == 1) return ShowReward(rewards->Datas.front(), {}, YOU_HAVE_RECEIVED, closed);
    ShowRewardList(rewards, ITEMS_DRAWN, closed);
}

void SendPacket_EventBingo(bool takesAll) {
    SendRequest(CI_EventBingo, int{takesAll});
}

static void OnResponseEventBingo(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sEventBingoData->DecodeData(iPacket);
    auto rewards = TakeGains(iPacket);
    // Heroes are added to the same list as the items, so one popup shows both. The page hears of
    // the reply only after that.
    AppendHeroEntries(*rewards, *TakeHeroes(iPacket), 0);
    ShowRewards(rewards, [] { Announce(IC_EventBingo); });
}

void SendPacket_EventMarble(bool isAuto, bool isEven, bool isOdd) {
    SendRequest(CI_EventMarble, int{isAuto}, int{isEven}, int{isOdd});
}

static void OnResponseEventMarble(InPacket& iPacket) {
    if (RefusesMove(iPacket, IC_EventMarble)) return;
    auto roll = New<DiceRoll>();
    roll->isAuto = iPacket.Decode4() > 0;
    roll->face = iPacket.Decode4();
    // The landing is kept on the board: -1 becomes 0, and anything beyond `FINISH` becomes
    // `FINISH`.
    roll->landing = std::clamp(iPacket.Decode4(), 0, DiceRules::FINISH);
    UserData::sEventMarbleData->DecodeData(iPacket);
    SpendEventTickets(_tagGMEVENT_TYPE::EVENTPAGE_MARBLE, 1);
    // Without a known item the prize stays as it was created, and no stack is read.
    if (auto item = RowOf<DataItem_Item>(iPacket.Decode4())) roll->prize = TakeGoods(iPacket, *item);
    AnnounceMove(IC_EventMarble, roll);
}

void SendPacket_EventSnow(const SnowRules::Batch& batch, int nLastRequire) {
    SendRequest(CI_EventSnow, batch.seed, batch.count, batch.damage, batch.criticalCount,
                batch.criticalDamage, nLastRequire, int{batch.isPower});
}

static void OnResponseEventSnow(InPacket& iPacket) {
    if (RefusesMove(iPacket, IC_EventSnow)) return;
    auto hits = New<SnowHits>();
    hits->afterScore = iPacket.Decode4();
    hits->afterCriticalScore = iPacket.Decode4();
    // The number of throws is read into a variable of its own because C++ does not fix the order
    // in which the two sides of a product are evaluated. Two reads within one product could come
    // out swapped.
    int throws = iPacket.Decode4();
    SpendEventTickets(_tagGMEVENT_TYPE::EVENTPAGE_SNOW, throws * SnowRules::CostOf(iPacket.Decode4() > 0));
    UserData::sEventSnowData->DecodeData(iPacket);
    // The player's own line in the ranking takes the new total right away, if there is such a
    // line.
    if (auto own = UserData::sEventSnowRankingDataCollection->GetEventSnowMyRankingData())
        own->nScore = UserData::sEventSnowData->nTotalScore;  // the rank is the server's to tell
    // The page gets a deep copy, which later changes to the item itself do not reach.
    hits->item = CopyDeep(TakeGain(iPacket));
    // Here the heroes come before the gains, the other way round than in the bingo reply.
    auto heroes = TakeHeroes(iPacket);
    auto rewards = TakeGains(iPacket);
    AppendHeroEntries(*rewards, *heroes, 0);
    // Nothing is passed to run afterwards, so the page hears of its hits at once and does not wait
    // for the popup to close.
    ShowRewards(rewards);
    AnnounceMove(IC_EventSnow, hits);
}

void SendPacket_EventSnowReset() {
    SendRequest(CI_EventSnowReset);
}

static void OnResponseEventSnowReset(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    EventSnowData& snow = *UserData::sEventSnowData;
    snow.DecodeData(iPacket);
    // A reply without a season gets the one that is running now.
    if (snow.nSeason == 0) snow.nSeason = UtilFunction::GetThrowEventSeason();
    // A stack whose item is unknown is read but not stored.
    if (auto stack = Read<InventoryData>(iPacket); stack->itemBaseData)
        UserData::dInventoryDatas->SetData(stack);
    Announce(IC_EventSnowReset);
}

void SendPacket_EventSnowRanking() {
    SendRequest(CI_EventSnowRanking, UserData::sCharacterData->GuildSN);
}

static void OnResponseEventSnowRanking(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sEventSnowRankingDataCollection->DecodeData(iPacket);
    Announce(IC_EventSnowRanking);
}

void SendPacket_EventTreasureHunt_1st(int nAmplification, const ValueDatas& bridges) {
    SendRequest(CI_EventTreasureHunt_1st, nAmplification, bridges);
}

static void OnResponseEventTreasureHunt_1st(InPacket& iPacket) {
    if (RefusesMove(iPacket, IC_EventTreasureHunt_1st)) return;
    EventTreasureHuntData& hunt = *UserData::sEventTreasureHuntData;
    hunt.DecodeData(iPacket);
    // The price depends on the amplification just decoded, so the reply must be read first. An
    // amplification of 3 with a start amount of 2 takes 6 tickets.
    SpendEventTickets(_tagGMEVENT_TYPE::EVENTPAGE_TREASURE_HUNT,
                      hunt.nAmplification * Tuning("c_treasure_start_item_amount"));
    Announce(IC_EventTreasureHunt_1st);
}

void SendPacket_EventTreasureHunt_2nd(int firstLane, int secondLane) {
    SendRequest(CI_EventTreasureHunt_2nd, firstLane, secondLane);
}

static void OnResponseEventTreasureHunt_2nd(InPacket& iPacket) {
    // A refusal leaves the hunt as it stands. Once the second step is accepted the hunt is over,
    // and its state is emptied before the winnings are read.
    if (RefusesMove(iPacket, IC_EventTreasureHunt_2nd)) return;
    *UserData::sEventTreasureHuntData = {};
    auto won = TakeGains(iPacket);
    // The heroes are taken from the packet, but only the gains are handed to the page.
    TakeHeroes(iPacket);
    AnnounceMove(IC_EventTreasureHunt_2nd, won);
}

static const PacketFamily s_stagedGames([] {
    AddPacketHandler(IC_EventBingo, OnResponseEventBingo);
    AddPacketHandler(IC_EventMarble, OnResponseEventMarble);
    AddPacketHandler(IC_EventSnow, OnResponseEventSnow);
    AddPacketHandler(IC_EventSnowReset, OnResponseEventSnowReset);
    AddPacketHandler(IC_EventSnowRanking, OnResponseEventSnowRanking);
    AddPacketHandler(IC_EventTreasureHunt_1st, OnResponseEventTreasureHunt_1st);
    AddPacketHandler(IC_EventTreasureHunt_2nd, OnResponseEventTreasureHunt_2nd);
});

}  // namespace NetworkManager
