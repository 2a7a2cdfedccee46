#pragma once
#include "engine/base/FormatNumber.h"
#include "engine/base/Record.h"

namespace UserData {

/// One of the player's balances. It is read and assigned like an int, and raises `checkPointUpdate` when it
/// changes.
class Balance {
public:
    Balance() = default;
    Balance(const Balance&) = delete;
    virtual ~Balance() = default;

    virtual int Get() const { return m_value; }
    virtual void Set(int value);

    operator int() const { return Get(); }
    operator FormatValue() const { return Get(); }
    void operator=(int value) { Set(value); }

protected:
    int m_value = 0;
};

/// The player's currencies, points and tickets. The inventory and the ticket record keep them in step.
class UserInfo : public Counted {
    /// No more of the crystals count as bought than there are.
    struct Crystals : Balance {
        using Balance::operator=;
        void Set(int value) override;
    };
    /// Is given the entries that were used, and tells those that are left; -1 before that is known.
    struct BossRaidTickets : Balance {
        BossRaidTickets() { m_value = -1; }
        using Balance::operator=;
        void Set(int nEntries) override;
    };
    /// Is given the extra tickets, and tells them together with the day's free attacks that are left.
    struct GuildRaidTickets : Balance {
        using Balance::operator=;
        int Get() const override;
    };

public:
    Balance MyPoint_Silver;
    Crystals MyPoint_Cash;
    Balance MyPoint_SpiritStone, MyPoint_CostumeCoin, MyPoint_AncientCoin;
    Balance MyPoint_AP, MyPoint_ArenaTicket, MyPoint_LabyrinthTicket;
    Balance MyPoint_Friend, MyPoint_Honor, MyPoint_RealTimePVP;
    Balance MyPoint_Labyrinth, MyPoint_Talisman;
    Balance MyPoint_Guild, MyPoint_Conquest, MyPoint_GuildRaidPoint;
    GuildRaidTickets MyPoint_GuildRaidTicket;
    BossRaidTickets MyPoint_BossRaidTicket;
    Balance MyPoint_BossRaid;

    /// The balance that follows the inventory's stack of that item, or null.
    Balance* OfPointItem(int nItemID);
};

}  // namespace UserData
