#pragma once
#include "state/account/TicketData.h"

class Account;

/// Energy and the tickets of arena and labyrinth, for the replies that carry them. `Pay` and `Grant` change
/// them.
const TicketData& Tickets(const Account& player);
int MaxAP(const Account& player);

/// The count of that item; null for one that is none of the three.
int* TicketCount(Account& player, int itemID);

/// They come back with time, by the rule by which the client counts along.
void RegenerateTickets(Account& player);
void FillTickets(Account& player);
