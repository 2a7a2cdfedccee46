#pragma once
#include <memory>

#include "sandbox/server/Link.h"

/// Base of the stand-in servers that speak in packets: takes in clients, and closes those that send rubbish.
class PacketServer {
public:
    PacketServer(std::string name, int port);  // port 0: any free one
    virtual ~PacketServer();

    int Port() const { return m_held.Port(); }
    /// Takes in what has arrived, answers, and sends.
    void Poll();
    /// Adds what to wait for when there is nothing to do.
    void ListSockets(std::vector<Socket::Awaited>& sockets) const;

    /// Closes the port and all connections, as a server that goes down; and takes clients again.
    void Stop();
    void Restart();

protected:
    /// Answers one packet, given at its first field.
    virtual void OnPacket(Link& link, const FrameHeader& header, PacketProtocol::ECLIENTINTER id,
                          InPacket& packet) = 0;
    virtual void OnClosed(Link&) {}
    virtual void OnTime() {}  // at each poll

    const std::vector<std::unique_ptr<Link>>& Links() const { return m_links; }

private:
    template <class Step>
    void ForEachLink(const Step& step);
    void TakePackets(Link& link);

    const std::string m_name;
    const Socket m_held;  // its port, also while it is down
    Socket m_port;
    std::vector<std::unique_ptr<Link>> m_links;
};
