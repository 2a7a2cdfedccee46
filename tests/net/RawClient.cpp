/*
 * Drives a server by hand over a blocking-style exchange: each read lets the server run through
 * the poll callback, gathers its bytes and cuts frames from them. Both directions keep a key of
 * their own, taken from the key packet that opens the connection, so packets must be sent and read
 * in order.
 */
#include "tests/net/RawClient.h"

#include <gtest/gtest.h>

#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketProtocol.h"
#include "tests/net/Loopback.h"

RawClient::RawClient(int port, PacketOwner self, std::function<void()> poll)
    : owner(self),
      m_poll(std::move(poll)),
      m_socket(Socket::Open("127.0.0.1", port)),
      m_received(PacketDefine::RECVDATA_MAXSIZE) {
    SettleLoopback();
    EXPECT_TRUE(m_socket.Connect(1));
    // Lets the server accept the connection and send its keys.
    Read();
    uint32_t keys[3] = {};
    EXPECT_EQ(m_received.BytesAvalable(), PacketDefine::KEYPACKETSIZE);
    m_received.ReadBytes(reinterpret_cast<uint8_t*>(keys), sizeof keys);
    EXPECT_EQ(keys[0], 8u);
    m_sendKey = keys[1];
    m_receiveKey = keys[2];
}

void RawClient::Read() {
    SettleLoopback();
    // Settled before, so that the server sees what was sent, and after, so that its answer can be
    // read.
    m_poll();
    SettleLoopback();
    try {
        int count;
        while ((count = m_socket.Read(m_bytes)) > 0) EXPECT_TRUE(m_received.Add(m_bytes.data(), count));
        // 0 ends the stream and a negative count means nothing more for now; once set, the flag
        // stays.
        m_isClosed |= count == 0;
    } catch (const Socket::Error&) {
        m_isClosed = true;
    }
}

void RawClient::Send(const OutPacket& packet) {
    std::deque<std::vector<uint8_t>> pieces;
    // Steps the key once per packet.
    packet.Pack(pieces, PacketProtocol::PACKET_VER, EncDec::CrtRand(m_sendKey), owner);
    for (auto& piece : pieces) SendBytes(piece);
}

void RawClient::SendBytes(std::span<const uint8_t> bytes) {
    EXPECT_TRUE(m_socket.WriteAll(bytes, 1));
}

std::optional<InPacket> RawClient::Receive() {
    Read();
    FrameHeader header;
    auto packet = TakeFrame(m_received, m_receiveKey, header);
    if (packet) owner = header.owner;
    return packet;
}

InPacket RawClient::Expect(PacketProtocol::EINTERCLIENT id) {
    // Packets skipped here are gone for later calls.
    while (auto packet = Receive())
        if (packet->Decode2() == static_cast<int>(id)) return *packet;
    ADD_FAILURE() << Name(id) << " did not come";
    // ADD_FAILURE does not leave the test, so something has to be returned.
    return InPacket({});
}

bool RawClient::IsClosed() {
    Read();
    return m_isClosed;
}
