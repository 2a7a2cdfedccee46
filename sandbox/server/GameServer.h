#pragma once
#include "sandbox/server/PacketServer.h"

class GameSession;
class Account;

/// One port of the game server: answers requests with the `Answer` of their number.
class GameServer : public PacketServer {
public:
    GameServer(int port, Account& account, GameSession& session);

private:
    void OnPacket(Link& link, const FrameHeader& header, PacketProtocol::ECLIENTINTER id,
                  InPacket& packet) override;
    void OnClosed(Link& link) override;
    void OnTime() override;
    void Send(Link& link, const OutPacket& packet, int sessionKey);

    Account& m_account;
    GameSession& m_session;
    Link* m_last = nullptr;  // where the client spoke last
    int m_clientKey = 0;     // the session key that it has then
};
