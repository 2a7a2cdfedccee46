/*
 * Reading and writing share one list of offsets, so the two directions cannot drift apart.
 */
#include "net/wire/FrameHeader.h"

#include <cstring>

namespace {

/// The fields as they lie on the wire.
template <class Header, class Copy>
void Walk(Header& header, const Copy& copy) {
    // Copied singly, since the struct in memory has padding behind `checkWord` that the 18 wire
    // bytes lack.
    copy(header.checkWord, 0);
    copy(header.bodyLength, 2);
    copy(header.owner.USN, 6);
    copy(header.owner.CSN, 10);
    copy(header.owner.SessionKey, 14);
}

}  // namespace

FrameHeader FrameHeader::Read(const uint8_t* bytes) {
    FrameHeader header;
    Walk(header, [bytes](auto& field, int at) { std::memcpy(&field, bytes + at, sizeof field); });
    return header;
}

void FrameHeader::Write(uint8_t* bytes) const {
    Walk(*this, [bytes](auto& field, int at) { std::memcpy(bytes + at, &field, sizeof field); });
}
