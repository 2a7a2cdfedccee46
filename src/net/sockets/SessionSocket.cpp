/*
 * Requests are queued under the lock; the worker's rounds connect if need be, then frame and write
 * what waits. `Update` reads on the main thread and handles at most one reply a call. An empty
 * address keeps the worker from connecting, so `SetTarget` has to come before requests can leave.
 */
#include "net/sockets/SessionSocket.h"

#include "engine/base/Clock.h"
#include "framework/Logging.h"

void SessionSocket::SetTarget(const std::string& ip, int port, int connectWait) {
    Lock lock(m_mutex);
    m_ip = ip;
    m_port = port;
    m_connectWait = connectWait;
}

void SessionSocket::SetOwner(const PacketOwner& owner) {
    Lock lock(m_mutex);
    m_owner = owner;
}

void SessionSocket::AddPacket(const OutPacket& oPacket) {
    Lock lock(m_mutex);
    m_SendBuffer.push_back(oPacket);
    if (m_worker) m_worker->Wake();
}

void SessionSocket::Start() {
    m_worker = std::make_unique<Worker>([this] {
        Work();
        return Worker::Rest{ROUND};
    });
}

void SessionSocket::Stop() {
    // The worker ends first; otherwise one of its rounds could connect again for a request queued
    // after the closing.
    m_worker.reset();
    DestorySocket();
}

void SessionSocket::Work() {
    if (IsConnectDue()) OpenTarget();
    Lock lock(m_mutex);
    try {
        FrameWaiting();
        Write();
    } catch (const Socket::Error& error) {
        Warn("Send", std::string("error = ") + error.what());
        DestorySocket();
    }
}

/// When something waits to be sent and there is no connection; once a second at most.
bool SessionSocket::IsConnectDue() const {
    Lock lock(m_mutex);
    return !m_SendBuffer.empty() && !m_conn.IsConnected() && !m_ip.empty() &&
           Clock::LogTime() >= m_lastTry + ROUND;
}

bool SessionSocket::Connect(std::function<void()> handler) {
    OnConnectComplete = std::move(handler);
    DestorySocket();
    return OpenTarget();
}

bool SessionSocket::OpenTarget() {
    std::string ip;
    int port, wait;
    {
        Lock lock(m_mutex);
        // Noted before the attempt, so that a failed one also delays the worker's next.
        m_lastTry = Clock::LogTime();
        ip = m_ip;
        port = m_port;
        wait = m_connectWait;
    }
    try {
        // The lock is released by now, because this may wait long. A wait of 2500 gives 2.5
        // seconds, 0 gives -1.
        return Open(ip, port, wait < 1 ? -1 : wait / 1000.f);
    } catch (const Socket::Error& error) {
        Warn("Connect", Format("ip={0}, port={1}, error [{2}] {3}", ip, port, error.code, error.what()));
        return false;
    }
}

void SessionSocket::OnOpened() {
    m_needsLogin = m_SendBuffer.empty() || m_SendBuffer.front().packetType() != m_login;
}

void SessionSocket::Update() {
    Poll();
    // The member is emptied before the call, so a handler may call `Connect` and its new handler
    // stays.
    if (OnConnectComplete && HasKeys()) std::exchange(OnConnectComplete, nullptr)();
    if (auto reply = NextReply()) Handle(reply->id, reply->packet);
}

bool SessionSocket::TakeNeedsLogin() {
    Lock lock(m_mutex);
    return std::exchange(m_needsLogin, false);
}

void SessionSocket::LogReport(const std::string& str) const {
    if (UtilFunction::IsDebugTime()) UtilFunction::Log(str);
}
