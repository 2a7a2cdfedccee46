#pragma once
#include "engine/device/Worker.h"
#include "net/sockets/PacketSocket.h"

/// What the connections to the arena and to the chat share: requests are queued, and a worker connects and
/// sends. The main thread receives. The worker never touches tables, scenes or the player's state; it has the
/// copies that `SetTarget` and `SetOwner` gave it.
class SessionSocket : public PacketSocket {
public:
    using Request = PacketProtocol::ECLIENTINTER;

    /// Where to connect, and how many milliseconds that may take; below 1 as long as the system tries.
    void SetTarget(const std::string& ip, int port, int connectWait);
    /// Whose packets go out from now on.
    void SetOwner(const PacketOwner& owner);
    void AddPacket(const OutPacket& oPacket);

    /// Connects anew, on the caller's thread; false when there is no connection then. `Update` calls
    /// `handler` once the server has sent its keys.
    bool Connect(std::function<void()> handler);

    /// Starts and ends the worker.
    void Start();
    void Stop();

    /// Each frame: receives, and hands on one reply.
    void Update();
    /// True once after a new connection: the server wants a login again, behind what waits.
    bool TakeNeedsLogin();

protected:
    SessionSocket(const char* name, Request login) : PacketSocket(name), m_login(login) {}

    /// One round of the worker, each second and whenever there is something to send.
    virtual void Work();
    void OnOpened() override;
    void OnClosed() override { m_needsLogin = false; }

private:
    PacketOwner GetOwner() const override { return m_owner; }
    bool IsConnectDue() const;
    bool OpenTarget();
    void LogReport(const std::string& str) const override;

    const Request m_login;
    PacketOwner m_owner;
    std::string m_ip;
    int m_port = 0, m_connectWait = 0;
    float m_lastTry = -ROUND;
    bool m_needsLogin = false;
    std::function<void()> OnConnectComplete;  // main thread only
    std::unique_ptr<Worker> m_worker;

    static constexpr float ROUND = 1;  // seconds
};
