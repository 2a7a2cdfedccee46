#pragma once
#include <deque>

#include "engine/device/Socket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/TakeFrame.h"

/// A client's connection to one of the stand-in servers. Sends the key packet first; after that, packets go
/// both ways.
class Link {
public:
    explicit Link(Socket socket);

    /// Takes what has arrived; false once the client has closed.
    bool Read();
    /// Sends on what waits, as much as goes.
    void Write();
    /// The next packet that the client has sent, at its id. Throws when it cannot be right.
    std::optional<InPacket> Next(FrameHeader& header);
    void Send(const OutPacket& packet, const PacketOwner& owner);

    Socket::Awaited Awaited() const { return {&m_socket, !m_unsent.empty()}; }

private:
    Socket m_socket;
    RecvBuffer m_received;
    std::deque<std::vector<uint8_t>> m_unsent;
    uint32_t m_clientKey, m_serverKey;  // of the next frame in each direction
};
