#pragma once
#include <deque>

#include "net/wire/PacketProtocol.h"
#include "sandbox/server/PacketServer.h"

/// A game server that notes what it gets, and says only what a test tells it to. The client is pointed at it.
class ScriptedServer : public PacketServer {
public:
    using Bytes = std::vector<uint8_t>;

    ScriptedServer();

    /// Takes what the client has sent, and lets what was said reach it.
    void Serve();
    /// Over the newest connection; false when there is none.
    bool Say(int reply, const Bytes& fields);

    std::deque<std::pair<PacketProtocol::ECLIENTINTER, Bytes>> requests;  // the oldest first

private:
    void OnPacket(Link& link, const FrameHeader& header, PacketProtocol::ECLIENTINTER id,
                  InPacket& packet) override;
};
