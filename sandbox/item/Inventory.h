#pragma once
#include "state/item/InventoryData.h"

class Account;

/// All that the player holds but heroes and tickets, by serial: balances, items, runes that no hero wears.
/// `Pay` and `Grant` change how much there is; an answer itself only moves a rune, or works on one.
OrderedMap<int, Ptr<InventoryData>>& Stacks(Account& player);
const OrderedMap<int, Ptr<InventoryData>>& Stacks(const Account& player);

/// Of any item that can be paid with, but runes. One that has run out counts 0.
int AmountOf(const Account& player, int itemID);

/// The serial of an item's one stack: always the same, also while the player has none.
int SerialOfStack(int itemID);
/// As replies tell of so much of an item.
Ptr<InventoryData> StackOf(int itemID, int amount);
Ptr<InventoryData> StackOf(const Ptr<RuneData>& rune);

/// Refuses unless so many more find room. `Grant` itself turns nothing away.
void NeedRoom(const Account& player, int heroes, int runes);
