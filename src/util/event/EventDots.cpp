/*
 * Tells for each event whether the player has something to claim, buy or play there. A page of
 * quests typically asks first whether its event is on and then runs its blocks of numbers through
 * CanClaimAny, CanClaim and OpenCounter, which finds a quest's counter and finished mark. Games
 * look at tickets and saved progress, shops at prices and purchases. The checks whose names end in
 * `Visible` serve EventCalendar, which decides by them whether an event runs.
 */
#include "util/event/EventDots.h"

#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "util/event/EventBlocks.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventDays.h"
#include "util/event/EventRounds.h"
#include "util/event/GameRules.h"
#include "util/event/Packs.h"
#include "util/event/SeasonPassRules.h"
#include "util/event/Tournament.h"
#include "util/item/Price.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestGates.h"
#include "util/quest/QuestRules.h"
#include "util/shop/Purchases.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

namespace NetworkManager {

// A flag that is set silences its shop in CheckEvent_Shop until ResetEventShop clears all four.
// Another such shop needs its flag both in WasShopVisited and in ResetEventShop.
UserValue<bool> isShowValentinedayShop, isShowWhitedayShop, isShowSummerShop, isShowTournamentShop;

namespace {

using GM = _tagGMEVENT_TYPE;
using namespace EventBlocks;

Ptr<GMEventData> Running(GM kind) {
    return UserData::lGMEventDatas->GetData(kind);
}

int Held(int item) {
    return InventoryDatas::GetAmountByItemID(item);
}

/// The third value of an event is the item that it is played with.
bool HoldsTicketOf(GM kind) {
    auto event = Running(kind);
    return event && Held(event->nValue3) > 0;
}

DataQuest_Achievement::Quest EventQuest(int index) {
    return DataQuest_Achievement::Instance()->FindResource(index);
}

/// The counter of a quest that exists and is not finished, or empty.
Ptr<QuestValueData> OpenCounter(const DataQuest_Achievement::Quest& quest) {
    if (!quest) return {};
    // Counter and finished mark must come from the same pair of stores, or a daily quest would be
    // judged by a lasting record. Quests of every type but DAILY_QUEST go to `once`.
    auto stores = quest->Type() == _tagQUESTTYPE::DAILY_QUEST ? ThisPlayer().daily : ThisPlayer().once;
    auto counter = stores.counters.GetOrAddData(quest->sValueKey);
    return stores.finished.GetData(quest->excelData.index) ? nullptr : counter;
}

bool CanClaim(int index) {
    auto quest = EventQuest(index);
    auto counter = OpenCounter(quest);
    return counter && counter->Count >= quest->excelData.require;
}

// Both ends of a block belong to it, so {80310, 80315} asks six quests. A number without a quest
// yields an empty counter and is passed over, so blocks may have gaps.
bool CanClaimAny(std::span<const QuestBlock> blocks) {
    for (auto [first, last] : blocks)
        for (int index = first; index <= last; ++index)
            if (CanClaim(index)) return true;
    return false;
}
// Lets single blocks be listed as arguments. The constraint keeps arrays such as HARVEST, and the
// std::array made here, out of this template, so they reach the span version instead of calling
// this one again. The temporary array lives until that call returns.
template <std::same_as<QuestBlock>... Blocks>
bool CanClaimAny(const Blocks&... blocks) {
    return CanClaimAny(std::array{blocks...});
}

bool IsFinishedOnce(int quest) {
    return UserData::dOnceQuestDatas->GetData(quest) != nullptr;
}

int TimesBought(int product) {
    auto bought = UserData::dShopBuyDatas->GetData(product);
    return bought ? bought->nBuyAmount : 0;
}

bool CanAfford(const StructResource::stDataItem_shop& product) {
    return HasEnoughFor({product.money_type, product.price});
}

bool WasShopVisited(GM kind) {
    return (kind == GM::EVENTPAGE_VALENTINEDAY && isShowValentinedayShop) ||
           (kind == GM::EVENTPAGE_WHITEDAY && isShowWhitedayShop) ||
           (kind == GM::EVENTPAGE_SUMMER_SHOP && isShowSummerShop) ||
           (kind == GM::EVENTPAGE_TOURNAMENT_SHOP && isShowTournamentShop);
}

bool IsGrowUpOpen() {
    return UtilFunction::IsStageCleared(Tuning("c_event_journey_of_growth_open"));
}

}  // namespace

bool CheckEvent_QuestArray(const std::vector<int>& aQuestIndex) {
    return std::ranges::any_of(aQuestIndex, CanClaim);
}

bool Check_OptionQuest() {
    // True until ChangeName is other than 0 and the password counter has reached 1; one of the two
    // alone does not end it.
    return UserData::sOptionData->ChangeName == 0 ||
           UserData::dOnceQuestValueDatas->GetCount(QuestValueKey(_tagQUESTCATEGORY::CHANGE_PASSWORD)) < 1;
}

bool CheckEvent_Page(_tagEVENT_TYPE nEventType) {
    GM kind = GetScheduledKind(nEventType);
    if (!Running(kind)) return false;
    return HoldsTicketOf(kind) || std::ranges::any_of(EventRounds::QuestsOf(kind), [](auto& quest) {
               return CanClaim(quest->excelData.index);
           });
}

// Gifts and games.

bool CheckEvent_GoodLock() {
    auto step = UserData::sCharacterData->lItemDrawDatas->GetCurrentData();
    return step && step->nValue == 0;
}

bool CheckEvent_HappyTime() {
    const HappyTimeDatas& gifts = *UserData::sCharacterData->dHappyTimeDatas;
    return !HappyTimeRules::IsTaken(gifts, HappyTimeRules::CurrentSlot()) ||
           HappyTimeRules::IsBonusDue(gifts);
}

bool CheckEvent_CapsuleMachine() {
    auto event = Running(GM::EVENTPAGE_CAPSULEMACHINE);
    // ENTRIES in EventCalendar demands the same four values for this event, so the two numbers
    // have to change together.
    if (!event || !event->HasValues(4)) return false;
    if (CanClaim(CapsuleRules::DAILY_QUEST)) return true;

    const CapsuleMachineData& record = *UserData::sCapsuleMachineData;
    int spent = UserData::dOnceQuestValueDatas->GetCount(QuestValueKey(_tagQUESTCATEGORY::CRYSTAL_USE_TOTAL));
    // From here on a draw must be left and also a machine with prizes; a draw with every machine
    // empty gives no dot.
    if (!CapsuleRules::HasDraw(record, spent)) return false;
    for (int machine = 1; machine <= CapsuleRules::MACHINES; ++machine)
        if (!CapsuleRules::PrizesLeft(*event, record, machine).empty()) return true;
    return false;
}

bool CheckEvent_EventGacha(_tagGMEVENT_TYPE eGMEventType) {
    if (eGMEventType != GM::EVENTPAGE_EVENTGACHA && eGMEventType != GM::EVENTPAGE_EVENTGACHA_STORY)
        return false;
    const EventGachaData& machine = *UserData::sEventGachaData;
    // The ticket is needed in either case. While nFlow is 0 the pool is not asked at all; after
    // that it must have something left.
    return HoldsTicketOf(eGMEventType) && (machine.nFlow == 0 || LuckPool::Of(machine).left > 0);
}

bool CheckEvent_Bingo() {
    // With 4 pieces earned and 3 on record one is still to be taken, and the dot shows; equal
    // numbers hide it.
    return Running(GM::EVENTPAGE_BINGO) && BingoRules::PiecesOf(*UserData::dDailyQuestValueDatas).earned >
                                               UserData::sEventBingoData->dPieceDatas->Datas.Count();
}

bool CheckEvent_Marble() {
    return HoldsTicketOf(GM::EVENTPAGE_MARBLE);
}

bool CheckEvent_TreasureHunt() {
    auto event = Running(GM::EVENTPAGE_TREASURE_HUNT);
    return event && (Held(event->nValue3) >= Tuning("c_treasure_start_item_amount") ||
                     UserData::sEventTreasureHuntData->nAmplification > 0);
}

bool CheckEvent_Snow() {
    return HoldsTicketOf(GM::EVENTPAGE_SNOW);
}

bool CheckEvent_Tournament() {
    if (!Running(GM::EVENTPAGE_TOURNAMENT) || Held(Tournament::BALLOT) < 1) return false;
    int end = 0;
    int match = UtilFunction::GetEventTournamentMatchOrder(end);
    // In match 7 the order cannot rise further, so only the remaining time tells whether the
    // tournament is still on. The call before has filled `end`.
    return match < EventDays::TournamentMatch::FINAL || UtilFunction::GetRemainTime(end) > 0;
}

// Pages of quests.

bool CheckEvent_7DaysLogin() {
    return Running(GM::EVENTPAGE_7DAYS_LOGIN) && CanClaimAny(SEVEN_DAYS);
}

bool CheckEvent_Arena() {
    return Running(GM::EVENTPAGE_ARENA) && CanClaimAny(ARENA_BOXES, ARENA_FIGHTS);
}

bool CheckEvent_Awakening() {
    return Running(GM::EVENTPAGE_AWAKENING) && CanClaimAny(AWAKENING);
}

bool CheckEvent_Chuseok() {
    return Running(GM::EVENTPAGE_CHUSEOK) && CanClaimAny(HARVEST);
}

bool CheckEvent_ConnectedShop() {
    constexpr int FIRST_QUEST = 81401, LAST_QUEST = 81480, POINTS = 909035;
    if (!Running(GM::EVENTPAGE_CONNECTED_SHOP)) return false;
    QuestPlayer player = ThisPlayer();
    // Progress here is the amount of an item held and not a quest counter, which is why CanClaim
    // is not used. Each quest compares its `require` with the whole amount: 120 points are enough
    // for a quest that asks 50 and for one that asks 100.
    int points = Held(POINTS);
    for (int index = FIRST_QUEST; index <= LAST_QUEST; ++index) {
        auto quest = EventQuest(index);
        if (!quest || quest->Category() != _tagQUESTCATEGORY::CONNECTED_SHOP_POINT || IsFinishedOnce(index))
            continue;
        if (QuestRules::FollowsAnyFinished(player, *quest) && points >= quest->excelData.require) return true;
    }
    return false;
}

bool CheckEvent_FairyReward() {
    return Running(GM::EVENTPAGE_FAIRYREWARD) && CanClaimAny(FAIRIES);
}

int FirstHeroPieceQuestOfToday() {
    constexpr int FIRST_BY_WEEKDAY[] = {80630, 80570, 80580, 80590, 80600, 80610, 80620};
    // Weekday has to give 0 to 6 here. A 1 picks 80570, and CheckEvent_GetHeroPiece then asks
    // 80570 to 80573.
    return FIRST_BY_WEEKDAY[Seasons::Weekday(UtilFunction::GetNowGmTimeSecond())];
}

bool CheckEvent_GetHeroPiece() {
    int first = FirstHeroPieceQuestOfToday();
    return Running(GM::EVENTPAGE_GET_HEROPIECE) && CanClaimAny(QuestBlock{first, first + 3});
}

bool CheckEvent_GradeUp6_2() {
    // The event goes by a rule and has no scheduled kind in EventCalendar, so isEventCondition has
    // to answer instead of Running.
    return isEventCondition(_tagEVENT_TYPE::EVENT_GRADEUP6_2) && CanClaimAny(SIX_STARS);
}

bool CheckEvent_GrowUp() {
    return IsGrowUpOpen() && nEventGrowUpQuestClearCount > 0;
}

bool CheckEvent_GuildSubjugation() {
    return Running(GM::EVENTPAGE_GUILDSUBJUGAION) && CanClaimAny(GUILD_DUNGEONS, GUILD_WINS);
}

bool CheckEvent_HappyNewYear() {
    return Running(GM::EVENTPAGE_SPECIALWEEK) && CanClaimAny(LANTERNS);
}

bool CheckEvent_HeroMixMaster() {
    return isEventCondition(_tagEVENT_TYPE::EVENT_HEROMIXMASTER) && CanClaimAny(FUSION);
}

bool CheckEvent_Jewel() {
    constexpr GM KIND = GM::EVENTPAGE_KNIGHT_OF_THE_ROUND_TABLE;
    return Running(KIND) && (CanClaimAny(JEWELS) || HoldsTicketOf(KIND));
}

bool CheckEvent_NewYear() {
    return Running(GM::EVENTPAGE_NEWYEAR) && CanClaimAny(CHOSEN_HERO);
}

bool CheckEvent_RunArthur() {
    auto event = Running(GM::EVENTPAGE_RUNARTHUR);
    if (!event) return false;
    auto march = std::ranges::find(MARCHES, event->nValue1, &EventBlocks::March::hero);
    // A hero without a march of his own falls back to the first, that of 9201. With 9515 the
    // quests asked are 89890 to 89892 and 89900 to 89999.
    if (march == std::end(MARCHES)) march = MARCHES;
    return CanClaimAny(march->daily, march->miles);
}

bool CheckEvent_RuneBonus() {
    return Running(GM::EVENTPAGE_RUNEBONUS) && CanClaimAny(RUNES_TODAY, RUNES_IN_ALL);
}

bool CheckEvent_RuneChristmas() {
    return Running(GM::EVENTPAGE_RUNECHRISTMAS) && CanClaimAny(SPENT_TODAY, SPENT_IN_ALL);
}

bool CheckEvent_SecretShop() {
    auto event = Running(GM::EVENTPAGE_SECRETSHOP);
    return event && event->HasValues(1) && CanClaimAny(SECRET_SHOP);
}

bool CheckEvent_Silver() {
    return Running(GM::EVENTPAGE_SILVER) && CanClaimAny(EARNED_TODAY, EARNED_IN_ALL);
}

bool CheckEvent_Tower() {
    return isEventCondition(_tagEVENT_TYPE::EVENT_TOWER) && CanClaimAny(TOWER);
}

// Passes and packs.

bool CheckEvent_TarrowPass() {
    // At the last level the quest count no longer raises the dot, but a reward to claim still
    // does.
    return (nTarrowPassQuestClearCount > 0 && !SeasonPassRules::IsAtLastLevel()) ||
           SeasonPassRules::HasRewardToClaim();
}

int CheckEvent_TowerPack() {
    constexpr auto POINTS = _tagQUESTCATEGORY::TOWER_CLEAR_POINT;
    if (!Running(GM::EVENTPAGE_TOWER_PACK)) return 0;
    int points = UserData::dOnceQuestValueDatas->GetOrAddData(QuestValueKey(POINTS))->Count;
    auto hasReward = [points](int track) {
        for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator(track)) {
            auto& row = quest.excelData;
            if (row.category != track || quest.Type() != _tagQUESTTYPE::MONTHLY_QUEST || points < row.require)
                continue;
            // A finished mark counts until its ResetDate has passed, and then the reward is open
            // again. OpenCounter takes any mark as final, so CanClaim would miss this.
            auto finished = UserData::dOnceQuestDatas->GetData(row.index);
            if (!finished || finished->ResetDate < UtilFunction::GetNowGmTimeSecond()) return true;
        }
        return false;
    };
    // The category number of the points serves as the first track; the paid track is asked only
    // after a purchase. Both are measured by the same points.
    return hasReward(static_cast<int>(POINTS)) ||
           (TimesBought(Packs::TOWER_PRODUCT) > 0 && hasReward(Packs::TOWER_PAID_TRACK));
}

int CheckEvent_StageClearPack(int nMode) {
    // Here `nMode` is 1 for the first pack and anything else for the second, unlike in
    // CheckEvent_StageClearPack_Visible, which takes the event number found in `event_check`.
    auto& pack = nMode == 1 ? Packs::FIRST_STAGE_CLEAR : Packs::SECOND_STAGE_CLEAR;
    if (Held(pack.item) == 0) return 0;
    QuestPlayer player = ThisPlayer();
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.excelData.event_check == static_cast<int>(pack.event) && Packs::CanClaim(player, quest))
            return 1;
    return 0;
}

// Shops.

bool CheckEvent_SantaGift() {
    if (!Running(GM::EVENTPAGE_RIFTEVENT)) return false;
    for (int id : {100000, 100001}) {
        auto gift = DataItem_shop::Instance()->FindResource(id);
        if (gift && !IsSoldOut(gift->excelData) && CanAfford(gift->excelData)) return true;
    }
    return false;
}

bool CheckEvent_Shop(_tagGMEVENT_TYPE sGMEventType) {
    auto event = Running(sGMEventType);
    if (!event || WasShopVisited(sGMEventType)) return false;
    int currency = event->nValue2;
    // The tournament's shop takes two currencies. For the others both variables are the same, so
    // the second comparison changes nothing.
    int otherCurrency = sGMEventType == GM::EVENTPAGE_TOURNAMENT_SHOP ? event->nValue1 : currency;
    for (auto& row : DataItem_shop::Instance()->GetResEnumerator()) {
        auto& product = row.excelData;
        if (product.money_type != currency && product.money_type != otherCurrency) continue;
        if (!IsSoldOut(product) && CanAfford(product)) return true;
    }
    return false;
}

void ResetEventShop() {
    for (auto* visited :
         {&isShowValentinedayShop, &isShowWhitedayShop, &isShowSummerShop, &isShowTournamentShop})
        *visited = false;
}

// What is left.

bool CheckEvent_7DaysVisible() {
    if (!Running(GM::EVENTPAGE_7DAYS_LOGIN)) return false;
    // A quest must have been counted at least once and be unfinished, so the event stays hidden
    // before the first count and again when all seven are finished.
    for (int index = SEVEN_DAYS.first; index <= SEVEN_DAYS.last; ++index)
        if (auto counter = OpenCounter(EventQuest(index)); counter && counter->Count > 0) return true;
    return false;
}

int CheckEvent_GrowUpVisible() {
    if (!IsGrowUpOpen()) return 0;
    QuestPlayer player = ThisPlayer();
    int open = 0;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        if (quest.excelData.event_check != static_cast<int>(GM::EVENTPAGE_GROWUP)) continue;
        // This call comes before the finished test and the loop has no early return, so each quest
        // of the event gets it, finished ones too. `open` grows by 1 for each unfinished one.
        SetForceQuestValueData(quest.Category(), quest.sValueKey);
        open += !player.HasFinished(quest);
    }
    return open;
}

int CheckEvent_StageClearPack_Visible(int nMode) {
    QuestPlayer player = ThisPlayer();
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.excelData.event_check == nMode && !player.HasFinished(quest)) return 1;
    return 0;
}

}  // namespace NetworkManager
