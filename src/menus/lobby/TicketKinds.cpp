/*
 * Counts the tickets that come back with time and answers how many fit and how long the next one
 * takes. GenerateTickets brings the count and its start time in the ticket data up to date and
 * copies a changed count to the balance that the top bar reads. SecondsToNextTicket works from the
 * same start time.
 */
#include "menus/lobby/TicketKinds.h"

#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "util/item/HeldItems.h"
#include "util/item/Tickets.h"

namespace {

struct TicketStore {
    int TicketData::*count, TicketData::*genTime;
    UserData::Balance UserData::UserInfo::* balance;
    const char* periodKey;
};
// Indexed by the number of the TicketKind, so the order must follow the enum. BOSS_RAID has no
// entry, and its callers have to turn it away before they look here.
const TicketStore TICKET_STORES[] = {
    // by kind
    {&TicketData::AP, &TicketData::APGenTime, &UserData::UserInfo::MyPoint_AP, "c_ap_recover"},
    {&TicketData::nArenaTicket, &TicketData::nArenaTicketGenTime, &UserData::UserInfo::MyPoint_ArenaTicket,
     "c_arena_recover"},
    {&TicketData::nLabyrinthTicket, &TicketData::nLabyrinthTicketGenTime,
     &UserData::UserInfo::MyPoint_LabyrinthTicket, "c_labyrinth_recover"},
};

void GenerateTickets(TicketKind kind, int now) {
    const TicketStore& store = TICKET_STORES[static_cast<int>(kind)];
    int &count = *UserData::sTicketData.*store.count, &genTime = *UserData::sTicketData.*store.genTime;
    int cap = TicketCap(kind), before = count;
    if (cap < 1) return;
    RegenerateTickets(count, genTime, cap, Tuning(store.periodKey), now);
    if (count != before) *UserData::myUserInfo.*store.balance = count;
    // Moving the start along makes the wait begin when a ticket is spent. With a period of 300
    // seconds and an hour spent at the cap, the next ticket is then 300 seconds away instead of
    // long overdue.
    if (count >= cap) genTime = now;  // nothing comes while it is full
}

}  // namespace

int TicketCap(TicketKind kind) {
    if (kind == TicketKind::ARENA) return Tuning("c_arena_max_ticket");
    if (kind == TicketKind::LABYRINTH) return Tuning("c_labyrinth_max_ticket");
    if (kind == TicketKind::BOSS_RAID) return Tuning("c_bossraid_ticket_max");
    return NetworkManager::MaxApAtLevel(UserData::sCharacterData->GetPlayerLevel());
}

int SecondsToNextTicket(TicketKind kind) {
    if (kind == TicketKind::BOSS_RAID) return 0;
    const TicketStore& store = TICKET_STORES[static_cast<int>(kind)];
    const TicketData& tickets = *UserData::sTicketData;
    int period = Tuning(store.periodKey);
    if (period < 1 || tickets.*store.count >= TicketCap(kind)) return 0;
    // A start 120 seconds ago and a period of 300 give 180. The lower bound covers a ticket that
    // is due but not yet counted.
    return std::max(0, period - (UtilFunction::GetNowGmTimeSecond() - tickets.*store.genTime));
}

void GenerateTickets() {
    // The time is read once, so all three kinds are counted up to the same second.
    int now = UtilFunction::GetNowGmTimeSecond();
    for (TicketKind kind : {TicketKind::AP, TicketKind::ARENA, TicketKind::LABYRINTH})
        GenerateTickets(kind, now);
}
