/*
 * Runs the game connection on workers and moves session events to the main thread, where
 * `PacketHandler` matches replies with the waiting request and calls their handlers. `Connect`
 * starts the invoker that carries the events over, and `Close` stops it. `Update` only checks
 * whether the waiting request is overdue. A late answer and a network error both end in the retry
 * popup.
 */
#include "net/sockets/AsyncSocketClient.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/Logging.h"
#include "net/NetworkManager.h"
#include "net/RetryPopup.h"
#include "net/Tuning.h"
#include "net/sockets/EngineNetworkLogger.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"

using Plexo::DisconnectReason;

static void LogReport(const std::string& str) {
    if (UtilFunction::IsDebugHttp()) UtilFunction::Log("<NetworkManager> " + str);
}

// Keeps a copy of the request, so that it can be offered again later, and starts its clock.
void PacketHandler::SetLastPacket(const OutPacket& outPacket) {
    m_sLastPacket = outPacket;
    m_LastSendPacketTime = Clock::LogTime();
}

void PacketHandler::Update() {
    if (!m_sLastPacket) return;
    if (IsOverdue(*m_sLastPacket, m_LastSendPacketTime, m_netClient->LastReceived())) DrawRetryPopup();
}

void PacketHandler::OnServerCommand(Reply protocol, std::vector<uint8_t> payload) {
    // The request is taken out before the handler runs. The handler may send the next one, and
    // clearing the field afterwards would wipe that.
    std::optional<OutPacket> request;
    if (m_sLastPacket && EndsWait(*m_sLastPacket, protocol))
        request = std::exchange(m_sLastPacket, std::nullopt);
    // With 0 a connection serves one reply. Closing ahead of the handler keeps a request sent from
    // there from being cut off.
    if (Tuning("c_session_sustain") == 0) m_netClient->Close();
    LogReport("OnServerCommand Call : Protocal " + Name(protocol));
    NetworkManager::SetSendingPacket(false);
    if (protocol != Reply::IC_PVP_CheckReLogin) NetworkManager::EndWaiter();

    auto found = m_packetHandlers.find(protocol);
    if (found != m_packetHandlers.end()) {
        bool isEmpty = payload.empty();
        // Two zero bytes stand in for an empty payload, so that a handler that reads a 16-bit
        // result finds 0.
        if (isEmpty) payload.resize(2);
        InPacket iPacket(std::move(payload));
        OnPacket handler = found->second;  // it may register another in its place
        ReadAnswer(request, protocol, [&] { handler(iPacket); });
        // When the handler read none of the filler, its two bytes would count as left over, so the
        // check is skipped. After a 16-bit read `Position` is 2 and the check applies.
        if (!isEmpty || iPacket.Position > 0) iPacket.CheckEnd(Name(protocol));
    } else {
        UtilFunction::LogWarning(
            Format("*** Warning [PacketHandler::HandlePacket] Unknown packetType[{0}], PacketProtocol [{0}]",
                   Name(protocol)));
    }
    NetworkManager::GetQuestCount();
}

void PacketHandler::DrawRetryPopup() {
    // Emptied before the popup opens, so a second call finds nothing to offer.
    auto request = std::exchange(m_sLastPacket, std::nullopt);
    if (request) ::DrawRetryPopup(*request, static_cast<float>(Tuning("c_reconnect_input_lock_time")));
}

/// The session's callbacks come on workers; each only hands on to the main thread.
AsyncSocketClient::AsyncSocketClient()
    : m_clientSocket(
          "ClientSession", std::make_shared<KeyPacketDefinition>(), m_state,
          {.onConnected =
               [this] { m_mainThreadInvoker.InvokeInMainThread([] { LogReport("OnConnected"); }); },
           .onDisconnected =
               [this](DisconnectReason reason) {
                   m_mainThreadInvoker.InvokeInMainThread([this, reason] { OnDisconnected(reason); });
               },
           .onServerMessage =
               [this](int command, std::vector<uint8_t> payload) {
                   m_mainThreadInvoker.InvokeInMainThread([this, command, payload = std::move(payload)] {
                       // Copied before the handler runs, and here rather than on the worker, so
                       // that this write to `UserData` happens on the main thread.
                       UserData::SessionKey = m_state->SessionKey.load();  // the arena asks for it
                       m_packetHandler.OnServerCommand(static_cast<PacketHandler::Reply>(command), payload);
                   });
               }},
          {.isOn = true, .maxCount = 5, .maxSeconds = 10}, std::make_shared<EngineNetworkLogger>()) {
    // The socket is the last member, so its pointer can be handed over only here, when it has been
    // built.
    m_packetHandler.SetNetworkClient(&m_clientSocket);
}

bool AsyncSocketClient::Disconnected() const {
    // A connection still being made does not count as disconnected, so no second attempt is
    // started beside it.
    return !m_clientSocket.Connecting() && !m_clientSocket.IsConnected();
}

bool AsyncSocketClient::Connect(const std::string& ip, int port) {
    // Started first, so that callbacks of the new connection have somewhere to go.
    m_mainThreadInvoker.Start();
    return m_clientSocket.StartConnect(ip, port);
}

void AsyncSocketClient::Update() {
    m_packetHandler.Update();
}

void AsyncSocketClient::Close() {
    m_clientSocket.Close();
    m_mainThreadInvoker.Stop();
    NetworkManager::SetSendingPacket(false);
}

bool AsyncSocketClient::SendPacket(const OutPacket& oPacket) {
    // The workers write the frame headers from `m_state`, so the numbers must be there before the
    // payload is handed over.
    m_state->Usn = UserData::USN;
    m_state->Csn = UserData::CSN;
    auto fields = oPacket.GetOutputSegment();
    return m_clientSocket.SendPayload(static_cast<int>(oPacket.packetType()), {fields.begin(), fields.end()});
}

/// A server that closes may do so at any time: the next request connects again, and one that waits runs out
/// of time.
void AsyncSocketClient::OnDisconnected(DisconnectReason reason) {
    LogReport(std::string("OnDisconnected: ") + Name(reason));
    if (reason != DisconnectReason::NetworkError) return;
    m_mainThreadInvoker.Stop();
    NetworkManager::SetSendingPacket(false);
    m_packetHandler.DrawRetryPopup();
}
