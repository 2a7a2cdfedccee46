/*
 * Keeps only the latest request and its reply; key, number and fields must all match for a repeat,
 * so the same request under a newer key is answered afresh.
 */
#include "sandbox/server/GameSession.h"

#include <algorithm>

const OutPacket* GameSession::FindReply(int key, PacketProtocol::ECLIENTINTER id,
                                        std::span<const uint8_t> fields) const {
    bool isSame =
        m_reply && m_reply->packetType() == id && key == m_requestKey && std::ranges::equal(fields, m_fields);
    return isSame ? &*m_reply : nullptr;
}

void GameSession::Answered(int key, std::span<const uint8_t> fields, const OutPacket& reply) {
    ++m_key;
    m_requestKey = key;
    m_fields.assign(fields.begin(), fields.end());
    m_reply = reply;
}
