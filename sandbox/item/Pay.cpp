/*
 * Takes balances, tickets, items and heroes from a player, or refuses before anything is changed.
 * `Pay` works by item id and passes what lies in a stack on to `PayFromStack`, which works by
 * serial and also takes runes. Both report spending to the quests.
 */
#include "sandbox/item/Pay.h"

#include "data/item/ItemID.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/world/EventCalendar.h"
#include "util/item/Price.h"

static void CountSpending(Account& player, int itemID, int amount) {
    using enum _tagQUESTCATEGORY;
    if (itemID == _tagITEMID::AP) {
        Count(player, SPEND_AP_TOTAL, amount);
        Count(player, SPEND_AP_TOTAL_HNY, amount);
    }
    if (itemID == _tagITEMID::SILVER) Count(player, SILVER_USE_TOTAL, amount);
    // Gems count only while the capsule event runs.
    if (itemID == _tagITEMID::GEM && RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_CAPSULEMACHINE))
        OnceCounter(player, CRYSTAL_USE_TOTAL).Count += amount;
}

Ptr<InventoryData> Pay(Account& player, int itemID, int64_t listed, int code) {
    int64_t wanted = Price(itemID, listed).amount;
    Need(wanted >= 0);
    // The amount held is an int, so passing this check also makes the cast below fit.
    Need(wanted <= AmountOf(player, itemID), code);
    int amount = static_cast<int>(wanted);
    // `PayFromStack` refuses 0 and a missing stack, so a free price ends here.
    if (amount == 0) return StackOf(itemID, 0);

    if (int* tickets = TicketCount(player, itemID))
        *tickets -= amount;
    else if (itemID == _tagITEMID::BOSSRAID_TICKET)
        Character(player).EnterBossRaid += amount;
    else if (itemID == _tagITEMID::GUILD_CONQUEST_POINT)
        OwnGuild(player).GuildConquestPoint -= amount;
    else
        return PayFromStack(player, SerialOfStack(itemID), amount);
    CountSpending(player, itemID, amount);
    return StackOf(itemID, amount);
}

Ptr<InventoryData> PayFromStack(Account& player, int serial, int amount) {
    Ptr<InventoryData> stack = Need(DataAt(Stacks(player), serial));
    Need(amount > 0);
    Need(amount <= stack->Amount, Refusal::TOO_LITTLE);
    Ptr<InventoryData> paid = CopyDeep(stack);
    paid->Amount = amount;
    stack->Amount -= amount;
    if (stack->ItemID == _tagITEMID::GEM)
        Character(player).BuyCrystal = std::min(Character(player).BuyCrystal, stack->Amount);
    if (stack->Amount > 0)
        CountSpending(player, stack->ItemID, amount);
    else
        Stacks(player).Remove(serial);  // as in the client, what uses a stack up counts for no quest
    return paid;
}

Ptr<HeroData> PayHero(Account& player, int serial) {
    Ptr<HeroData> hero = &OwnHero(player, serial);
    Need(!hero->Lock);
    NeedOffDuty(player, *hero);
    Heroes(player).Remove(serial);
    return hero;
}
