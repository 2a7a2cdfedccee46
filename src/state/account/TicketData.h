#pragma once
#include "engine/base/Record.h"

/// What comes back by itself with time. Each `GenTime` is the GMT second from which the next one is counted.
struct TicketData : Record {
    int AP = 0, APGenTime = 0;
    int nArenaTicket = 0, nArenaTicketGenTime = 0;
    int nLabyrinthTicket = 0, nLabyrinthTicketGenTime = 0;

    void OnDecoded() override;  // the balances follow
};
