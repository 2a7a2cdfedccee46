#pragma once
#include <functional>
#include <map>

#include "sandbox/live/PvpRoom.h"
#include "sandbox/server/PacketServer.h"

class Account;
class GameSession;
class Rival;
struct OtherPlayer;

/// The server of the real-time arena: brings two players together and hands what they send to their room.
/// It knows players by their account, for they may come back over another connection at any time.
/// The one account that the stand-in servers keep must show its session; all others are guests, whose records
/// are not kept.
class PvpServer : public PacketServer {
public:
    using Request = PacketProtocol::ECLIENTINTER;

    /// Of a friendly room that another player keeps open. He comes once the account's player is there.
    static constexpr int NEIGHBOURS_KEY = 7777;

    PvpServer(int port, Account& account, const GameSession& session);
    ~PvpServer() override;

    /// Plays against whoever finds nobody else.
    Rival& GetRival() { return *m_rival; }
    /// When set, it is asked to bring that player in the rival's place, at each poll until somebody comes.
    std::function<void(const OtherPlayer& who, int friendlyKey)> callOpponent;

    /// What a player asks for, given at its first field.
    void Handle(PvpPlayer& player, Request id, InPacket& packet);

private:
    class Client;

    void OnPacket(Link& link, const FrameHeader& header, Request id, InPacket& packet) override;
    void OnClosed(Link& link) override;
    void OnTime() override;

    bool IsAccount(const PacketOwner& owner) const;
    bool IsGenuine(const PacketOwner& owner) const;
    Client* Admit(const PacketOwner& owner);  // null when there is no room
    void CallOpponent(const PvpRoom& room);
    void LogIn(Client& client, InPacket& packet);
    void StartMatching(PvpPlayer& player, InPacket& packet);
    PvpRoom* FindRoom(bool isRanked, int friendlyKey);

    Account& m_account;
    const GameSession& m_session;
    std::map<int, std::unique_ptr<Client>> m_clients;  // by USN
    std::vector<std::unique_ptr<PvpRoom>> m_rooms;
    std::unique_ptr<Rival> m_rival;
    int m_lastRoom = 0;
};
