/*
 * Drives the game connection from the main thread. `Connect` blocks through several tries,
 * `SendPacket` writes at once what it can, and `Update` polls, handles one reply and then looks
 * for a late answer. A failed connect or send and a late answer all go through `GiveUp`, which
 * closes the socket and offers the waiting request to the player.
 */
#include "net/sockets/BlockingSocket.h"

#include "engine/base/Clock.h"
#include "framework/Logging.h"
#include "net/NetworkManager.h"
#include "net/RetryPopup.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"

namespace {

constexpr int MAX_TRIES = 6;
constexpr float MAX_TRY_SECONDS = 10, TRY_PAUSE = 0.5f;

}  // namespace

bool BlockingSocket::Connect(const std::string& ip, int port) {
    float start = Clock::LogTime();
    for (int nTryCount = 1;; ++nTryCount) {
        Report("Connect", Format("start (ip:{0}, port:{1}, nTryCount:{2})", ip, port, nTryCount));
        try {
            int wait = Tuning("c_socket_connect_wait_time");  // milliseconds
            // The setting becomes seconds: 500 gives 0.5, thanks to the float divisor. Values
            // below 1 are passed on as -1.
            if (Open(ip, port, wait < 1 ? -1 : wait / 1000.f)) {
                Report("Connect", "success");
                return true;
            }
            break;  // the time is over: no other try
        } catch (const Socket::Error& error) {
            Warn("Connect", Format("error [{0}] {1}", error.code, error.what()));
        }
        // The time is looked at only between tries, so a slow try can run past the 10 seconds.
        if (nTryCount == MAX_TRIES || Clock::LogTime() > start + MAX_TRY_SECONDS) break;
        Clock::Sleep(TRY_PAUSE);
    }
    GiveUp();
    return false;
}

bool BlockingSocket::SendPacket(const OutPacket& oPacket) {
    Report("SendPacket", "start");
    // Stored before the connection is tested, since `GiveUp` offers what it finds here.
    m_sLastPacket = oPacket;
    m_LastSendPacketTime = Clock::LogTime();
    if (!isConnected()) {
        GiveUp();
        return true;  // the request belongs to the popup now
    }
    m_SendBuffer.push_back(oPacket);
    // Before the keys have come this does nothing: the packet stays in `m_SendBuffer`, and
    // `OnReceive` frames it after the key packet.
    FrameWaiting();
    try {
        Write();
    } catch (const Socket::Error& error) {
        Report("Send", std::string("error = ") + error.what());
        GiveUp();
        return false;
    }
    Report("SendPacket", "success");
    return true;
}

void BlockingSocket::Update() {
    if (Poll()) NetworkManager::SetSendingPacket(false);
    HandlePacket();
    // `Poll` has already taken the request out if its answer came in this frame, so that one is
    // not called late.
    if (m_sLastPacket && IsOverdue(*m_sLastPacket, m_LastSendPacketTime, m_lastReceived)) GiveUp();
}

/// One reply a frame.
void BlockingSocket::HandlePacket() {
    auto reply = NextReply();
    if (!reply) return;
    auto& [id, packet, request] = *reply;
    Report("HandlePacket", Format("packetType[{0}]", static_cast<int>(id)));
    if (HasReply()) Report("HandlePacket", "m_lRecvPacket RemainPacket");
    // Closing clears the queue of replies, but this one has been moved out of it already.
    if (Tuning("c_session_sustain") == 0) DestorySocket();
    if (id != Reply::IC_PVPOtherUserDisconnectSocket && id != Reply::IC_PVP_CheckReLogin)
        NetworkManager::EndWaiter();
    ReadAnswer(request, id, [&] { Handle(id, packet); });
    NetworkManager::GetQuestCount();
}

void BlockingSocket::GiveUp() {
    DestorySocket();
    // `DestorySocket` leaves `m_sLastPacket` alone, so the request survives the closing. Emptying
    // the field here means it is offered once.
    if (auto request = std::exchange(m_sLastPacket, std::nullopt)) DrawRetryPopup(*request);
}

void BlockingSocket::AddPacketHandler(Reply packetType, OnPacket handler) {
    PacketSocket::AddPacketHandler(packetType, std::move(handler));
}

PacketOwner BlockingSocket::GetOwner() const {
    return {UserData::USN, UserData::CSN, UserData::SessionKey};
}
void BlockingSocket::OnFrame(const FrameHeader& header) {
    UserData::SessionKey = header.owner.SessionKey;
}
bool BlockingSocket::EndsWait(Reply packetType) const {
    // The leading `::` picks the free function; without it the name would find this method.
    return m_sLastPacket && ::EndsWait(*m_sLastPacket, packetType);
}
void BlockingSocket::OnClosed() {
    // `DestorySocket` calls this for each closing, so the sending mark does not outlive the
    // connection.
    NetworkManager::SetSendingPacket(false);
}
void BlockingSocket::LogReport(const std::string& str) const {
    if (UtilFunction::IsDebugHttp()) UtilFunction::Log(str);
}
