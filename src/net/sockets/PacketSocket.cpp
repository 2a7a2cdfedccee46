/*
 * Carries packets over one socket. Requests wait unframed in `m_SendBuffer` until the key packet
 * has come, then move framed to `m_lSendBuff`; received bytes gather in `m_RecvBuffer` and become
 * replies in `m_lRecvPacket`, which `NextReply` hands out in order. `Poll` moves both directions
 * on, and `DestorySocket` drops the keys and everything queued.
 */
#include "net/sockets/PacketSocket.h"

#include "engine/base/Clock.h"
#include "framework/Logging.h"
#include "net/wire/EncDec.h"
#include "net/wire/PacketDefine.h"
#include "net/wire/PacketProtocol.h"

PacketSocket::PacketSocket(const char* name)
    : m_name(name), m_buffer(65536), m_RecvBuffer(PacketDefine::RECVDATA_MAXSIZE) {}

bool PacketSocket::isConnected() const {
    Lock lock(m_mutex);
    return m_conn.IsConnected();
}
bool PacketSocket::HasKeys() const {
    Lock lock(m_mutex);
    return m_RecvedSeqInfo;
}

void PacketSocket::AddPacketHandler(Reply packetType, OnPacket handler) {
    m_packetHandlers[packetType] = std::move(handler);
}

bool PacketSocket::Open(const std::string& ip, int port, float seconds) {
    // Remembers how often the socket had been closed. If it was 4 here and `DestorySocket` makes
    // it 5 during the slow connect, the new socket is thrown away.
    int closings = m_closings;
    // Not under the lock: all of this can take long. The last address is the one that counts.
    Socket socket = Socket::Open(Socket::LookUp(ip).back(), port);
    if (!socket.Connect(seconds)) return false;
    Lock lock(m_mutex);
    if (closings != m_closings) return false;  // nobody wants this connection any more
    m_conn = std::move(socket);
    OnOpened();
    return true;
}

void PacketSocket::DestorySocket() {
    Lock lock(m_mutex);
    ++m_closings;
    m_conn.Close();
    // The next connection starts with its own key packet, so old keys or half a frame would spoil
    // the reading of it.
    m_RecvedSeqInfo = false;
    m_uSeqSend = m_uSeqRecv = 0;
    m_RecvBuffer.Clear();
    m_SendBuffer.clear();
    m_lSendBuff.clear();
    m_lRecvPacket.clear();
    OnClosed();
}

bool PacketSocket::Poll() {
    // `DestorySocket` takes the same lock again further down, so the mutex must allow one thread
    // to hold it twice.
    Lock lock(m_mutex);
    // Replies that have come are handled first: the next thing to read may be the end, which drops them.
    if (!m_conn.IsConnected() || !m_lRecvPacket.empty()) return false;
    try {
        Write();
        // Below 0 nothing is there to read yet, 0 means that the peer has closed, and above 0 is
        // the number of bytes.
        int count = m_conn.Read(m_buffer);
        if (count < 0) return false;
        if (count > 0) {
            OnReceive(count);
        } else {
            Report("Update", "received 0 byte. Soccek Closed by peer");
            DestorySocket();
        }
    } catch (const Socket::Error& error) {
        Warn("Update", "Poll error = [" + std::to_string(error.code) + "] :" + error.what());
        DestorySocket();
    } catch (const std::exception& error) {  // nobody knows where the next frame would begin
        Warn("Update", std::string("Poll error = ") + error.what());
        DestorySocket();
    }
    return true;
}

void PacketSocket::OnReceive(int nBytes) {
    Report("OnReceive", "Start = " + std::to_string(nBytes) + " bytes");
    if (!m_RecvBuffer.Add(m_buffer.data(), nBytes))
        throw std::length_error("more waits than the buffer can hold");
    if (!m_RecvedSeqInfo) {
        // What comes right behind the key packet waits for the next read.
        if (m_RecvBuffer.BytesAvalable() < PacketDefine::KEYPACKETSIZE) return;
        // The length is read only to get past it to the two keys.
        uint32_t length;
        for (uint32_t* part : {&length, &m_uSeqSend, &m_uSeqRecv})
            m_RecvBuffer.ReadBytes(reinterpret_cast<uint8_t*>(part), sizeof *part);
        // Must be set before `FrameWaiting`, which returns at once while it is false.
        m_RecvedSeqInfo = true;
        FrameWaiting();
        Write();
        return;
    }
    // Any bytes after the key packet count, even part of a frame.
    m_lastReceived = Clock::LogTime();
    FrameHeader header;
    // Takes out all complete frames. Of two and a half, two become replies and the half stays in
    // the buffer for the next read.
    while (auto packet = TakeFrame(m_RecvBuffer, m_uSeqRecv, header)) {
        auto id = static_cast<Reply>(packet->Decode2());
        std::optional<OutPacket> request;
        // The request moves to its reply on arrival, so it no longer counts as waiting even if the
        // reply is handled some frames later.
        if (EndsWait(id)) request = std::exchange(m_sLastPacket, std::nullopt);
        OnFrame(header);
        m_lRecvPacket.push_back({id, std::move(*packet), std::move(request)});
    }
}

void PacketSocket::Frame(const OutPacket& oPacket) {
    // `CrtRand` steps the send key on with each packet, so packets must be framed once each and in
    // the order in which they go out.
    oPacket.Pack(m_lSendBuff, PacketProtocol::PACKET_VER, EncDec::CrtRand(m_uSeqSend), GetOwner());
}

void PacketSocket::FrameWaiting() {
    if (!m_conn.IsConnected() || !m_RecvedSeqInfo) return;
    for (const OutPacket& packet : m_SendBuffer) Frame(packet);
    m_SendBuffer.clear();
}

void PacketSocket::Write() {
    while (!m_lSendBuff.empty() && m_conn.IsConnected()) {
        auto& piece = m_lSendBuff.front();
        // The socket may take only part. Of 100 bytes with 60 taken, 40 stay at the front and the
        // loop stops; the next `Poll` goes on from there.
        piece.erase(piece.begin(), piece.begin() + m_conn.Write(piece));
        if (!piece.empty()) return;
        m_lSendBuff.pop_front();
    }
}

bool PacketSocket::Handle(Reply packetType, InPacket& iPacket) {
    auto found = m_packetHandlers.find(packetType);
    if (found == m_packetHandlers.end()) {
        std::string id = std::to_string(static_cast<int>(packetType));
        Warn("HandlePacket", "Unknown packetType[" + id + "], PacketProtocol [" + Name(packetType) + "]");
        return false;
    }
    OnPacket handler = found->second;  // it may register another in its place
    handler(iPacket);
    // Checks, once the handler is through, that it has read the packet to its end.
    iPacket.CheckEnd(Name(packetType));
    return true;
}

std::optional<PacketSocket::Received> PacketSocket::NextReply() {
    Lock lock(m_mutex);
    if (m_lRecvPacket.empty()) return {};
    // Moved out under the lock, so that the handler can run later without holding it.
    auto reply = std::move(m_lRecvPacket.front());
    m_lRecvPacket.pop_front();
    return reply;
}

bool PacketSocket::HasReply() const {
    Lock lock(m_mutex);
    return !m_lRecvPacket.empty();
}

// Goes through `LogReport`, where a derived class can keep it quiet; `Warn` writes to the log
// directly.
void PacketSocket::Report(const char* operation, const std::string& text) const {
    LogReport("[" + std::string(m_name) + "::" + operation + "] " + text);
}
void PacketSocket::Warn(const char* operation, const std::string& text) const {
    UtilFunction::LogWarning("*** Warning [" + std::string(m_name) + "::" + operation + "] " + text);
}
