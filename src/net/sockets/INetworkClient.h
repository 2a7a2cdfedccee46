#pragma once
#include <string>

#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

/// The connection to the game server, as `NetworkManager` drives it.
class INetworkClient {
public:
    virtual ~INetworkClient() = default;

    /// A request would need a new connection.
    virtual bool Disconnected() const = 0;
    virtual bool Connect(const std::string& ip, int port) = 0;
    virtual void Update() = 0;  // once a frame
    virtual void Close() = 0;

    /// A request waits for its answer.
    virtual bool AwaitsReply() const = 0;
    /// Names the request that now waits for an answer: when there is no connection to be had, the player is
    /// asked whether to send it again.
    virtual void SetLastPacket(const OutPacket& outPacket) = 0;
    /// False when it could not go out; the player has been asked then.
    virtual bool SendPacket(const OutPacket& oPacket) = 0;
    virtual void AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler) = 0;
};
