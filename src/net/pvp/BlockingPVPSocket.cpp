#include "net/pvp/BlockingPVPSocket.h"

#include "engine/base/Clock.h"
#include "net/wire/PacketProtocol.h"

static constexpr float PATIENCE = 20;  // seconds before a request is sent again

BlockingPVPSocket::BlockingPVPSocket() : SessionSocket("BlockingPVPSocket", Request::CI_PostPVPLogin) {}

void BlockingPVPSocket::AddLastPacket(const OutPacket& oPacket) {
    Lock lock(m_mutex);
    AddPacket(oPacket);
    m_sLastPacket = oPacket;
    m_LastSendPacketTime = Clock::LogTime();
}

void BlockingPVPSocket::Work() {
    {
        Lock lock(m_mutex);
        if (isConnected() && Clock::LogTime() >= std::max(m_LastSendPacketTime, m_lastReceived) + PATIENCE)
            Resend();
    }
    SessionSocket::Work();
}

/// The server may never have seen it: it was under way when the old connection ended.
void BlockingPVPSocket::OnOpened() {
    auto isLast = [this](const OutPacket& waiting) { return waiting.Body() == m_sLastPacket->Body(); };
    if (m_sLastPacket && std::ranges::none_of(m_SendBuffer, isLast)) Resend();
    SessionSocket::OnOpened();
}

/// Heartbeats and the other side's doings come at any time, and say nothing about the request.
bool BlockingPVPSocket::EndsWait(Reply packetType) const {
    if (!m_sLastPacket) return false;
    Request last = m_sLastPacket->packetType();
    bool isResult = last == Request::CI_PVPEscape && packetType == Reply::IC_PVP_ResultStage;
    return static_cast<int>(packetType) == static_cast<int>(last) || isResult;
}

void BlockingPVPSocket::Resend() {
    if (!m_isResending || !m_sLastPacket) return;
    m_SendBuffer.push_back(*m_sLastPacket);
    m_LastSendPacketTime = Clock::LogTime();
}
