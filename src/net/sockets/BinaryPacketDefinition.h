#pragma once
#include <atomic>

#include "net/plexo/Packet.h"

/// The keys of a connection to the game server, and whose packets it carries.
struct BinaryPacketParserState : Plexo::Packet::IPacketParserState {
    uint32_t seqSendKey = 0, seqRecvKey = 0;  // of the next frame in each direction
    std::atomic<int> Usn{0}, Csn{0};          // copies from the main thread
    std::atomic<int> SessionKey{0};           // as the last frame said
};

/// How a connection begins: 12 bytes with both keys. After them come data frames.
class KeyPacketDefinition : public Plexo::Packet::IPacketDefinition {
public:
    KeyPacketDefinition();
    std::shared_ptr<IPacketDefinition> Next() const override;
};

/// The frames that carry requests and replies.
class BinaryPacketDefinition : public Plexo::Packet::IPacketDefinition {
public:
    BinaryPacketDefinition();
    std::shared_ptr<IPacketDefinition> Next() const override { return nullptr; }
};
