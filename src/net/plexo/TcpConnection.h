#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "engine/device/Socket.h"
#include "engine/device/Worker.h"
#include "net/plexo/INetworkLogger.h"

namespace Brevo::Network {

/// One TCP connection that works in the background: it connects, reads as long as it stands, and writes what
/// is queued in that order. It tells by its events, on the worker's thread, never under its lock; so a
/// handler may call anything here. It knows nothing of packets.
class TcpConnection {
public:
    explicit TcpConnection(Plexo::INetworkLogger& logger);
    ~TcpConnection();

    // Set before the first connection.
    std::function<void()> Connected;
    std::function<void()> Closed;                                      // not after a connect that failed
    std::function<void(std::span<const uint8_t> bytes)> DataReceived;  // valid during the call
    std::function<void(const std::exception& error)> Error;            // closes right after

    bool IsConnected() const;
    /// False when it is connected or connecting already, or when that cannot even begin.
    bool Connect(const std::string& address, int port);
    void Send(std::vector<uint8_t> bytes);
    enum Tell { TELL, SILENT };
    void Close(Tell tell = TELL);

private:
    Worker::Rest Work();
    void FinishConnect();
    bool Read();
    void WriteQueued();
    void HandleError(const std::exception& error);

    Plexo::INetworkLogger& m_logger;
    mutable std::mutex m_connLock;  // guards all of these
    Socket m_client;
    bool m_connecting = false, m_connected = false;
    std::deque<std::vector<uint8_t>> m_sendQueue;

    std::vector<uint8_t> m_recvBuffer;  // of the worker
    std::unique_ptr<Worker> m_worker;   // last: it ends first
};

}  // namespace Brevo::Network
