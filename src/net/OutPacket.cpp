/*
 * Builds the body of a packet by appending the raw bytes of each value to one growing buffer,
 * which begins with the two-byte id.
 */
#include "net/OutPacket.h"

#include <stdexcept>

#include "engine/base/Utf.h"

OutPacket::OutPacket(int packetType) {
    Encode2(static_cast<int16_t>(packetType));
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
    // Checked before anything is written, so a refused text leaves the packet as it was.
    if (units.size() > 0x7fff) throw std::length_error("a text is too long for a packet");
    // The count is of UTF-16 units, not of bytes: "Ab" becomes 02 00 41 00 62 00.
    Encode2(static_cast<int16_t>(units.size()));
    auto* bytes = reinterpret_cast<const uint8_t*>(units.data());
    m_buffer.insert(m_buffer.end(), bytes, bytes + units.size() * 2);
}
