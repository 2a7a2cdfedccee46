/*
 * Answers until when an event runs by looking up its type in one table, ENTRIES, where each event
 * has either a scheduled kind or a rule function. GetEventExpireTime calls the rule or reads the
 * schedule, and isEventCondition compares the result with the clock, so an end that has passed
 * counts like 0. Some rules ask the quest checks of EventDots whether anything is left to do;
 * those checks must not ask isEventCondition about the same event, or the two would call each
 * other without end.
 */
#include "util/event/EventCalendar.h"

#include "data/quest/QuestValueKey.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/item/InventoryData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/AwakenOffers.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "util/event/EventDots.h"
#include "util/event/Packs.h"
#include "util/shop/Purchases.h"
#include "util/stage/StageQueries.h"

namespace EventCalendar {
namespace {

using enum _tagEVENT_TYPE;
using enum _tagGMEVENT_TYPE;
using UserData::sCharacterData;
using UtilFunction::GetNowGmTimeSecond;

// Each answers when its event ends, or 0 when it does not run.

int FarAhead() {
    // Stands for an event without an end of its own. The cap keeps the sum within an int: near the
    // top of the range the result is INT32_MAX instead of an overflow.
    int now = GetNowGmTimeSecond();
    return now + std::min(999 * A_DAY, INT32_MAX - now);
}

/// The first `neededValues` of its four values must be given.
int ScheduledEnd(_tagGMEVENT_TYPE kind, int neededValues = 0) {
    auto event = UserData::lGMEventDatas->GetData(kind);
    // The end is handed on even if it has passed, since isEventCondition compares it with the
    // clock. Too few values count as no event at all.
    return event && event->HasValues(neededValues) ? event->nEndDate : 0;
}

/// For an event that the account has from one day of its age until another.
int EndByAge(std::optional<int> firstDay, int endDay) {
    // The first day is included and the last is not. With 6 and 67, an account five days old gets
    // 0, one ten days old gets its RegDate plus 67 days, and one exactly 67 days old gets 0 again.
    // An empty `firstDay` sets no lower limit.
    int age = GetNowGmTimeSecond() - sCharacterData->RegDate;
    if ((firstDay && age < *firstDay * A_DAY) || age >= endDay * A_DAY) return 0;
    return sCharacterData->RegDate + endDay * A_DAY;
}

// The events for beginners have changed twice; an account keeps those with which it began.
bool HasOldBeginnerEvents() {
    return sCharacterData->RegDate < Tuning("c_newbie_quest_1_2_end_date");
}
bool GetsThemAllAtOnce() {
    return sCharacterData->RegDate >= Tuning("c_newbie_quest_2_3_open_time");
}

int SixStarsEnd() {
    return HasOldBeginnerEvents() ? EndByAge({}, 30) : 0;
}

int TowerEventEnd() {
    // The newer accounts have it from their first day for 60 days; the others wait until day 6 and
    // then keep it for 61 days, until day 67.
    return GetsThemAllAtOnce() ? EndByAge({}, 60) : EndByAge(6, 67);
}

int MixMasterEnd() {
    if (!HasOldBeginnerEvents()) return 0;
    return GetsThemAllAtOnce() ? EndByAge({}, 60) : EndByAge(13, 74);
}

int ConsecutiveLoginEnd() {
    constexpr int GIFTS = 5;
    auto event = UserData::lGMEventDatas->GetData(EVENTPAGE_CONSECUTIVE_LOGIN);
    if (!HasOldBeginnerEvents() || !event || !event->HasValues(1)) return 0;
    // The character must be enrolled in this very event: its recorded id has to equal the event's
    // first value.
    if (sCharacterData->ConsecutiveLoginEventID != event->nValue1) return 0;
    auto logins =
        UserData::dOnceQuestValueDatas->GetOrAddData(QuestValueKey(_tagQUESTCATEGORY::CONSECUTIVE_LOGIN));
    // Once Flow has reached 5, only m_isShowConsecutiveLoginEvent above 0 keeps the page.
    return logins->Flow < GIFTS || UserData::m_isShowConsecutiveLoginEvent > 0 ? event->nEndDate : 0;
}

int WelcomeBackEnd() {
    constexpr int GIFTS = 3;
    int end = sCharacterData->WelcomBackEventExpireTime;
    if (end <= GetNowGmTimeSecond()) return 0;
    auto logins = UserData::dOnceQuestValueDatas->GetOrAddData(
        QuestValueKey(_tagQUESTCATEGORY::TOTAL_LOGIN_WELCOMBACK));
    // A count of 3 still keeps the page open; it closes at 4.
    return logins->Count > GIFTS ? 0 : end;
}

int GrowUpEnd() {
    // CheckEvent_GrowUpVisible counts the unfinished quests and also calls SetForceQuestValueData
    // for each quest of the event, so it is asked only when the event is scheduled. With the last
    // quest finished the event is gone.
    bool runs =
        UserData::lGMEventDatas->GetData(EVENTPAGE_GROWUP) && NetworkManager::CheckEvent_GrowUpVisible() > 0;
    return runs ? FarAhead() : 0;
}

int SevenDaysEnd() {
    return NetworkManager::CheckEvent_7DaysVisible() ? FarAhead() : 0;
}

int ClearPackEnd(const Packs::StageClear& pack) {
    // All four must hold, and the search through the quest table comes last, behind the cheaper
    // tests. The pack disappears when its last quest is finished, whatever the stage and the item
    // say.
    bool runs = Tuning("c_adventure_clear_pack_sale_start") < sCharacterData->RegDate &&
                UtilFunction::IsStageCleared(pack.stage) &&
                InventoryDatas::GetAmountByItemID(pack.item) > 0 &&
                NetworkManager::CheckEvent_StageClearPack_Visible(static_cast<int>(pack.event)) > 0;
    return runs ? FarAhead() : 0;
}
int FirstClearPackEnd() {
    return ClearPackEnd(Packs::FIRST_STAGE_CLEAR);
}
int SecondClearPackEnd() {
    return ClearPackEnd(Packs::SECOND_STAGE_CLEAR);
}

int TowerPackEnd() {
    int end = ScheduledEnd(EVENTPAGE_TOWER_PACK);
    if (end == 0) return 0;
    auto tower = DataStage_AreaBase::Instance()->GetResource(_tagDEFAULT::TOWER_ROOT_INDEX);
    auto pack = DataItem_shop::Instance()->GetResource(Packs::TOWER_PRODUCT);
    if (!tower || !pack) return 0;
    // A `gate` below 1 means that no stage has to be cleared first.
    int gate = tower->excelData.prev_stage;
    bool isOffered = (gate < 1 || UtilFunction::IsStageCleared(gate)) &&
                     pack->excelData.exposelimit_stage <= sCharacterData->StageClear &&
                     pack->excelData.exposelimit_level <= sCharacterData->GetPlayerLevel();
    return isOffered ? end : 0;
}

bool IsTowerPackSoldOut() {
    auto pack = DataItem_shop::Instance()->GetResource(Packs::TOWER_PRODUCT);
    return pack && IsSoldOut(pack->excelData);
}

// The element is a template argument because a rule in ENTRIES is a plain function pointer without
// parameters; each element thus has a function of its own.
template <int ELEMENT>
int AwakenPackageEnd() {
    auto offer = UserData::dShopBuyDatas->GetData(NetworkManager::GetAwakenPackageShopID(ELEMENT));
    return offer ? offer->nExpireTime : 0;
}

/// An event runs as long as one of the operators' does, or by a rule of its own.
struct Entry {
    // `rule` stays null here, and GetEventExpireTime takes that as the sign to read the schedule.
    constexpr Entry(_tagEVENT_TYPE event, const char* scene, _tagGMEVENT_TYPE scheduled, int values = 0)
        : type(event), page(scene), kind(scheduled), neededValues(values) {}
    constexpr Entry(_tagEVENT_TYPE event, const char* scene, int (*end)())
        : type(event), page(scene), rule(end) {}

    _tagEVENT_TYPE type;
    const char* page;
    _tagGMEVENT_TYPE kind = NONE;
    int neededValues = 0;
    int (*rule)() = nullptr;
};

// The scheduled kind need not resemble the event's type: EVENT_SANTAGIFT runs with
// EVENTPAGE_RIFTEVENT. The number at the end of a row tells how many values the operators must
// have given before the event counts, such as 4 for EVENT_CAPSULEMACHINE.
constexpr Entry ENTRIES[] = {
    {EVENT_LOGIN, "Event_Login", FarAhead},
    {EVENT_LEVEL, "Event_packages", FarAhead},
    {EVENT_ITEMDRAW, "Event_GoodLock", FarAhead},
    {EVENT_HAPPYTIME, "Event_HappyTime", FarAhead},
    {EVENT_GRADEUP6_2, "Event_GradeUp6_2", SixStarsEnd},
    {EVENT_AWAKENING, "Event_Awakening", EVENTPAGE_AWAKENING},
    {EVENT_RUNARTHUR, "Event_RunArthur", EVENTPAGE_RUNARTHUR},
    {EVENT_SILVER, "Event_silver2", EVENTPAGE_SILVER},
    {EVENT_ARENA, "Event_arena", EVENTPAGE_ARENA},
    {EVENT_RUNECHRISTMAS, "Event_runechrismas", EVENTPAGE_RUNECHRISTMAS},
    {EVENT_CAPSULEMACHINE, "Event_capsulemachine", EVENTPAGE_CAPSULEMACHINE, 4},
    {EVENT_TOWER, "Event_tower", TowerEventEnd},
    {EVENT_SANTAGIFT, "Event_SantaGift", EVENTPAGE_RIFTEVENT},
    {EVENT_GACHA, "Event_luck machine", EVENTPAGE_EVENTGACHA, 3},
    {EVENT_GUILDSUBJUGATION, "Event_guildsubjugation", EVENTPAGE_GUILDSUBJUGAION},
    {EVENT_NEWYEAR, "Event_NewYear", EVENTPAGE_NEWYEAR},
    {EVENT_SPECIALWEEK, "Event_daily_check", EVENTPAGE_SPECIALWEEK},
    {EVENT_RUNEBONUS, "Event_RuneBonus", EVENTPAGE_RUNEBONUS},
    {EVENT_VALENTINEDAY, "Event_valentineday", EVENTPAGE_VALENTINEDAY, 2},
    {EVENT_FAIRYREWARD, "Event_Fairyreward", EVENTPAGE_FAIRYREWARD},
    {EVENT_GET_HEROPIECE, "Event_calypso", EVENTPAGE_GET_HEROPIECE},
    {EVENT_WHITEDAY, "Event_whiteday", EVENTPAGE_WHITEDAY, 2},
    {EVENT_BINGO, "Event_bingo", EVENTPAGE_BINGO},
    {EVENT_CONSECUTIVE_LOGIN, "Event_specialgift", ConsecutiveLoginEnd},
    {EVENT_WELCOMEBACK, "Event_return", WelcomeBackEnd},
    {EVENT_HEROMIXMASTER, "Event_combine", MixMasterEnd},
    {EVENT_MARBLE, "Event_marble", EVENTPAGE_MARBLE, 3},
    {EVENT_AWAKEN_WATER_PACKAGE, "Event_awakening_pack", AwakenPackageEnd<1>},
    {EVENT_AWAKEN_FIRE_PACKAGE, "Event_awakening_pack", AwakenPackageEnd<2>},
    {EVENT_AWAKEN_TREE_PACKAGE, "Event_awakening_pack", AwakenPackageEnd<3>},
    {EVENT_AWAKEN_LIGHT_PACKAGE, "Event_awakening_pack", AwakenPackageEnd<4>},
    {EVENT_AWAKEN_DARK_PACKAGE, "Event_awakening_pack", AwakenPackageEnd<5>},
    {EVENT_LIMITED_SALE, "Event_limitedsale", EVENTPAGE_LIMITEDSALE},
    {EVENT_SECRETSHOP, "Event_Secretshop_newyear", EVENTPAGE_SECRETSHOP},
    {EVENT_SUMMER_SHOP, "Event_SummerShop", EVENTPAGE_SUMMER_SHOP, 2},
    {EVENT_CHUSEOK, "Event_Chuseok", EVENTPAGE_CHUSEOK},
    {EVENT_COSTUME_COINS, "Event_costumecoins", FarAhead},
    {EVENT_KNIGHT_OF_THE_ROUND_TABLE, "Event_Jewel", EVENTPAGE_KNIGHT_OF_THE_ROUND_TABLE},
    {EVENT_GACHA_WITH_STORY, "Event_halloween", EVENTPAGE_EVENTGACHA_STORY, 3},
    {EVENT_SNOW, "Event_Summer", EVENTPAGE_SNOW},
    {EVENT_TOURNAMENT, "Event_Tournament", EVENTPAGE_TOURNAMENT},
    {EVENT_TOURNAMENT_SHOP, "Event_TournamentStore", EVENTPAGE_TOURNAMENT_SHOP, 2},
    {EVENT_TREASURE_HUNT, "Event_treasurehunt", EVENTPAGE_TREASURE_HUNT},
    {EVENT_GROWUP, "Event_GrowUp", GrowUpEnd},
    {EVENT_7DAYS_LOGIN, "Event_7DaysLogin", SevenDaysEnd},
    {EVENT_STAGECLEAR_PACK, "Pack_StageClear", FirstClearPackEnd},
    {EVENT_STAGECLEAR_PACK2, "Pack_StageClear_1", SecondClearPackEnd},
    {EVENT_TOWER_PACK, "Pack_Tower", TowerPackEnd},
    {EVENT_CONNECTED_SHOP, "Event_ConnectedShop", EVENTPAGE_CONNECTED_SHOP},
};

const Entry* Find(_tagEVENT_TYPE type) {
    auto entry = std::ranges::find(ENTRIES, type, &Entry::type);
    return entry == std::end(ENTRIES) ? nullptr : entry;
}

}  // namespace
}  // namespace EventCalendar

int NetworkManager::GetEventExpireTime(_tagEVENT_TYPE nEventType, bool isCheckBuyAmount) {
    auto* entry = EventCalendar::Find(nEventType);
    if (!entry) return 0;
    // Only this one pack is checked for being sold out, and only on request, since its rule does
    // not look at purchases.
    if (isCheckBuyAmount && nEventType == _tagEVENT_TYPE::EVENT_TOWER_PACK &&
        EventCalendar::IsTowerPackSoldOut())
        return 0;
    return entry->rule ? entry->rule() : EventCalendar::ScheduledEnd(entry->kind, entry->neededValues);
}

bool NetworkManager::isEventCondition(_tagEVENT_TYPE nEventType, bool isCheckBuyAmount) {
    int now = UtilFunction::GetNowGmTimeSecond();
    // The end second itself no longer belongs to the event.
    return now < GetEventExpireTime(nEventType, isCheckBuyAmount);
}

std::string NetworkManager::GetEventPrefabName(_tagEVENT_TYPE nEventType) {
    auto* entry = EventCalendar::Find(nEventType);
    return entry ? entry->page : "";
}

_tagGMEVENT_TYPE NetworkManager::GetScheduledKind(_tagEVENT_TYPE nEventType) {
    auto* entry = EventCalendar::Find(nEventType);
    // NONE means either an event with a rule or one that is missing from the table.
    return entry ? entry->kind : _tagGMEVENT_TYPE::NONE;
}
