/*
 * Buffers both directions of one connection. Read fills the receive buffer and Next cuts packets
 * out of it, while Send only queues pieces, which Write passes to the socket in order. Errors are
 * thrown, for the owner to close the link.
 */
#include "sandbox/server/Link.h"

#include <random>

#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketProtocol.h"

static constexpr size_t MOST_UNSENT = 10'000;  // pieces

static uint32_t NewKey() {
    static std::random_device s_random;
    return s_random();
}

Link::Link(Socket socket)
    : m_socket(std::move(socket)),
      m_received(PacketDefine::RECVDATA_MAXSIZE),
      m_clientKey(NewKey()),
      m_serverKey(NewKey()) {
    // Queued in the constructor, so that it precedes every frame. The first number is 8, for the
    // two keys of 4 bytes.
    uint32_t keys[] = {2 * sizeof(uint32_t), m_clientKey, m_serverKey};  // the length of the rest first
    auto* bytes = reinterpret_cast<const uint8_t*>(keys);
    m_unsent.emplace_back(bytes, bytes + sizeof keys);
}

bool Link::Read() {
    std::array<uint8_t, 65536> bytes;
    int count = m_socket.Read(bytes);
    if (count > 0 && !m_received.Add(bytes.data(), count))
        throw std::length_error("too much waits to be read");
    return count != 0;
}

void Link::Write() {
    while (!m_unsent.empty()) {
        auto& piece = m_unsent.front();
        piece.erase(piece.begin(), piece.begin() + m_socket.Write(piece));
        // The socket took only a part; the rest waits at the front for the next call.
        if (!piece.empty()) break;
        m_unsent.pop_front();
    }
    if (m_unsent.size() > MOST_UNSENT) throw std::length_error("a client does not read");
}

std::optional<InPacket> Link::Next(FrameHeader& header) {
    // Copied first, because taking a frame moves m_clientKey on, while the check word belongs to
    // the key before.
    uint32_t key = m_clientKey;
    auto packet = TakeFrame(m_received, m_clientKey, header);
    if (packet && header.checkWord != FrameHeader::CheckWord(PacketProtocol::PACKET_VER, key))
        throw std::runtime_error("a frame has a wrong check word");
    return packet;
}

void Link::Send(const OutPacket& packet, const PacketOwner& owner) {
    packet.Pack(m_unsent, PacketProtocol::PACKET_VER, EncDec::CrtRand(m_serverKey), owner);
}
