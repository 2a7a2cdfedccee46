#pragma once
#include "net/wire/PacketProtocol.h"
#include "tests/net/requests/ScriptedServer.h"
#include "tests/state/BelongingsTest.h"

/// The client's requests against a server that says what the test has written, and nothing by itself.
///
///     NetworkManager::SendPacket_HeroLock(5, 1);
///     Exchange(CI_HeroLock, Fields(5, 1), Fields(0, 5, 1));
class ScriptedTest : public BelongingsTest {
protected:
    ScriptedTest();

    /// Expects that request with these fields, and lets the client handle the reply.
    void Exchange(PacketProtocol::ECLIENTINTER id, const Bytes& request, const Bytes& reply);
    void Expect(PacketProtocol::ECLIENTINTER id, const Bytes& request);  // and leaves it unanswered
    void Reply(PacketProtocol::ECLIENTINTER id, const Bytes& reply);     // to a request without fields
    bool HasSent();

    /// What the event bus has said of replies, upgrades and skills since the last call: "509:0 rune:1".
    std::string Announced();

    /// A collection of these by their serials, and a list.
    static Bytes Heroes(std::initializer_list<Ptr<HeroData>> heroes);
    static Bytes Stacks(std::initializer_list<Ptr<InventoryData>> stacks);
    static Bytes Rewards(std::initializer_list<Ptr<InventoryData>> stacks);

private:
    void Pass();

    ScriptedServer m_server;
    Ref<struct BusListener> m_listener;
};
