#pragma once
#include "net/wire/OutPacket.h"
#include "state/arena/RealTimePVPData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"

class PvpRoom;

/// A player as the server of the real-time arena knows him: over a connection, or played by a script.
class PvpPlayer {
public:
    PvpPlayer(int usn, int csn) : USN(usn), CSN(csn) { record.nCSN = stat.nCSN = costumes.CSN = csn; }
    virtual ~PvpPlayer() = default;
    virtual void Tell(const OutPacket& packet) = 0;

    const int USN, CSN;
    RealTimePVPData record;
    HeroAccountStat stat;
    HeroCostumeListDatas costumes;
    PvpRoom* room = nullptr;
};
