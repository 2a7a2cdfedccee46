/*
 * Runs one socket in rounds on a worker. Connect opens the socket and wakes the worker, whose Work
 * then finishes the connection, writes the queue and reads until nothing is left. The socket, the
 * two state flags and the queue are shared between callers and worker under one lock, and an event
 * is raised only after that lock has been let go.
 */
#include "net/plexo/TcpConnection.h"

namespace Brevo::Network {

static constexpr size_t kRecvBufferSize = 131072;

TcpConnection::TcpConnection(Plexo::INetworkLogger& logger)
    : m_logger(logger),
      m_recvBuffer(kRecvBufferSize),
      m_worker(std::make_unique<Worker>([this] { return Work(); })) {}
TcpConnection::~TcpConnection() = default;

bool TcpConnection::IsConnected() const {
    std::lock_guard lock(m_connLock);
    return m_connected;
}

bool TcpConnection::Connect(const std::string& address, int port) {
    try {
        std::lock_guard lock(m_connLock);
        if (m_connecting || m_connected) return false;
        m_connecting = true;
        m_client = Socket::Open(address, port);
    } catch (const Socket::Error& error) {
        // The guard has ended with the try block. It must have, as HandleError calls Close, which
        // takes the same non-recursive mutex; Close also takes back m_connecting, so that the next
        // Connect is not refused.
        HandleError(error);
        return false;
    }
    m_worker->Wake();
    return true;
}

// Bytes given before the connection stands wait in the queue, since WriteQueued takes none until
// m_connected is set. Close drops what is left.
void TcpConnection::Send(std::vector<uint8_t> bytes) {
    std::lock_guard lock(m_connLock);
    m_sendQueue.push_back(std::move(bytes));
    m_worker->Wake();
}

void TcpConnection::Close(Tell tell) {
    bool wasOpen;
    {
        std::lock_guard lock(m_connLock);
        // Read before the flags are cleared: a second Close finds both false and does not raise
        // Closed again.
        wasOpen = m_connecting || m_connected;
        m_connecting = m_connected = false;
        m_client.Close();
        m_sendQueue.clear();
    }
    if (wasOpen && tell == TELL && Closed) Closed();
}

void TcpConnection::HandleError(const std::exception& error) {
    Close(SILENT);  // before anybody hears of it: who does may connect again at once
    if (Error) Error(error);
}

Worker::Rest TcpConnection::Work() {
    try {
        FinishConnect();
        WriteQueued();
        while (Read()) {
        }
    } catch (const std::exception& error) {
        HandleError(error);
    }
    std::lock_guard lock(m_connLock);
    return {-1, m_client.Handle(), m_connecting || !m_sendQueue.empty()};
}

void TcpConnection::FinishConnect() {
    {
        std::lock_guard lock(m_connLock);
        if (!m_connecting) return;
        try {
            if (!m_client.Connect()) return;
        } catch (const Socket::Error&) {
            m_connecting = false;  // so that the close that follows is not reported as one
            throw;
        }
        m_connecting = false;
        m_connected = true;
    }
    if (Connected) Connected();
}

/// False when there is nothing to read, or nowhere to read from.
bool TcpConnection::Read() {
    int count;
    try {
        std::lock_guard lock(m_connLock);
        if (!m_connected) return false;
        count = m_client.Read(m_recvBuffer);
    } catch (const Socket::Error& error) {
        if (error.code != ECONNRESET) throw;
        count = 0;  // the other side has closed, only less politely
    }
    // Below 0 there is nothing to read now and the connection stays; 0 means that the other side
    // has closed.
    if (count < 0) return false;
    if (count == 0) {
        Close();
        return false;
    }
    if (DataReceived) DataReceived({m_recvBuffer.data(), static_cast<size_t>(count)});
    return true;
}

void TcpConnection::WriteQueued() {
    std::lock_guard lock(m_connLock);
    while (m_connected && !m_sendQueue.empty()) {
        m_logger.Log("Network: DoSendOne");
        auto& bytes = m_sendQueue.front();
        // A write may take only a part: of 100 bytes with 60 taken, 40 stay at the front for the
        // next round, ahead of what was queued later.
        bytes.erase(bytes.begin(), bytes.begin() + m_client.Write(bytes));
        if (!bytes.empty()) return;
        m_sendQueue.pop_front();
        if (m_sendQueue.empty()) m_logger.Log("Network: Send Complete");
    }
}

}  // namespace Brevo::Network
