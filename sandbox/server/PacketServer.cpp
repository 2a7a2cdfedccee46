/*
 * Runs all connections from Poll, without blocking on a single client: accept, read and answer,
 * let the subclass do its timed work, then write. Replies thus start on their way in the same
 * poll. An exception from one link ends that link and leaves the others running.
 */
#include "sandbox/server/PacketServer.h"

#include "engine/base/Log.h"
#include "net/wire/PacketProtocol.h"

// With port 0, m_held settles which number it is and m_port listens on that one, so m_held must be
// declared first. Restart finds the same number again.
PacketServer::PacketServer(std::string name, int port)
    : m_name(std::move(name)), m_held(Socket::Hold(port)), m_port(Socket::Listen(Port())) {}
PacketServer::~PacketServer() = default;

void PacketServer::Poll() {
    while (Socket socket = m_port.Accept()) m_links.push_back(std::make_unique<Link>(std::move(socket)));
    ForEachLink([this](Link& link) {
        bool isOpen = link.Read();
        // Packets that came before the client closed are still answered; only then is the link
        // dropped.
        TakePackets(link);
        return isOpen;
    });
    OnTime();
    ForEachLink([](Link& link) {
        link.Write();
        return true;
    });
}

/// Ends each connection whose step fails or returns false.
template <class Step>
void PacketServer::ForEachLink(const Step& step) {
    std::vector<Link*> over;
    for (auto& link : m_links) {
        try {
            if (!step(*link)) over.push_back(link.get());
        } catch (const Socket::Error&) {  // the client is gone
            over.push_back(link.get());
        } catch (const std::exception& error) {
            Log::Warning(m_name + " closes a connection: " + error.what());
            over.push_back(link.get());
        }
    }
    for (Link* link : over) {
        // Links are removed after the loop, which erasing would upset, and OnClosed comes first,
        // while the link still exists.
        OnClosed(*link);
        std::erase_if(m_links, [link](auto& one) { return one.get() == link; });
    }
}

void PacketServer::TakePackets(Link& link) {
    FrameHeader header;
    while (auto packet = link.Next(header)) {
        auto id = static_cast<PacketProtocol::ECLIENTINTER>(packet->Decode2());
        OnPacket(link, header, id, *packet);
        packet->CheckEnd(Name(id));
    }
}

void PacketServer::ListSockets(std::vector<Socket::Awaited>& sockets) const {
    sockets.push_back({&m_port});
    for (auto& link : m_links) sockets.push_back(link->Awaited());
}

void PacketServer::Stop() {
    m_port.Close();
    ForEachLink([](Link&) { return false; });
}
void PacketServer::Restart() {
    m_port = Socket::Listen(Port());
}
