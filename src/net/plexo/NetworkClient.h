#pragma once
#include <atomic>

#include "net/plexo/Packet.h"
#include "net/plexo/TcpConnection.h"
#include "net/plexo/Timers.h"
#include "net/wire/RecvBuffer.h"

namespace Plexo {

enum class DisconnectReason { ServerClosed, ClientClosed, NetworkError };
const char* Name(DisconnectReason reason);

/// Turns a TCP connection into a session of packets: connects with a few retries, walks the chain of packet
/// definitions, and hands out what arrives. What is sent before the handshake waits for it.
///
/// `StartConnect`, `SendPayload` and `Close` may be called from any thread; the callbacks come on workers.
class NetworkClient {
public:
    static constexpr size_t kRecvBufferSize = 4194304;  // a longer frame could never arrive whole

    struct Callbacks {
        std::function<void()> onConnected;
        std::function<void(DisconnectReason)> onDisconnected;
        std::function<void(int protocol, Packet::Bytes payload)> onServerMessage;
    };
    struct Retry {
        bool isOn = false;
        int maxCount = 0;    // attempts; below 0 any number
        int maxSeconds = 0;  // after which no attempt begins
    };
    NetworkClient(std::string sessionName, std::shared_ptr<Packet::IPacketDefinition> handshake,
                  std::shared_ptr<Packet::IPacketParserState> state, Callbacks callbacks, Retry retry,
                  std::shared_ptr<INetworkLogger> logger = nullptr);
    ~NetworkClient();

    bool IsConnected() const { return m_session.IsConnected(); }
    bool Connecting() const { return m_connecting; }  // also between two attempts

    float LastReceived() const { return m_lastReceived; }  // on the log clock; also a part of a packet

    /// False when it connects or is connected already.
    bool StartConnect(const std::string& address, int port);
    /// False when the connection is gone. True also when the payload waits for the handshake.
    bool SendPayload(int protocol, Packet::Bytes payload);
    void Close();

private:
    void OnServerConnectTimer();
    void OnServerConnected();
    void OnServerDataReceived(Packet::Segment segment);
    bool TakeFrame();
    void OnServerMessage(const Packet::PacketStructure& structure, Packet::Segment body);
    void ProcessDisconnect(DisconnectReason reason);
    bool RetryConnect();
    void Send(int protocol, const Packet::Bytes& payload);
    void FlushDeferredSend();

    const std::string m_sessionName;
    const std::shared_ptr<INetworkLogger> m_logger;
    const Callbacks m_callbacks;
    const Retry m_retry;
    const std::shared_ptr<Packet::IPacketDefinition> m_initialPacketDefinition;
    const std::shared_ptr<Packet::IPacketParserState> m_packetParserState;

    std::atomic<bool> m_connecting{false};
    std::atomic<float> m_lastReceived{0};

    std::recursive_mutex
        m_lock;  // guards all that follows; taken before those of the timer and the connection
    bool m_didRequestDisconnect = false;
    std::shared_ptr<Packet::IPacketDefinition> m_packetDefinition;
    RecvBuffer m_recvBuffer;
    std::vector<std::pair<int, Packet::Bytes>> m_deferredSendPayloads;
    bool m_deferSendPackets = true;
    std::string m_address;
    int m_port = 0;
    float m_connectStartTime = 0;
    int m_currentRetryCount = 0;

    Utility::OneTimeTimer m_serverConnectTimer{20};
    Brevo::Network::TcpConnection m_session;
};

}  // namespace Plexo
