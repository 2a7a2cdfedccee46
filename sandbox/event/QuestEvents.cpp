// The events that are made of quests: their dates, their rounds, and what their claims go by.
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "sandbox/account/Character.h"
#include "sandbox/event/EventValues.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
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

// A type that is not in the map yet reads as 0, which stands for no round seen.
struct RoundsSeen : Record {
    OrderedMap<int, int> startByType;  // of the last round that the player has seen
};
DESCRIBE(RoundsSeen, startByType)

/// What the quests of an event have counted in a round, and which of them are claimed.
struct QuestsOfRound : Record {
    QuestDatas claims;
    QuestValueDatas counters;
    int chosenHero = 0;
};
DESCRIBE(QuestsOfRound, claims, counters, chosenHero)

std::vector<std::string> CountersOf(_tagGMEVENT_TYPE event) {
    std::vector<std::string> keys;
    for (auto& quest : EventRounds::QuestsOf(event)) keys.push_back(quest->sValueKey);
    // This counter is put away and wiped together with those that the event's quests name.
    if (event == EVENTPAGE_CAPSULEMACHINE)
        keys.push_back(QuestValueKey(_tagQUESTCATEGORY::CRYSTAL_USE_TOTAL));
    return keys;
}

// Moves the player from the round that began at last to the one that began at next. What was
// reached is put away under the old start, then the event is begun afresh. If something was put
// away under the new start before, it is brought back in place of the empty state.
void BeginEventRound(Account& player, _tagGMEVENT_TYPE event, int last, int next) {
    QuestsOf quests(player);
    auto& [finished, counters] = quests->once;
    EventRounds::Progress progress{finished,
                                   Character(player),
                                   SeasonPass(player),
                                   player.Part<EventGachaData>(),
                                   player.Part<CapsuleMachineData>(),
                                   player.Part<EventMarbleData>()};
    // Gathered while the live records still hold the old round; the deletion and Begin further
    // down would leave nothing to collect.
    QuestsOfRound round;
    for (auto& quest : EventRounds::QuestsOf(event))
        if (auto claim = DataAt(finished.Datas, quest->excelData.index)) round.claims.SetData(claim);
    for (auto& key : CountersOf(event))
        if (auto counter = DataAt(counters.Datas, key)) round.counters.SetData(counter);
    round.chosenHero = progress.character.EventHeroSN;
    std::vector<Record*> reached = EventRounds::RecordsOf(progress, event);
    // The round is on the list too, so the same list serves to put it away and, at the end, to
    // fill it again.
    reached.push_back(&round);

    // Comes first, while the pass still holds the points and levels of the season that ended.
    if (event == EVENTPAGE_TARROW_PASS || event == EVENTPAGE_TARROW_PASS2) MailPassRewards(player, last);
    std::string kind = Format("event {0}", static_cast<int>(event));
    PutRoundAway(player, kind, last, reached);
    // A start of 0 means that no earlier round was seen, so there are no old counts to wipe.
    if (last != 0)
        for (auto& key : CountersOf(event)) counters.DeleteData(key);
    EventRounds::Begin(progress, event);
    if (!TakeRoundBack(player, kind, next, reached)) return;
    for (auto& [index, claim] : round.claims.Datas) finished.SetData(claim);
    for (auto& [key, counter] : round.counters.Datas) counters.SetData(counter);
    // The chosen hero is put away with whatever event changes its round, but belongs to this one.
    // Restoring it for another event would overwrite the present choice.
    if (event == EVENTPAGE_NEWYEAR) progress.character.EventHeroSN = round.chosenHero;
}

// Compares the start of each event with the one last seen. Since it asks for a difference and not
// for a later date, a round that went back in time is changed as well.
void NoteRounds(Account& player) {
    Ptr<GMEventDatas> events = Events(player);
    for (auto& event : events->Datas) {
        // The new start is stored at once, so calling this again in the same round does nothing.
        int seen = std::exchange(player.Part<RoundsSeen>().startByType[event->nType], event->nStartDate);
        if (seen != event->nStartDate) BeginEventRound(player, event->Type(), seen, event->nStartDate);
    }
}

}  // namespace

IN_CALENDAR(QuestEvents) {
    constexpr int JEWEL_BOX = 909009, WEEKS_OF_A_MARCH = 12;
    for (auto event : {EVENTPAGE_AWAKENING, EVENTPAGE_SILVER, EVENTPAGE_ARENA, EVENTPAGE_RUNECHRISTMAS,
                       EVENTPAGE_GUILDSUBJUGAION, EVENTPAGE_NEWYEAR, EVENTPAGE_SPECIALWEEK,
                       EVENTPAGE_FAIRYREWARD, EVENTPAGE_GET_HEROPIECE, EVENTPAGE_CHUSEOK})
        calendar.RunInTurn(event);
    calendar.RunInTurn(EVENTPAGE_RUNEBONUS, EVENTPAGE_SUMMER_SHOP);
    // The login gifts mail this item on each new day of the event.
    calendar.RunInTurn(EVENTPAGE_KNIGHT_OF_THE_ROUND_TABLE).nValue3 = JEWEL_BOX;
    GMEventData& march = calendar.Run(EVENTPAGE_RUNARTHUR, WEEKS_OF_A_MARCH);
    // Counts spans of twelve weeks since time zero, so the hero changes with each march. A start
    // in week 36 gives round 3, and the remainder starts the list over after its last entry.
    int round = march.nStartDate / (WEEKS_OF_A_MARCH * A_WEEK);
    march.nValue1 = EventBlocks::MARCHES[round % std::ssize(EventBlocks::MARCHES)].hero;
    calendar.Run(EVENTPAGE_GROWUP);
    calendar.Run(EVENTPAGE_TOWER_PACK);
}

/// Before all that counts for the day, which it would wipe out.
ON(NEW_DAY, EventRounds) {
    NoteRounds(player);
}

// Marks the running rounds as seen, so that a later new day does not begin them again over what
// the sample has filled in.
ON(ADVANCED_SAMPLE, EventRounds) {
    NoteRounds(player);
}

/// Those for beginners go by the age of the account.
CLAIM_RULE(BeginnerEvents) {
    static constexpr struct {
        QuestBlock block;
        int days;
    } EVENTS[] = {{EventBlocks::SIX_STARS, 30}, {EventBlocks::TOWER, 60}, {EventBlocks::FUSION, 60}};
    // For an account registered on day 100, the quests of the six stars can be refused from day
    // 130 on, to the second. An empty answer means that this rule has no objection; false forbids
    // the claim.
    for (auto [block, days] : EVENTS)
        if (quest.excelData.index >= block.first && quest.excelData.index <= block.last &&
            Now() >= Character(player).RegDate + days * A_DAY)
            return false;
    return {};
}

// Goes by the tower points and not by a counter of the quest's own. The event must run and the
// paid time must last at the moment of the claim, so rewards reached but left unclaimed are lost
// with either.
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

// Keeps the start of the journey from lying in the future, as its days are counted from there.
ON(CLOCK_SET_BACK, JourneyOfGrowth) {
    NoLaterForNow(player, "journey",
                  EventValues(player).GetData(static_cast<int>(EVENTPAGE_GROWUP))->nParam1);
}

// A quest opens on the day given in its mission_tap, and earlier claims are refused. Two
// categories are then decided here, by nParam2 and by the present level, while the others get no
// verdict from this rule.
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
    // The client's record replaces the stored one whole, so letting this type through would let a
    // page rewrite the start and the progress of the journey.
    Need(value->nEventType != static_cast<int>(EVENTPAGE_GROWUP));
    Need(RunningEvent(player, value->nEventType), Refusal::NOT_NOW);
    EventValues(player).SetData(value);
    reply << value;
}

ANSWER(CI_EventSelectHero, RESULT) {
    HeroData& hero = OwnHero(player, request.Decode4());
    Need(RunningEvent(player, EVENTPAGE_NEWYEAR), Refusal::NOT_NOW);
    // The choice is final while the player still has the chosen hero; once that hero is gone,
    // another may be chosen.
    Need(!Heroes(player).Has(Character(player).EventHeroSN), Refusal::ALREADY_DONE);
    // Only a hero not yet raised can be chosen: level 1 with three or four stars, and none of the
    // exceptions.
    Need(hero.Level == 1 && (hero.StarGrade == 3 || hero.StarGrade == 4) &&
         !UtilFunction::IsExceptionHero(hero.HeroID));
    hero.Lock = 1;
    Character(player).EventHeroSN = hero.HSN;
    reply << hero.HSN;
}
