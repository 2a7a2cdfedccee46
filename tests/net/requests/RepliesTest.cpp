#include "tests/net/requests/RepliesTest.h"

#include "engine/base/Clock.h"
#include "framework/UtilEventManager.h"
#include "net/NetworkManager.h"
#include "net/wire/FrameHeader.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "tests/net/Loopback.h"
#include "util/ServerStatus.h"

constexpr int OWN_CSN = 5;

RepliesTest::RepliesTest() {
    for (auto* scene : {"OpTypedPopup", "ZiVuriScreen02", "ZiVuriPopup_GetRune", "ZiVuriPopup_GetItems"})
        Scene(scene);
    Table("DataItem_Item", R"([{"index": 700, "type": 1}, {"index": 701, "type": 1},
                               {"index": 702, "system_efx": "Cash_hero"}])");
    Table("DataHero_HeroBase", R"([{"id": 1101, "type": 1}])");
    Tune({{"c_session_sustain", 60}, {"c_socket_connect_wait_time", 3000}});
    UserData::CSN = UserData::sCharacterData->CSN = OWN_CSN;
    UtilEventManager::checkPacketResponse.Add(
        [this](PacketProtocol::EINTERCLIENT reply, int result, const List& values) {
            m_announced.push_back({static_cast<int>(reply), result, values});
        });

    Clock::OnSleep([this] { SettleLoopback(), m_server.Poll(), SettleLoopback(); });
    UtilFunction::checkNetworkAsyncSocket = 0;
    NetworkManager::SetAddressInfo("127.0.0.1", m_server.Port());
    NetworkManager::Reconnect(PacketProtocol::ECLIENTINTER::CI_PostLogin);
    SSSceneManager::Screen("ZiVuriScreen02");
    Exchange();
}

RepliesTest::~RepliesTest() {
    UtilEventManager::checkPacketResponse.RemoveAll();
}

void RepliesTest::Server::OnPacket(Link&, const FrameHeader&, PacketProtocol::ECLIENTINTER id,
                                   InPacket& packet) {
    requests[static_cast<int>(id)].assign(packet.Rest().begin(), packet.Rest().end());
}

void RepliesTest::Exchange() {
    for (int frame = 0; frame < 10; ++frame) {
        SettleLoopback();
        m_server.Poll();
        SettleLoopback();
        Frames(1);
    }
}

std::optional<RepliesTest::Bytes> RepliesTest::Sent(int request) {
    Exchange();
    auto sent = m_server.requests.extract(request);
    return sent ? std::optional(sent.mapped()) : std::nullopt;
}

void RepliesTest::Deliver(int reply, const Bytes& fields) {
    OutPacket packet(reply);
    packet.EncodeBuffer(fields);
    ASSERT_FALSE(m_server.Links().empty());
    m_server.Links().back()->Send(packet, {});
    Exchange();
}

Ptr<InventoryData> RepliesTest::Stack(int item, int amount) {
    auto stack = New<InventoryData>();
    stack->ISN = stack->ItemID = item;
    stack->Amount = amount;
    return stack;
}

Ptr<HeroData> RepliesTest::Hero(int serial, int level) {
    auto hero = New<HeroData>();
    hero->UserCSN = OWN_CSN;
    hero->HSN = serial;
    hero->HeroID = 1101;
    hero->Level = level;
    return hero;
}

void RepliesTest::CloseTop() {
    SSSceneManager::Close();
    Exchange();
}

Value RepliesTest::Given(const std::string& scene, size_t place) {
    Value given = m_given[scene];
    return given.Is<List>() ? given.As<List>().at(place) : given;
}
