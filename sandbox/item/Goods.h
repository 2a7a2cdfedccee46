#pragma once
#include "sandbox/item/Grant.h"

class OutPacket;

/// Gives what was bought or sent, and writes it as those replies have it: heroes when the item stands for
/// one, else one stack. Refuses when there is no room. Such a reply holds one rune; further ones come by
/// mail.
void GrantGoods(Account& player, int itemID, int64_t amount, OutPacket& reply);

/// Whether the heroes, runes or gems that so many of the item are find room.
bool HasRoomFor(const Account& player, int itemID, int amount);
