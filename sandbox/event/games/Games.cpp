// When the games run, and where their tickets come from.
#include "sandbox/event/games/Games.h"

#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/world/EventCalendar.h"

using enum _tagGMEVENT_TYPE;

namespace {

// One row for each game that is played with tickets. The calendar copies the ticket into the
// event's nValue3, and PayTickets reads it from there, so this table is the one place to change
// it.
constexpr struct {
    _tagGMEVENT_TYPE game;
    int ticket, eachDay, ofSample;
    Phrase letter;
} TICKET_GAMES[] = {
    {EVENTPAGE_TREASURE_HUNT, 731001, 30, 120, {"Keys for today's treasure hunt", "오늘의 보물 사냥 열쇠"}},
    {EVENTPAGE_SNOW, 731002, 60, 240, {"Snowballs, freshly pressed", "갓 뭉친 눈덩이"}},
    {EVENTPAGE_MARBLE, 731003, 6, 24, {"Dice for the king's road", "왕의 길 주사위"}},
    {EVENTPAGE_EVENTGACHA, 731004, 10, 37, {"Tokens for the luck machine", "행운의 기계 토큰"}},
    {EVENTPAGE_EVENTGACHA_STORY, 731005, 15, 26, {"Candles for the witch's cauldron", "마녀의 가마솥 양초"}},
};

}  // namespace

IN_CALENDAR(Games) {
    constexpr int FIRST_CAPSULES = 13101;
    for (auto& row : TICKET_GAMES) {
        bool isAmongMarkets = row.game == EVENTPAGE_TREASURE_HUNT;  // or their turn would have no game
        GMEventData& event = calendar.RunInTurn(row.game, isAmongMarkets ? EVENTPAGE_SUMMER_SHOP : row.game);
        event.nValue1 = event.nValue2 = 1;  // the client shows no page without them
        event.nValue3 = row.ticket;
    }
    // Both of these play on the same EventGachaData of the player, so they share one stock and one
    // turn.
    calendar.KeepApart(EVENTPAGE_EVENTGACHA, EVENTPAGE_EVENTGACHA_STORY);
    calendar.RunInTurn(EVENTPAGE_BINGO);
    GMEventData& capsules = calendar.RunInTurn(EVENTPAGE_CAPSULEMACHINE);
    capsules.nValue1 = 1;
    capsules.nValue2 = FIRST_CAPSULES;
    capsules.nValue3 = FIRST_CAPSULES + 1;
    capsules.nValue4 = FIRST_CAPSULES + 2;
}

ON(NEW_DAY, GameTickets) {
    // Only games that are in the player's events at the day's change send their tickets.
    Ptr<GMEventDatas> events = Events(player);
    for (auto& row : TICKET_GAMES)
        if (events->GetData(row.game)) SendMail(player, Words(player, row.letter), row.ticket, row.eachDay);
}

ON(ADVANCED_SAMPLE, GameTickets) {
    // The sample gets the tickets of all these games at once, running or not, and without a
    // letter.
    for (auto& row : TICKET_GAMES) Grant(player, row.ticket, row.ofSample);
}

Ptr<GMEventData> NeedGame(const Account& player, _tagGMEVENT_TYPE game) {
    return Need(RunningEvent(player, game), Refusal::NOT_NOW);
}

Ptr<InventoryData> PayTickets(Account& player, _tagGMEVENT_TYPE game, int64_t amount) {
    // NeedGame refuses before anything is paid, so a caller that pays needs no check of its own
    // that the game runs. The ticket comes from the running event.
    return Pay(player, NeedGame(player, game)->nValue3, amount);
}

// The id is the key under which ValueDatas finds the entry again, and the number is what is kept
// there. Each call makes a new object.
Ptr<ValueData> MakeValue(int id, int number) {
    auto value = New<ValueData>();
    value->nValueID = id;
    value->nValueNum = number;
    return value;
}

ListInventoryDatas WithoutHeroes(const Gains& gains) {
    // The heroes are erased from a copy, so the gains keep their full list for the caller.
    ListInventoryDatas items = gains.list;
    std::erase_if(items.Datas,
                  [](auto& item) { return NeedRow<DataItem_Item>(item->ItemID).system_efx == "Cash_hero"; });
    return items;
}
