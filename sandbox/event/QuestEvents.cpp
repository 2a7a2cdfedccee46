// The events that are made of quests: their dates, their rounds, and what their claims go by.
#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/event/EventValues.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/shop/ShopData.h"
#include "util/event/EventBlocks.h"
#include "util/event/EventDays.h"
#include "util/event/EventRounds.h"
#include "util/event/Packs.h"
#include "util/hero/HeroChecks.h"

using enum _tagGMEVENT_TYPE;

namespace {

struct RoundsSeen : Record {
    OrderedMap<int, int> startByType;  // of the last round that the player has seen
};
DESCRIBE(RoundsSeen, startByType)

void ForgetCounts(Account& player, _tagGMEVENT_TYPE event) {
    QuestsOf quests(player);
    for (auto& quest : EventRounds::QuestsOf(event)) quests->once.counters.DeleteData(quest->sValueKey);
    if (event == EVENTPAGE_CAPSULEMACHINE)
        OnceCounter(player, _tagQUESTCATEGORY::CRYSTAL_USE_TOTAL).Count = 0;
}

void NoteRounds(Account& player) {
    Ptr<GMEventDatas> events = Events(player);
    for (auto& event : events->Datas) {
        int seen = std::exchange(player.Part<RoundsSeen>().startByType[event->nType], event->nStartDate);
        if (seen == event->nStartDate) continue;
        if (seen != 0) ForgetCounts(player, event->Type());
        EventRounds::Begin({QuestsOf(player)->once.finished, Character(player), SeasonPass(player),
                            player.Part<EventGachaData>(), player.Part<CapsuleMachineData>(),
                            player.Part<EventMarbleData>()},
                           event->Type());
    }
}

}  // namespace

IN_CALENDAR(QuestEvents) {
    constexpr int JEWEL_BOX = 909009, WEEKS_OF_A_MARCH = 12;
    for (auto event :
         {EVENTPAGE_AWAKENING, EVENTPAGE_SILVER, EVENTPAGE_ARENA, EVENTPAGE_RUNECHRISTMAS,
          EVENTPAGE_GUILDSUBJUGAION, EVENTPAGE_NEWYEAR, EVENTPAGE_SPECIALWEEK, EVENTPAGE_RUNEBONUS,
          EVENTPAGE_FAIRYREWARD, EVENTPAGE_GET_HEROPIECE, EVENTPAGE_CHUSEOK})
        calendar.RunInTurn(event);
    calendar.RunInTurn(EVENTPAGE_KNIGHT_OF_THE_ROUND_TABLE).nValue3 = JEWEL_BOX;
    GMEventData& march = calendar.Run(EVENTPAGE_RUNARTHUR, WEEKS_OF_A_MARCH);
    int round = march.nStartDate / (WEEKS_OF_A_MARCH * A_WEEK);
    march.nValue1 = EventBlocks::MARCHES[round % std::ssize(EventBlocks::MARCHES)].hero;
    calendar.Run(EVENTPAGE_GROWUP);
    calendar.Run(EVENTPAGE_TOWER_PACK);
}

/// Before all that counts for the day, which it would wipe out.
ON(NEW_DAY, EventRounds) {
    NoteRounds(player);
}

ON(ADVANCED_SAMPLE, EventRounds) {
    NoteRounds(player);
}

/// Those for beginners go by the age of the account.
CLAIM_RULE(BeginnerEvents) {
    static constexpr struct {
        QuestBlock block;
        int days;
    } EVENTS[] = {{EventBlocks::SIX_STARS, 30}, {EventBlocks::TOWER, 60}, {EventBlocks::FUSION, 60}};
    for (auto [block, days] : EVENTS)
        if (quest.excelData.index >= block.first && quest.excelData.index <= block.last &&
            Now() >= Character(player).RegDate + days * A_DAY)
            return false;
    return {};
}

CLAIM_RULE(PaidTowerRewards) {
    if (quest.excelData.category != Packs::TOWER_PAID_TRACK) return {};
    int points =
        QuestsOf(player)->once.counters.GetCount(QuestValueKey(_tagQUESTCATEGORY::TOWER_CLEAR_POINT));
    return RunningEvent(player, EVENTPAGE_TOWER_PACK) &&
           Now() <= Purchases(player).PaidUntil(Packs::TOWER_PRODUCT) && points >= quest.excelData.require;
}

// The journey of growth

ON(NEW_CHARACTER, JourneyOfGrowth) {
    auto journey = New<EventValueData>();
    journey->nEventType = static_cast<int>(EVENTPAGE_GROWUP);
    journey->nParam1 = Now() - 1;  // it has begun already
    EventValues(player).SetData(journey);
}

ON(CLOCK_SET_BACK, JourneyOfGrowth) {
    NoLater(EventValues(player).GetData(static_cast<int>(EVENTPAGE_GROWUP))->nParam1);
}

CLAIM_RULE(JourneyOfGrowth) {
    auto& row = quest.excelData;
    if (row.event_check != static_cast<int>(EVENTPAGE_GROWUP)) return {};
    auto journey = EventValues(player).GetData(row.event_check);
    if (!journey || !RunningEvent(player, EVENTPAGE_GROWUP) ||
        EventDays::GrowUpDay(EventValues(player), Now()) < row.mission_tap)
        return false;
    if (quest.Category() == _tagQUESTCATEGORY::QUEST_CLEAR_GROWUP) return journey->nParam2 >= row.require;
    if (quest.Category() == _tagQUESTCATEGORY::PLAYER_LEVEL) return LevelOf(player) >= row.require;
    return {};
}

/// What a page wants to have remembered. The journey's values are the server's own.
ANSWER(CI_UpdateEventValue, RESULT) {
    auto value = Read<EventValueData>(request);
    Need(value->nEventType != static_cast<int>(EVENTPAGE_GROWUP));
    Need(RunningEvent(player, value->nEventType), Refusal::NOT_NOW);
    EventValues(player).SetData(value);
    reply << value;
}

ANSWER(CI_EventSelectHero, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    Need(RunningEvent(player, EVENTPAGE_NEWYEAR), Refusal::NOT_NOW);
    Need(!Heroes(player).Has(Character(player).EventHeroSN), Refusal::ALREADY_DONE);
    Need(hero.Level == 1 && (hero.StarGrade == 3 || hero.StarGrade == 4) &&
         !UtilFunction::IsExceptionHero(hero.HeroID));
    hero.Lock = 1;
    Character(player).EventHeroSN = hero.HSN;
    reply << hero.HSN;
}
