/*
 * Cuts one whole packet off the receive buffer and decodes it. Until the body is complete nothing
 * is taken, so the caller can try again after more bytes arrive.
 */
#include "net/wire/TakeFrame.h"

#include <stdexcept>

#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"

std::optional<InPacket> TakeFrame(RecvBuffer& received, uint32_t& uSeqRecv, FrameHeader& header) {
    if (received.BytesAvalable() < PacketDefine::HEADERSIZE) return {};
    // Only peeks: the position stays, and a later call reads the same header again.
    header = FrameHeader::Read(received.Next());
    if (header.bodyLength < 2 || header.bodyLength > PacketDefine::MAX_BODYSIZE)
        throw std::length_error("a frame claims a body of " + std::to_string(header.bodyLength) + " bytes");
    if (received.BytesAvalable() < PacketDefine::HEADERSIZE + header.bodyLength) return {};

    std::vector<uint8_t> frame(static_cast<size_t>(PacketDefine::HEADERSIZE + header.bodyLength));
    received.ReadBytes(frame.data(), static_cast<int>(frame.size()));
    std::optional<InPacket> packet(std::move(frame));
    // The key may step only for a whole frame; stepping it on a partial one would spoil the
    // decoding of all that follow.
    packet->unPack(EncDec::CrtRand(uSeqRecv));
    return packet;
}
