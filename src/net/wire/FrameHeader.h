#pragma once
#include <cstdint>

/// Whose packet a frame carries. Clients send what their last reply said.
struct PacketOwner {
    int USN = 0;  // account
    int CSN = 0;  // character
    int SessionKey = 0;
};

/// What stands before every packet on the wire: 18 bytes, little-endian, never scrambled.
struct FrameHeader {
    uint16_t checkWord = 0;
    int32_t bodyLength = 0;  // of the packet behind it, its id included
    PacketOwner owner;

    static FrameHeader Read(const uint8_t* bytes);
    void Write(uint8_t* bytes) const;

    /// Follows from the protocol's version and the key that the frame is scrambled with.
    static uint16_t CheckWord(uint16_t uSeqBase, uint32_t uSeqKey) {
        return static_cast<uint16_t>(uSeqBase ^ uSeqKey >> 16);
    }
};
