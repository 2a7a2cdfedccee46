#pragma once
#include <deque>
#include <functional>

#include "sandbox/live/PvpPlayer.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/arena/RealTimePVPRoomData.h"

class InPacket;
class PvpServer;

/// The second player of the real-time arena in tests and tours; `./run` has a `RivalClient`. It sends what a
/// client would: picks and bans heroes, names a leader, loads, and in its turns carries out the actions that
/// it was given. It knows no rules, so without any it passes. On demand it stalls, drops out and comes back.
class Rival : public PvpPlayer {
public:
    explicit Rival(PvpServer& server);

    void Join(int friendlyKey);                                     // 0: a ranked match
    void SetHeroes(const HeroDatas& heroes) { m_heroes = heroes; }  // of which it picks the first
    void OnTime();

    /// What it does in its next turns, one action in each; it numbers them itself.
    void Play(std::vector<RealTimePVPActionData> actions) {
        m_actions.assign(actions.begin(), actions.end());
    }
    /// All that the server has relayed in its last battle.
    const std::vector<RealTimePVPActionData>& Relayed() const { return m_relayed; }
    void Stall(bool isStalling) { m_isStalling = isStalling; }
    void CloseGame();
    void GiveUp();  // the battle; before it he can only close his game
    void DropOut();
    void ComeBack();

private:
    void Tell(const OutPacket& packet) override;
    void OnSelection(InPacket& packet);
    void TakeTurn();

    void Pick(int step);
    void Ban();
    void NameLeader();
    void SendDeck(const RealTimePVPDeckData& deck);
    void SendComplete();
    void SendVictory();
    OutPacket ForRoom(PacketProtocol::ECLIENTINTER id) const;
    void Send(const OutPacket& packet);
    /// Not at once, and one thing at a time: it should feel like a person.
    void Later(std::function<void()> act) { m_next.push_back(std::move(act)); }

    PvpServer& m_server;
    bool m_isThere = true, m_isStalling = false;
    std::deque<std::function<void()>> m_next;
    int m_nextTime = 0;

    HeroDatas m_heroes;
    int m_creatorCSN = 0;
    RealTimePVPDeckData m_deck, m_otherDeck;
    std::deque<RealTimePVPActionData> m_actions;
    std::vector<RealTimePVPActionData> m_relayed;
    int m_actionNumber = 0;  // of the last action that has arrived
    int m_heroInTurn = 0;    // the own one whose turn it has begun
};
