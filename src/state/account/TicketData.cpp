/*
 * Describes the ticket record's fields and, after a decode, copies its three counts into the
 * player's balances, which raise their event only for a number that differs.
 */
#include "state/account/TicketData.h"

#include "engine/base/Describe.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"

DESCRIBE(TicketData, AP, APGenTime, nArenaTicket, nArenaTicketGenTime, nLabyrinthTicket,
         nLabyrinthTicketGenTime)

void TicketData::OnDecoded() {
    UserData::myUserInfo->MyPoint_AP = AP;
    UserData::myUserInfo->MyPoint_ArenaTicket = nArenaTicket;
    UserData::myUserInfo->MyPoint_LabyrinthTicket = nLabyrinthTicket;
}
