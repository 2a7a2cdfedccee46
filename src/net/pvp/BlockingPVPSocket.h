#pragma once
#include <atomic>

#include "net/sockets/SessionSocket.h"

/// The connection to the server of the real-time arena. It sends the last request again until something
/// arrives.
class BlockingPVPSocket : public SessionSocket {
public:
    BlockingPVPSocket();

    /// Queues a request that must not get lost.
    void AddLastPacket(const OutPacket& oPacket);
    void SetResending(bool isOn) { m_isResending = isOn; }

private:
    void Work() override;
    void OnOpened() override;
    bool EndsWait(Reply packetType) const override;
    void Resend();

    std::atomic<bool> m_isResending{false};
};
