/*
 * Notes the client's packets as raw bytes, and sends a reply only when Say is called; it is also
 * served whenever the client sleeps.
 */
#include "tests/net/requests/ScriptedServer.h"

#include "engine/base/Clock.h"
#include "net/NetworkManager.h"
#include "net/wire/FrameHeader.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "tests/net/Loopback.h"

ScriptedServer::ScriptedServer() : PacketServer("scripted server", 0) {
    InPacket::BeStrict();
    // Code that sleeps until the server answers would otherwise wait in vain.
    Clock::OnSleep([this] { Serve(); });
    NetworkManager::SetAddressInfo("127.0.0.1", Port());
}

void ScriptedServer::Serve() {
    SettleLoopback();
    Poll();
    SettleLoopback();
}

bool ScriptedServer::Say(int reply, const Bytes& fields) {
    if (Links().empty()) return false;
    OutPacket packet(reply);
    packet.EncodeBuffer(fields);
    Links().back()->Send(packet, {});
    return true;
}

void ScriptedServer::OnPacket(Link&, const FrameHeader&, PacketProtocol::ECLIENTINTER id, InPacket& packet) {
    requests.emplace_back(id, Bytes(packet.Rest().begin(), packet.Rest().end()));
    // Counts the copied bytes as read, so that strict packets do not report them as left over.
    packet.Position = packet.Length();
}
