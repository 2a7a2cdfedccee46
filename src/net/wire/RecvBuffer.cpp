/*
 * Keeps received bytes in a vector behind a read position; reading only moves that position, and
 * the space is reclaimed when bytes are added.
 */
#include "net/wire/RecvBuffer.h"

#include <cstring>

bool RecvBuffer::Add(const uint8_t* bytes, int length) {
    if (length > m_capacity - BytesAvalable()) return false;
    // With capacity 10, 8 stored and 5 taken, 6 more fit beside the 3 unread, but only once the
    // taken 5 are erased, as 6 > 10 - 8.
    if (BytesAvalable() == 0 || length > m_capacity - Length()) {  // not each time: it moves the rest
        m_Buff.erase(m_Buff.begin(), m_Buff.begin() + Position);
        Position = 0;
    }
    m_Buff.insert(m_Buff.end(), bytes, bytes + length);
    return true;
}

void RecvBuffer::ReadBytes(uint8_t* bytes, int size) {
    std::memcpy(bytes, Next(), static_cast<size_t>(size));
    Position += size;
}

void RecvBuffer::Clear() {
    m_Buff.clear();
    Position = 0;
}
