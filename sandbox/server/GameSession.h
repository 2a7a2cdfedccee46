#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "net/wire/OutPacket.h"

/// Which requests the game server has answered. It outlives connections, for the client may reconnect between
/// any two requests, and both ports of the server share it.
///
/// Every reply carries a new session key, and clients send back the key of the last reply that they got. So a
/// request that comes again under its old key is one whose reply was lost.
class GameSession {
public:
    /// The reply of that very request, when it was answered before; else null.
    const OutPacket* FindReply(int key, PacketProtocol::ECLIENTINTER id,
                               std::span<const uint8_t> fields) const;
    void Answered(int key, std::span<const uint8_t> fields, const OutPacket& reply);
    int Key() const { return m_key; }  // of the last reply

    /// The client that got the replies so far is replaced by another.
    void BeginLogin() { m_firstKey = m_key + 1; }
    bool IsReplaced(int key) const { return key != 0 && key < m_firstKey; }

private:
    int m_key = 0;
    int m_firstKey = 0;  // of the client that is logged in

    int m_requestKey = 0;
    std::vector<uint8_t> m_fields;     // of the last request
    std::optional<OutPacket> m_reply;  // has the number of the request
};
