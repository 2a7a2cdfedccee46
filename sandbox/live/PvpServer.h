#pragma once
#include <map>

#include "sandbox/live/PvpRoom.h"
#include "sandbox/server/PacketServer.h"

class Rival;

/// The server of the real-time arena: brings two players together and hands what they send to their room.
/// It knows players by their account, for they may come back over another connection at any time.
class PvpServer : public PacketServer {
public:
    using Request = PacketProtocol::ECLIENTINTER;

    explicit PvpServer(int port);
    ~PvpServer() override;

    /// Plays against whoever finds nobody else.
    Rival& GetRival() { return *m_rival; }

    /// What a player asks for, given at its first field.
    void Handle(PvpPlayer& player, Request id, InPacket& packet);

private:
    class Client;

    void OnPacket(Link& link, const FrameHeader& header, Request id, InPacket& packet) override;
    void OnClosed(Link& link) override;
    void OnTime() override;

    void LogIn(Client& client, InPacket& packet);
    void StartMatching(PvpPlayer& player, InPacket& packet);
    PvpRoom* FindRoom(bool isRanked, int friendlyKey);

    std::map<int, std::unique_ptr<Client>> m_clients;  // by USN
    std::vector<std::unique_ptr<PvpRoom>> m_rooms;
    std::unique_ptr<Rival> m_rival;
    int m_lastRoom = 0;
};
