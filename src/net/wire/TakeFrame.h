#pragma once
#include <optional>

#include "net/wire/FrameHeader.h"
#include "net/wire/InPacket.h"
#include "net/wire/RecvBuffer.h"

/// The next packet that has arrived whole, with its read position at its id; none while there is none. Moves
/// the key on by one step for each. Throws when the length in the header is impossible: the connection must
/// close then, for nobody knows where the next frame begins.
std::optional<InPacket> TakeFrame(RecvBuffer& received, uint32_t& uSeqRecv, FrameHeader& header);
