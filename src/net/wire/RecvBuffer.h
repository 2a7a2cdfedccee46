#pragma once
#include <cstdint>
#include <vector>

/// The bytes that a connection has received and nobody has taken yet, up to a fixed number. Takes only the
/// memory that they need.
class RecvBuffer {
public:
    explicit RecvBuffer(int capacity) : m_capacity(capacity) {}

    /// False, and nothing is stored, when they do not fit.
    bool Add(const uint8_t* bytes, int length);
    /// Takes the next bytes; there must be so many.
    void ReadBytes(uint8_t* bytes, int size);
    void Clear();

    const uint8_t* Next() const { return m_Buff.data() + Position; }
    int BytesAvalable() const { return Length() - Position; }

    int Position = 0;                                               // of the next byte to take
    int Length() const { return static_cast<int>(m_Buff.size()); }  // where the stored ones end

private:
    int m_capacity;
    std::vector<uint8_t> m_Buff;
};
