/*
 * Drives one session from the first attempt to its end. `StartConnect` arms a timer, the timer
 * connects, and received bytes are cut into frames, decrypted and handed to the callbacks.
 * Payloads sent early wait until a received frame leads to a definition that is no handshake.
 * `ProcessDisconnect` resets all this and may arm the timer again. The mutex is recursive because
 * handlers and callbacks can come back into methods that lock it.
 */
#include "net/plexo/NetworkClient.h"

#include "engine/base/Clock.h"
#include "net/plexo/DefaultLogger.h"
#include "net/plexo/PacketSerializer.h"

namespace Plexo {

using Lock = std::lock_guard<std::recursive_mutex>;
using namespace Packet;

const char* Name(DisconnectReason reason) {
    // In the order of the enum, whose value is the index: `NetworkError` is 2. A new reason needs
    // its name at the same place.
    static const char* const names[] = {"ServerClosed", "ClientClosed", "NetworkError"};
    return names[static_cast<int>(reason)];
}

NetworkClient::NetworkClient(std::string sessionName, std::shared_ptr<IPacketDefinition> handshake,
                             std::shared_ptr<IPacketParserState> state, Callbacks callbacks, Retry retry,
                             std::shared_ptr<INetworkLogger> logger)
    : m_sessionName(std::move(sessionName)),
      m_logger(logger ? logger : std::make_shared<DefaultLogger>()),
      m_callbacks(std::move(callbacks)),
      m_retry(retry),
      m_initialPacketDefinition(handshake),
      m_packetParserState(std::move(state)),
      m_packetDefinition(handshake),
      m_recvBuffer(kRecvBufferSize),
      m_session(*m_logger) {
    m_serverConnectTimer.Elapsed = [this] { OnServerConnectTimer(); };
    m_session.Connected = [this] { OnServerConnected(); };
    m_session.DataReceived = [this](Segment segment) { OnServerDataReceived(segment); };
    m_session.Error = [this](const std::exception& error) {
        m_logger->LogFormat("{0}: Exception; {1}", m_sessionName, error.what());
        ProcessDisconnect(DisconnectReason::NetworkError);
    };
    m_session.Closed = [this] {
        m_logger->LogFormat("{0}: Disconnected", m_sessionName);
        // Held across the choice of the reason and the reset, since `ProcessDisconnect` clears the
        // flag that is read here.
        Lock lock(m_lock);
        ProcessDisconnect(m_didRequestDisconnect ? DisconnectReason::ClientClosed
                                                 : DisconnectReason::ServerClosed);
    };
}

NetworkClient::~NetworkClient() {
    Close();
}

// Connecting.

bool NetworkClient::StartConnect(const std::string& address, int port) {
    Lock lock(m_lock);
    if (m_connecting || IsConnected()) return false;
    m_logger->LogFormat("{0}: StartConnect", m_sessionName);
    m_address = address;
    m_port = port;
    // Left over from an earlier `Close`, it would make the server's next closing look like the
    // client's own.
    m_didRequestDisconnect = false;
    m_connecting = true;
    // Set once for the whole series of attempts; `RetryConnect` measures its time limit from here.
    m_connectStartTime = Clock::LogTime();
    m_currentRetryCount = 0;
    m_serverConnectTimer.Start();
    return true;
}

void NetworkClient::OnServerConnectTimer() {
    Lock lock(m_lock);
    if (!m_connecting) return;  // closed meanwhile
    // Counted before the attempt, so the number includes the one under way.
    ++m_currentRetryCount;
    m_logger->LogFormat("{0}: OnServerConnectTimer", m_sessionName);
    m_session.Connect(m_address, m_port);
}

void NetworkClient::OnServerConnected() {
    Lock lock(m_lock);
    if (!IsConnected()) return;  // closed meanwhile; another attempt may be due
    m_logger->LogFormat("{0}: Connected", m_sessionName);
    m_currentRetryCount = 0;
    // Bytes left from an earlier connection would be read as the start of the first frame.
    m_recvBuffer.Clear();
    m_callbacks.onConnected();
    m_connecting = false;
}

/// Whether there will be another attempt.
bool NetworkClient::RetryConnect() {
    float passed = Clock::LogTime() - m_connectStartTime;
    m_logger->LogFormat("{0}: Retry {1} / {2}  /  {3} / {4}", m_sessionName, m_currentRetryCount,
                        m_retry.maxCount, passed, m_retry.maxSeconds);
    // With a `maxCount` of 3, failures of attempts 1 and 2 arm the timer again and the third ends
    // the series. Both limits must allow it, so a negative count still stops at `maxSeconds`.
    bool mayTry = m_retry.maxCount < 0 || m_currentRetryCount < m_retry.maxCount;
    if (passed >= static_cast<float>(m_retry.maxSeconds) || !mayTry) {
        m_logger->LogFormat("{0}: Stopping retry", m_sessionName);
        return false;
    }
    m_serverConnectTimer.Start();
    m_logger->LogFormat("{0}: Retrying {1} / {2}", m_sessionName, m_currentRetryCount, m_retry.maxCount);
    return true;
}

void NetworkClient::ProcessDisconnect(DisconnectReason reason) {
    {
        Lock lock(m_lock);
        m_logger->LogFormat("{0}: ProcessDisconnect {1}", m_sessionName, Name(reason));
        m_didRequestDisconnect = false;
        // A new connection begins with the handshake again, so payloads have to wait and the first
        // definition comes back.
        m_deferSendPackets = true;
        m_session.Close(Brevo::Network::TcpConnection::SILENT);
        m_recvBuffer.Clear();
        m_packetDefinition = m_initialPacketDefinition;
        // Only a failure while still connecting is retried; a session that was established and
        // then breaks is reported at once.
        if (reason == DisconnectReason::NetworkError && m_connecting && m_retry.isOn && RetryConnect())
            return;  // what waits to be sent goes with the next attempt
        m_connecting = false;
        m_deferredSendPayloads.clear();
    }
    // Not reached when another attempt is due, so a series of failed attempts reports a single
    // disconnect.
    m_callbacks.onDisconnected(reason);
}

void NetworkClient::Close() {
    Lock lock(m_lock);
    m_logger->LogFormat("{0}: Close", m_sessionName);
    // Set before the session closes, because the `Closed` handler reads it to choose the reason.
    m_didRequestDisconnect = true;
    m_serverConnectTimer.Stop();
    // A timer call that already waits for the lock sees this and returns without connecting.
    m_connecting = false;
    m_session.Close();
    m_deferredSendPayloads.clear();
}

// Receiving.

void NetworkClient::OnServerDataReceived(Segment segment) {
    Lock lock(m_lock);
    m_lastReceived = Clock::LogTime();
    m_logger->LogFormat("{0}: Recv {1} bytes", m_sessionName, static_cast<int>(segment.size()));
    if (!m_recvBuffer.Add(segment.data(), static_cast<int>(segment.size())))
        throw std::length_error("more waits than the buffer can hold");
    // One read may bring several frames, or the end of one and the start of the next.
    while (TakeFrame()) {
    }
}

/// False when the next frame has not arrived whole. What it throws closes the connection.
bool NetworkClient::TakeFrame() {
    // This copy keeps `structure` alive even if a callback closes the session and the member is
    // replaced.
    std::shared_ptr<IPacketDefinition> definition = m_packetDefinition;
    const PacketStructure& structure = definition->Structure;
    Segment received(m_recvBuffer.Next(), static_cast<size_t>(m_recvBuffer.BytesAvalable()));
    if (m_recvBuffer.BytesAvalable() < structure.HeaderStructure->BaseHeaderSize()) return false;
    auto frame = structure.HeaderStructure->TryParse(*m_packetParserState, received);
    if (!frame) {
        m_logger->LogWarningFormat("{0}: Packet error", m_sessionName);
        // Without a valid header there is no length to skip by, so everything buffered is dropped;
        // the connection stays.
        m_recvBuffer.Clear();
        return false;
    }
    // The bytes stay where they are, and the header is parsed again when more arrive.
    if (!frame->body) {
        m_logger->LogFormat("{0}: Packet body truncated (Required len: {1})", m_sessionName,
                            static_cast<int>(frame->length));
        return false;
    }
    OnServerMessage(structure, *frame->body);
    // Advances for each whole frame, also one whose protocol was not recognised; otherwise the
    // keys of the two sides would drift apart. It must follow the decryption above.
    if (structure.PacketEncryptor) structure.PacketEncryptor->GenerateNextDecryptionKey(*m_packetParserState);
    m_recvBuffer.Position += static_cast<int>(frame->length);
    if (auto next = definition->Next()) m_packetDefinition = next;
    // Comes after the switch of definition, so the waiting payloads go out in the new layout.
    if (!m_packetDefinition->Structure.IsHandshakingStructure) FlushDeferredSend();
    return true;
}

void NetworkClient::OnServerMessage(const PacketStructure& structure, Segment body) {
    if (!structure.ProtocolStructure) return;  // a handshake has nothing to say
    size_t protocolSize = structure.ProtocolStructure->ReadHeaderSize();
    // Declared out here because `body` or `payload` may point into it until the callback has its
    // copy.
    Bytes plain;
    // A scrambled number can be read only after the whole body is decrypted. Otherwise the number
    // is read first and just the rest is decrypted: 8 bytes of a body of 10 when the number takes
    // 2.
    if (structure.PacketEncryptor && structure.EncryptProtocol) {
        plain = structure.PacketEncryptor->Decrypt(body, *m_packetParserState);
        body = plain;
    }
    auto protocol = structure.ProtocolStructure->TryParse(body);
    if (!protocol) return;
    // Relies on `TryParse` having refused a body shorter than the number, as `subspan` does not
    // check.
    Segment payload = body.subspan(protocolSize);
    if (structure.PacketEncryptor && !structure.EncryptProtocol) {
        plain = structure.PacketEncryptor->Decrypt(payload, *m_packetParserState);
        payload = plain;
    }
    m_callbacks.onServerMessage(*protocol, Bytes(payload.begin(), payload.end()));
}

// Sending.

bool NetworkClient::SendPayload(int protocol, Bytes payload) {
    Lock lock(m_lock);
    // Asked before the connection is, so a payload is accepted even while there is none. `Close`
    // or a final disconnect discards it.
    if (m_deferSendPackets) {
        m_logger->LogFormat("{0}: SendPayload: Deferring packet", m_sessionName);
        m_deferredSendPayloads.emplace_back(protocol, std::move(payload));
        return true;
    }
    m_logger->LogFormat("{0}: SendPayload: {1}", m_sessionName, IsConnected() ? "Send" : "Disconnected");
    if (!IsConnected()) return false;
    Send(protocol, payload);
    return true;
}

void NetworkClient::FlushDeferredSend() {
    m_deferSendPackets = false;
    // The caller holds the lock, so no newer payload can overtake those that waited.
    for (auto& [protocol, payload] : m_deferredSendPayloads) Send(protocol, payload);
    m_deferredSendPayloads.clear();
}

void NetworkClient::Send(int protocol, const Bytes& payload) {
    const PacketStructure& structure = m_packetDefinition->Structure;
    m_session.Send(
        PacketSerializer(structure).SerializePacketWithBody(protocol, payload, *m_packetParserState));
    // Building, sending and this step happen under the caller's lock, so frames leave in the order
    // of their keys.
    if (structure.PacketEncryptor) structure.PacketEncryptor->GenerateNextEncryptionKey(*m_packetParserState);
}

}  // namespace Plexo
