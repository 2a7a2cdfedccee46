#pragma once
#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

/// Reads the fields of a received packet in the order in which the sender wrote them. At the end every number
/// reads as 0 and every text as empty; a field that is cut off in its middle throws.
class InPacket {
public:
    explicit InPacket(std::vector<uint8_t> bytes) : m_Buff(std::move(bytes)) {}

    uint8_t Decode1();
    int16_t Decode2();
    int32_t Decode4();
    int64_t Decode8();
    float DecodeSingle();
    std::string DecodeStr();

    size_t Position = 0;
    size_t BytesAvalable() const { return m_Buff.size() - Position; }

private:
    template <class T>
    T Decode();
    std::vector<uint8_t> m_Buff;
};
