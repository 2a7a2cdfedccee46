/*
 * Fields are appended to one plain buffer that begins with the two-byte id, and `Pack` makes
 * scrambled pieces from it. The buffer stays plain, so each packing can use another key and owner.
 * Numbers are copied as they lie in memory, so the wire order is that of the machine.
 */
#include "net/wire/OutPacket.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "net/wire/EncDec.h"
#include "net/wire/FrameHeader.h"
#include "net/wire/PacketDefine.h"

void OutPacket::Init(int id) {
    m_buffer.clear();
    m_buffer.reserve(PacketDefine::INITIAL_BUFFSIZE);
    Encode2(static_cast<int16_t>(id));
}

PacketProtocol::ECLIENTINTER OutPacket::packetType() const {
    // The low byte comes first: 0x34, 0x12 is 0x1234. `Init` has put both bytes there, so they
    // exist in every packet.
    return static_cast<PacketProtocol::ECLIENTINTER>(m_buffer[0] | m_buffer[1] << 8);
}

template <class T>
void OutPacket::Encode(T value) {
    auto* bytes = reinterpret_cast<const uint8_t*>(&value);
    m_buffer.insert(m_buffer.end(), bytes, bytes + sizeof value);
}

void OutPacket::Encode1(uint8_t value) {
    Encode(value);
}
void OutPacket::Encode2(int16_t value) {
    Encode(value);
}
void OutPacket::Encode4(int32_t value) {
    Encode(value);
}
void OutPacket::Encode8(int64_t value) {
    Encode(value);
}
void OutPacket::EncodeFloat(float value) {
    Encode(value);
}

void OutPacket::EncodeStr(std::string_view value) {
    std::u16string units = ToUtf16(value);
    // The length travels as a signed 16-bit number, and a larger one would arrive negative.
    if (units.size() > 0x7fff) throw std::length_error("a text is too long for a packet");
    Encode2(static_cast<int16_t>(units.size()));
    EncodeBuffer({reinterpret_cast<const uint8_t*>(units.data()), units.size() * 2});
}

void OutPacket::EncodeBuffer(std::span<const uint8_t> bytes) {
    m_buffer.insert(m_buffer.end(), bytes.begin(), bytes.end());
}

void OutPacket::EncodeVector3(glm::vec3 value) {
    EncodeStr(Format("{0:0.00} {1:0.00} {2:0.00}", value.x, value.y, value.z));
}
void OutPacket::EncodeQuaternion(glm::quat value) {
    // In the order x, y, z, w, which `InPacket::DecodeQuaternion` expects.
    EncodeStr(Format("{0:0.00} {1:0.00} {2:0.00} {3:0.00}", value.x, value.y, value.z, value.w));
}

void OutPacket::Pack(std::deque<std::vector<uint8_t>>& lSendBuff, uint16_t uSeqBase, uint32_t uSeqKey,
                     const PacketOwner& owner) const {
    size_t header = PacketDefine::HEADERSIZE;
    // Only the first piece has a header, so it leaves less room for the body. A body of 3000 bytes
    // goes out as 18 + 1442, then 1460, then 98.
    for (size_t done = 0; header || done < m_buffer.size(); header = 0) {
        size_t length = std::min(m_buffer.size() - done, PacketDefine::SOCKET_BUFFSIZE - header);
        std::vector<uint8_t>& piece = lSendBuff.emplace_back(header + length);
        if (header)
            FrameHeader{FrameHeader::CheckWord(uSeqBase, uSeqKey), static_cast<int32_t>(m_buffer.size()),
                        owner}
                .Write(piece.data());
        // The key runs on across the pieces, so the receiver can unscramble the joined body in one
        // go.
        uSeqKey = EncDec::Encrypt(piece.data() + header, m_buffer.data() + done, length, uSeqKey);
        done += length;
    }
}
