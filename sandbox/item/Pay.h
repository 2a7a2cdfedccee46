#pragma once
#include "data/item/ItemID.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/server/Refuse.h"

/// Takes the `Price` of what is listed at so much of a balance, a ticket or an item, or refuses with `code`;
/// also refuses an amount below 0, and one that no number holds, so it may be multiplied as
/// `int64_t{price} * count`. What it returns is the cost as replies tell of it.
Ptr<InventoryData> Pay(Account& player, int itemID, int64_t listed, int code = Refusal::TOO_LITTLE);

/// The same from the stack or the rune that a request names; refuses a serial that is not the player's.
Ptr<InventoryData> PayFromStack(Account& player, int serial, int amount);

/// Takes a hero away. Refuses one that is not the player's, is locked, or is on duty (`NeedOffDuty`). Its
/// runes go with it.
Ptr<struct HeroData> PayHero(Account& player, int serial);
