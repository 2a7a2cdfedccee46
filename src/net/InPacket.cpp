/*
 * Copies numbers as raw bytes from Position and moves it on by their size. A text is a 16-bit
 * count and then UTF-16 units, handed out as UTF-8.
 */
#include "net/InPacket.h"

#include <cstring>
#include <stdexcept>

#include "engine/base/Utf.h"

template <class T>
T InPacket::Decode() {
    T value{};
    // Also catches a Position set beyond the end, where BytesAvalable would wrap round to a huge
    // number.
    if (Position >= m_Buff.size()) return value;
    if (BytesAvalable() < sizeof value) throw std::out_of_range("a packet ends within a field");
    std::memcpy(&value, m_Buff.data() + Position, sizeof value);
    Position += sizeof value;
    return value;
}

uint8_t InPacket::Decode1() {
    return Decode<uint8_t>();
}
int16_t InPacket::Decode2() {
    return Decode<int16_t>();
}
int32_t InPacket::Decode4() {
    return Decode<int32_t>();
}
int64_t InPacket::Decode8() {
    return Decode<int64_t>();
}
float InPacket::DecodeSingle() {
    return Decode<float>();
}

std::string InPacket::DecodeStr() {
    int count = Decode2();
    if (count == 0) return "";
    // The count is in units of two bytes, so 3 needs 6. A negative one is caught before the cast
    // would make it huge.
    if (count < 0 || BytesAvalable() < static_cast<size_t>(count) * 2)
        throw std::out_of_range("a packet ends within a text");
    std::u16string units(static_cast<size_t>(count), 0);
    std::memcpy(units.data(), m_Buff.data() + Position, units.size() * 2);
    Position += units.size() * 2;
    return ToUtf8(units);
}
