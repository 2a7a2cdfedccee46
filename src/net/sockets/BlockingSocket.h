#pragma once
#include "net/sockets/INetworkClient.h"
#include "net/sockets/PacketSocket.h"

/// The usual connection to the game server. It lives on the main thread, and a request that needs a new
/// connection holds up the frame until there is one or none can be had. When an answer stays out or the
/// connection fails, the player chooses: send again, or begin anew.
class BlockingSocket : public INetworkClient, public PacketSocket {
public:
    BlockingSocket() : PacketSocket("BlockingSocket") {}

    bool Disconnected() const override { return !isConnected(); }
    bool Connect(const std::string& ip, int port) override;
    void Update() override;
    void Close() override { DestorySocket(); }
    bool AwaitsReply() const override { return m_sLastPacket.has_value(); }
    void SetLastPacket(const OutPacket& outPacket) override { m_sLastPacket = outPacket; }
    bool SendPacket(const OutPacket& oPacket) override;
    void AddPacketHandler(Reply packetType, OnPacket handler) override;

private:
    void HandlePacket();
    void GiveUp();
    PacketOwner GetOwner() const override;
    void OnFrame(const FrameHeader& header) override;
    bool EndsWait(Reply packetType) const override;
    void OnClosed() override;
    void LogReport(const std::string& str) const override;
};
