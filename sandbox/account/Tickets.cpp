/*
 * Keeps the three counts that grow back with time: energy, arena tickets and labyrinth tickets.
 * TicketKinds pairs each count with its start time, limit and period, so that growing and filling
 * treat all three alike. The stored values live in TicketData, which the login sends to the
 * client.
 */
#include "sandbox/account/Tickets.h"

#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/world/Now.h"
#include "util/item/Tickets.h"

namespace {

constexpr int DEEP_BREATH = 900413;  // raises the most energy while it lasts

// The references lead into the player's TicketData, so changing a kind changes the account. A kind
// must not outlive that record.
struct TicketKind {
    int &count, &since;  // when the next one began to grow
    int most, period;
};

std::array<TicketKind, 3> TicketKinds(Account& player) {
    auto& tickets = player.Part<TicketData>();
    return {{{tickets.AP, tickets.APGenTime, MaxAP(player), Tuning("c_ap_recover")},
             {tickets.nArenaTicket, tickets.nArenaTicketGenTime, Tuning("c_arena_max_ticket"),
              Tuning("c_arena_recover")},
             {tickets.nLabyrinthTicket, tickets.nLabyrinthTicketGenTime, Tuning("c_labyrinth_max_ticket"),
              Tuning("c_labyrinth_recover")}}};
}

}  // namespace

const TicketData& Tickets(const Account& player) {
    return player.Part<TicketData>();
}

int MaxAP(const Account& player) {
    // The level sets the base. Holding DEEP_BREATH adds its bonus once, however many there are.
    int most = DataMain_PlayerLv::Instance()->GetResource(LevelOf(player))->excelData.MaxAP;
    if (AmountOf(player, DEEP_BREATH) == 0) return most;
    return most + DataItem_Item::Instance()->GetResource(DEEP_BREATH)->excelData.system_efx_param1;
}

// The pointer gives access to the count alone; whoever writes through it leaves the start time as
// it was.
int* TicketCount(Account& player, int itemID) {
    switch (itemID) {
        case _tagITEMID::AP:
            return &player.Part<TicketData>().AP;
        case _tagITEMID::ARENA_TICKET:
            return &player.Part<TicketData>().nArenaTicket;
        case _tagITEMID::LABYRINTH_TICKET:
            return &player.Part<TicketData>().nLabyrinthTicket;
    }
    return nullptr;
}

// The call inside goes to the overload for a single count, which changes count and since through
// the references.
void RegenerateTickets(Account& player) {
    for (auto& [count, since, most, period] : TicketKinds(player))
        RegenerateTickets(count, since, most, period, Now());
}

void FillTickets(Account& player) {
    for (TicketKind& kind : TicketKinds(player)) {
        // Filling never takes away a surplus: with a limit of 100, a count of 40 becomes 100 and
        // one of 130 stays.
        kind.count = std::max(kind.count, kind.most);
        // The wait starts afresh, so time gathered before the filling does not count towards the
        // next ticket.
        kind.since = Now();
    }
}

AT_LOGIN(Tickets) {
    login.sTicketData = Tickets(player);
}
