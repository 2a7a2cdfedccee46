/*
 * Answers what a player holds and builds the records that replies use to tell of it. Stacks lie in
 * one map by serial, and `SerialOfStack` derives that key from the item's id, so a lookup needs no
 * search. `AmountOf` hides that tickets and guild points are kept elsewhere. `NeedRoom` checks and
 * changes nothing.
 */
#include "sandbox/item/Inventory.h"

#include "data/item/ItemID.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/world/Now.h"

OrderedMap<int, Ptr<InventoryData>>& Stacks(Account& player) {
    return player.Part<InventoryDatas>().Datas;
}
const OrderedMap<int, Ptr<InventoryData>>& Stacks(const Account& player) {
    return player.Part<InventoryDatas>().Datas;
}

int AmountOf(const Account& player, int itemID) {
    switch (itemID) {
        case _tagITEMID::AP:
            return Tickets(player).AP;
        case _tagITEMID::ARENA_TICKET:
            return Tickets(player).nArenaTicket;
        case _tagITEMID::LABYRINTH_TICKET:
            return Tickets(player).nLabyrinthTicket;
        case _tagITEMID::BOSSRAID_TICKET:
            // The character counts entries made, not tickets left; 0 is the floor should the count
            // exceed the maximum.
            return std::max(0, Tuning("c_bossraid_ticket_max") - Character(player).EnterBossRaid);
        case _tagITEMID::GUILD_CONQUEST_POINT:
            return OwnGuild(player).GuildConquestPoint;
    }
    // A stack past its `ExpireTime` may still lie in the map but counts 0; an `ExpireTime` of 0
    // means it does not expire.
    auto stack = DataAt(Stacks(player), SerialOfStack(itemID));
    return stack && (stack->ExpireTime == 0 || Now() < stack->ExpireTime) ? stack->Amount : 0;
}

int SerialOfStack(int itemID) {
    return 100'000'000 + itemID;  // beyond all that `NewSerial` will ever give
}

Ptr<InventoryData> StackOf(int itemID, int amount) {
    auto stack = New<InventoryData>();
    stack->ISN = SerialOfStack(itemID);
    stack->ItemID = itemID;
    stack->Amount = amount;
    return stack;
}

Ptr<InventoryData> StackOf(const Ptr<RuneData>& rune) {
    auto stack = StackOf(rune->ItemID, 1);
    // Runes of one item id need serials of their own, so the rune's replaces the derived one.
    stack->ISN = rune->ISN;
    stack->sRuneData = rune;
    return stack;
}

void NeedRoom(const Account& player, int heroes, int runes) {
    const CharacterData& character = Character(player);
    auto held =
        std::ranges::count_if(Stacks(player), [](auto& entry) { return entry.second->sRuneData->ISN > 0; });
    // Over the limit the free places are 0, not negative, so asking for 0 more still passes.
    Need(heroes <= std::max(0, character.HeroInventorySlotLimitCount - Heroes(player).Count()),
         Refusal::NO_ROOM);
    Need(runes <= std::max(0, character.RuneInventorySlotLimitCount - static_cast<int>(held)),
         Refusal::NO_ROOM);
}

AT_LOGIN(Inventory) {
    login.dInventoryDatas = player.Part<InventoryDatas>();
}
