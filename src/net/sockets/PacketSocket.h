#pragma once
#include <atomic>
#include <deque>
#include <map>
#include <mutex>

#include "engine/device/Socket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/TakeFrame.h"

/// Base of the client's connections in the packet format. It takes the key packet with which a server begins,
/// frames what goes out, cuts what comes in, and hands each reply to the handler of its number. Requests that
/// are made before the key packet has come wait for it.
///
/// The arena and the chat send from a thread of their own, so each operation takes a lock; none holds it
/// while it waits for the network. Handlers run on the main thread.
class PacketSocket {
public:
    using Reply = PacketProtocol::EINTERCLIENT;

    bool isConnected() const;
    bool HasKeys() const;  // the server has sent its key packet

    void AddPacketHandler(Reply packetType, OnPacket handler);
    /// Closes; what waited to be sent or handled is gone.
    void DestorySocket();

protected:
    explicit PacketSocket(const char* name);  // of the class, for the log
    virtual ~PacketSocket() = default;
    using Lock = std::lock_guard<std::recursive_mutex>;

    /// Waits up to so many seconds for the connection, below 0 as long as the system tries. False when the
    /// time is over, or `DestorySocket` was called meanwhile; throws when there is no way.
    bool Open(const std::string& ip, int port, float seconds);
    /// Writes on and reads once, without waiting. True when something came or the connection ended.
    bool Poll();
    /// Frames the request with the next key and puts it behind what is to be written.
    void Frame(const OutPacket& oPacket);
    /// Frames all that wait, when the connection has its keys.
    void FrameWaiting();
    /// Writes what is framed, as much as goes at once.
    void Write();

    /// A reply that is unpacked, at its first field.
    struct Received {
        Reply id;
        InPacket packet;
        std::optional<OutPacket> request;  // whose wait it has ended
    };
    std::optional<Received> NextReply();  // the oldest one
    bool HasReply() const;
    /// Calls its handler; false, and a line in the log, when there is none.
    bool Handle(Reply packetType, InPacket& iPacket);

    // All of these run under the lock.
    virtual PacketOwner GetOwner() const = 0;  // whose packets go out
    virtual void OnOpened() {}
    virtual void OnFrame(const FrameHeader&) {}
    virtual bool EndsWait(Reply) const { return true; }  // whatever comes is taken for the answer
    virtual void OnClosed() {}
    virtual void LogReport(const std::string& str) const = 0;  // progress, while that is switched on
    void Report(const char* operation, const std::string& text) const;
    void Warn(const char* operation, const std::string& text) const;

    mutable std::recursive_mutex m_mutex;
    Socket m_conn;
    std::deque<OutPacket> m_SendBuffer;            // requests that are not framed yet
    std::deque<std::vector<uint8_t>> m_lSendBuff;  // framed pieces
    std::optional<OutPacket> m_sLastPacket;        // the request that waits for its answer
    float m_LastSendPacketTime = 0;                // since when, on the log clock
    float m_lastReceived = 0;                      // when something came; also a part of a reply

private:
    void OnReceive(int nBytes);

    const char* m_name;
    std::atomic<int> m_closings = 0;
    bool m_RecvedSeqInfo = false;
    uint32_t m_uSeqSend = 0, m_uSeqRecv = 0;  // keys of the next frames
    std::vector<uint8_t> m_buffer;            // of one read
    RecvBuffer m_RecvBuffer;
    std::deque<Received> m_lRecvPacket;
    std::map<Reply, OnPacket> m_packetHandlers;  // main thread only
};
