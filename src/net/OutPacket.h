#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

/// Writes a packet: the id, then its fields, little-endian, in the order of the calls.
class OutPacket {
public:
    explicit OutPacket(int packetType);

    void Encode1(uint8_t value);
    void Encode2(int16_t value);
    void Encode4(int32_t value);
    void Encode8(int64_t value);
    void EncodeFloat(float value);
    void EncodeStr(std::string_view value);  // UTF-8 here, UTF-16 on the wire

    const std::vector<uint8_t>& Body() const { return m_buffer; }

private:
    template <class T>
    void Encode(T value);
    std::vector<uint8_t> m_buffer;
};
