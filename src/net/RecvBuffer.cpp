#include "net/RecvBuffer.h"

#include <cstring>

bool RecvBuffer::Add(const uint8_t* bytes, int length) {
    int capacity = static_cast<int>(m_Buff.size());
    if (length > capacity - BytesAvalable()) return false;
    // To the front only when it must be, or when there is nothing to move.
    if (Position == Length || length > capacity - Length) {
        std::memmove(m_Buff.data(), Next(), static_cast<size_t>(BytesAvalable()));
        Length -= Position;
        Position = 0;
    }
    std::memcpy(m_Buff.data() + Length, bytes, static_cast<size_t>(length));
    Length += length;
    return true;
}

void RecvBuffer::ReadBytes(uint8_t* bytes, int size) {
    std::memcpy(bytes, Next(), static_cast<size_t>(size));
    Position += size;
}
