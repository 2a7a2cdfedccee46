#pragma once
#include <optional>

#include "net/wire/OutPacket.h"
#include "state/arena/RealTimePVPData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "state/item/InventoryData.h"

class PvpRoom;
struct HeroData;

/// A player as the server of the real-time arena knows him: over a connection, or played by a script.
class PvpPlayer {
public:
    PvpPlayer(int usn, int csn) : USN(usn), CSN(csn) { record.nCSN = stat.nCSN = costumes.CSN = csn; }
    virtual ~PvpPlayer() = default;
    virtual void Tell(const OutPacket& packet) = 0;
    virtual bool Owns(const HeroData&) const { return true; }  // as far as the server knows
    /// A ranked duel is over: its record has changed, and it has won so many of the arena's coins. Returns
    /// them as it is told of them; an empty record when it keeps none.
    virtual Ptr<InventoryData> OnCounted(int /*coins*/) { return New<InventoryData>(); }

    const int USN, CSN;
    RealTimePVPData record;
    HeroAccountStat stat;
    HeroCostumeListDatas costumes;
    PvpRoom* room = nullptr;
    std::optional<OutPacket> lastResult;  // until he is back in the lobby, for it may get lost
};
