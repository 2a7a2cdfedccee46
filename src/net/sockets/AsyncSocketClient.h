#pragma once
#include <map>
#include <optional>

#include "net/plexo/MainThreadInvoker.h"
#include "net/plexo/NetworkClient.h"
#include "net/sockets/BinaryPacketDefinition.h"
#include "net/sockets/INetworkClient.h"

/// The main-thread half of `AsyncSocketClient`: hands replies to their handlers, and watches over the request
/// that waits for one.
class PacketHandler {
public:
    using Reply = PacketProtocol::EINTERCLIENT;

    void SetNetworkClient(Plexo::NetworkClient* netClient) { m_netClient = netClient; }
    bool AwaitsReply() const { return m_sLastPacket.has_value(); }
    void SetLastPacket(const OutPacket& outPacket);
    void AddPacketHandler(Reply packetType, OnPacket handler) {
        m_packetHandlers[packetType] = std::move(handler);
    }
    void Update();
    void OnServerCommand(Reply protocol, std::vector<uint8_t> payload);
    /// Once for each request; nothing when none waits.
    void DrawRetryPopup();

private:
    std::map<Reply, OnPacket> m_packetHandlers;
    std::optional<OutPacket> m_sLastPacket;
    float m_LastSendPacketTime = 0;  // on the log clock
    Plexo::NetworkClient* m_netClient = nullptr;
};

/// The connection to the game server that works in the background: neither connecting nor sending holds up a
/// frame. All replies that have come are handled in the next frame.
class AsyncSocketClient : public INetworkClient {
public:
    AsyncSocketClient();

    bool Disconnected() const override;
    bool Connect(const std::string& ip, int port) override;
    void Update() override;
    void Close() override;
    bool AwaitsReply() const override { return m_packetHandler.AwaitsReply(); }
    void SetLastPacket(const OutPacket& outPacket) override { m_packetHandler.SetLastPacket(outPacket); }
    bool SendPacket(const OutPacket& oPacket) override;
    void AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler) override {
        m_packetHandler.AddPacketHandler(packetType, std::move(handler));
    }

private:
    void OnDisconnected(Plexo::DisconnectReason reason);

    PacketHandler m_packetHandler;
    Plexo::Engine::CoMainThreadInvoker m_mainThreadInvoker;
    std::shared_ptr<BinaryPacketParserState> m_state = std::make_shared<BinaryPacketParserState>();
    Plexo::NetworkClient m_clientSocket;  // last: its workers use the others
};
