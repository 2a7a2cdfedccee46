#pragma once
#include <deque>

#include "engine/device/Socket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/TakeFrame.h"

/// Speaks with a server in packets, one by one, without any of the client's own habits.
class RawClient {
public:
    /// `poll` lets the server run.
    RawClient(int port, PacketOwner owner, std::function<void()> poll);

    void Send(const OutPacket& packet);
    void SendBytes(std::span<const uint8_t> bytes);

    /// The next packet, at its id, once the server has run; none when it says nothing.
    std::optional<InPacket> Receive();
    /// The next packet of that kind, at its first field; skips others. Fails the test when none comes.
    InPacket Expect(PacketProtocol::EINTERCLIENT id);
    bool IsClosed();

    PacketOwner owner;  // as the last frame said

private:
    void Read();

    std::function<void()> m_poll;
    Socket m_socket;
    std::vector<uint8_t> m_bytes = std::vector<uint8_t>(65536);  // of one read
    RecvBuffer m_received;
    uint32_t m_sendKey = 0, m_receiveKey = 0;
    bool m_isClosed = false;
};
