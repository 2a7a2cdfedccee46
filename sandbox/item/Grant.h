#pragma once
#include "data/item/ItemID.h"
#include "sandbox/item/Inventory.h"
#include "state/hero/HeroData.h"

struct Prize {
    int itemID = 0;  // 0: nothing, as in an empty column of a table
    int amount = 1;
};

/// What the player has got, in the forms that replies have. The records are copies.
struct Gains {
    /// One for each prize; for each rune; and for each hero, as its item with the hero's serial.
    ListInventoryDatas list;
    HeroDatas heroes;

    Ptr<InventoryData> Item() const;  // the first of the list, or an empty record
    InventoryDatas Items() const;     // the list by serial, equal items added up
    Gains& operator+=(const Gains& more);
};

/// Gives the player whatever an item stands for: a balance, tickets, experience, a stack, a costume, heroes,
/// runes with rolled options. Counts it for the quests as the client does when the reply arrives.
Gains Grant(Account& player, int itemID, int amount = 1);
Gains Grant(Account& player, const std::vector<Prize>& prizes);
inline Gains Grant(Account& player, Prize prize) {
    return Grant(player, prize.itemID, prize.amount);
}
/// A rune that was rolled before, as in a shop.
Ptr<InventoryData> GrantRune(Account& player, const Ptr<RuneData>& rune);
/// A hero of the first level, with the stars of its kind unless others are named. It is the account's own
/// record.
Ptr<HeroData> GrantHero(Account& player, int heroID, int stars = 0);

/// One prize of a group of `DataItem_Itemdrop`, by their weights: `Grant(player, Draw(player, group))`.
Prize Draw(Account& player, int group);
