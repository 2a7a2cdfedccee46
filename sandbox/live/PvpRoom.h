#pragma once
#include <array>
#include <optional>
#include <span>

#include "net/pvp/RealTimeState.h"
#include "sandbox/live/PvpPlayer.h"
#include "sandbox/world/Now.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/arena/RealTimePVPRoomData.h"

class InPacket;

/// One match of the real-time arena, from the first player's wish to its end: leads both through the
/// selection, and relays the actions of their battle, whose rules it does not know. Times are GMT seconds.
class PvpRoom {
public:
    /// `isGuest`: the room is that of another player, who has yet to come.
    PvpRoom(int serial, PvpPlayer& first, bool isRanked, int friendlyKey, bool isGuest = false);

    // Finding together.
    void Join(PvpPlayer& player);
    void Accept(const PvpPlayer& player);  // only the creator may
    void Reject();
    void Leave(PvpPlayer& player);

    // What a player of the room sends, read behind the room and the account.
    void OnSelectReady(PvpPlayer& player);
    void OnSelect(PvpPlayer& player, InPacket& packet);
    void OnLoaded(PvpPlayer& player);
    void OnAction(PvpPlayer& player, InPacket& packet);
    void OnComplete(PvpPlayer& player, InPacket& packet);
    void OnResult(PvpPlayer& player, InPacket& packet);
    void OnEscape(PvpPlayer& player, InPacket& packet);

    // The connection of a player who is in the room.
    void OnDropped(PvpPlayer& player);
    void OnReturned(PvpPlayer& player);
    void Abandon(PvpPlayer& player);  // he knows nothing of the room any more, and is told nothing

    void OnTime();

    // A battle's result travels as so many numbers, which only the clients understand; this one is the
    // outcome.
    static constexpr int RESULT_NUMBERS = 152, RESULT_OUTCOME = 1;
    enum Outcome { LOSE = 0, WIN = 1, DRAW = 3 };

    const int serial;
    const bool isRanked;
    const int friendlyKey;  // what the other one types to join; 0 in a ranked match
    const int createTime = Now();
    int closingTime = 0;  // of the arena, when the room waits no longer; 0: never

    _tagRealTimeStateType GetState() const { return m_state; }
    bool IsOver() const { return m_isOver; }
    /// Whether the battle is over for one side, and the other's result is awaited.
    bool IsDecided() const {
        return m_state == _tagRealTimeStateType::Ingame && !(m_seats[0].player && m_seats[1].player);
    }
    /// Whether somebody may still join.
    bool IsWaiting() const {
        return !m_isOver && m_state == _tagRealTimeStateType::Matching && !m_seats[0].droppedAt &&
               !m_seats[1].droppedAt;
    }
    bool AwaitsCreator() const { return !m_seats[0].player; }
    bool IsCreator(const PvpPlayer& player) const { return m_seats[0].player == &player; }
    /// Who is in a room that is waiting.
    const PvpPlayer& First() const { return *m_seats[AwaitsCreator() ? 1 : 0].player; }
    /// The kind of hero whose turn it is, as the clients say; 0 while an action is under way.
    int HeroOnTurn() const { return IsSettled() && !m_waiting ? m_heroOnTurn : 0; }

private:
    struct Seat {
        PvpPlayer* player = nullptr;
        RealTimePVPDeckData deck;
        bool isReady = false, isLoaded = false, isPlaying = false;
        int completed = 0;  // number of the last action that it has carried out
        int droppedAt = 0;  // 0: it is there
    };
    Seat& SeatOf(const PvpPlayer& player) { return m_seats[m_seats[0].player == &player ? 0 : 1]; }
    Seat& Opposite(const Seat& seat) { return m_seats[&seat == &m_seats[0] ? 1 : 0]; }
    bool Both(bool Seat::* flag) const { return m_seats[0].*flag && m_seats[1].*flag; }
    bool IsSettled() const { return m_seats[0].completed == m_number && m_seats[1].completed == m_number; }

    void TellBoth(const OutPacket& packet);
    void TellAway(const Seat& seat);
    void TellLast(PvpPlayer& player) const;
    void Release(Seat& seat);
    void Close();

    OutPacket Meeting() const;
    OutPacket Selection(const Seat& actor, const Seat& shown, bool isFirst) const;
    bool IsPicked(int heroID) const;
    bool TakePicks(Seat& actor, const RealTimePVPDeckData& sent);
    bool TakeBan(Seat& actor, const RealTimePVPDeckData& sent);
    bool TakeLeader(Seat& actor, const RealTimePVPDeckData& sent);

    OutPacket Match() const;
    OutPacket Start() const;
    void Relay(RealTimePVPActionData action);
    void Finish(Seat& seat, PacketProtocol::EINTERCLIENT reply, std::span<const int> result, int outcome);
    void EndFor(Seat& absent);

    std::array<Seat, 2> m_seats;  // the creator first
    _tagRealTimeStateType m_state = _tagRealTimeStateType::Matching;
    int m_metAt = 0;
    bool m_isAccepted = false;         // the guest, by the creator; in a ranked match from the start
    int m_deadline = 0;                // of the step or the turn
    int m_playedBy = 0;                // when both should have carried out the last action
    int m_step = 0;                    // of the picking
    std::optional<OutPacket> m_match;  // as both were told of it
    bool m_isOver = false;
    bool m_isGivenUp = false;  // by the side that is gone
    int m_outcome = LOSE;      // for that side

    int m_number = 0;                                // of the last action
    RealTimePVPActionData m_last;                    // that action
    std::optional<RealTimePVPActionData> m_waiting;  // the next one, until both have carried out the last
    const PvpPlayer* m_onTurn = nullptr;
    int m_heroOnTurn = 0;
};
