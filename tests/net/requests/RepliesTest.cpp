/*
 * Drives the client's network code against a scripted server, and shows a test what was sent,
 * opened and announced. The constructor prepares tables, scenes and the player's number, then
 * connects and opens a first screen. From there Exchange moves everything: it lets server and
 * client take turns and gathers the requests into m_sent, from which both forms of Sent take them
 * out. Replies go through Deliver. Helpers that open, close or answer a scene end with an
 * exchange, so that requests which follow are already gathered.
 */
#include "tests/net/requests/RepliesTest.h"

#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "net/NetworkManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/OpTypedPopupMsg.h"
#include "ui/popups/OpTypedPopupPrice.h"
#include "util/ServerStatus.h"

RepliesTest::RepliesTest() {
    EmptyScenes({"OpTypedPopup", "ZiVuriScreen02", "ZiVuriScreen_Area", "ZiVuriLoadingTip",
                 "ZiVuriPopup_GetRune", "ZiVuriPopup_GetItems"});
    Table("DataItem_Item", R"([{"index": 700, "type": 1}, {"index": 701, "type": 1},
                               {"index": 702, "system_efx": "Cash_hero"}])");
    Table("DataHero_HeroBase", R"([{"id": 1101, "type": 1}])");
    Tune({{"c_session_sustain", 60}, {"c_socket_connect_wait_time", 3000}});
    UserData::CSN = UserData::sCharacterData->CSN = OWN_CSN;
    // Listens before the connection is made, so that nothing announced while connecting is missed.
    UtilEventManager::checkPacketResponse.Add(
        [this](PacketProtocol::EINTERCLIENT reply, int result, const List& values) {
            m_announced.push_back({static_cast<int>(reply), result, values});
        });

    UtilFunction::checkNetworkAsyncSocket = 0;
    NetworkManager::Reconnect(PacketProtocol::ECLIENTINTER::CI_PostLogin);
    SSSceneManager::Screen("ZiVuriScreen02");
    Exchange();
}

RepliesTest::~RepliesTest() {
    // The listener holds a pointer to this test and must not outlive it. RemoveAll takes away the
    // other listeners of that event as well.
    UtilEventManager::checkPacketResponse.RemoveAll();
}

void RepliesTest::Exchange() {
    for (int frame = 0; frame < 10; ++frame) {
        m_server.Serve();
        Frames(1);
    }
    // A later request of the same number replaces the earlier one: of two requests 990, the fields
    // of the second are kept.
    for (auto& [id, fields] : std::exchange(m_server.requests, {})) m_sent[static_cast<int>(id)] = fields;
}

std::optional<RepliesTest::Bytes> RepliesTest::Sent(int request) {
    Exchange();
    // Taken out of the map, so that a second question finds none until the request is sent again.
    auto sent = m_sent.extract(request);
    return sent ? std::optional(sent.mapped()) : std::nullopt;
}

RepliesTest::Requests RepliesTest::Sent() {
    Exchange();
    return std::exchange(m_sent, {});
}

void RepliesTest::Deliver(int reply, const Bytes& fields) {
    Exchange();  // a request may have opened a new connection
    ASSERT_TRUE(m_server.Say(reply, fields));
    Exchange();
    EXPECT_FALSE(Logged("was read past its end") || Logged("bytes that nobody read")) << "reply " << reply;
}

Ptr<InventoryData> RepliesTest::Stack(int item, int amount) {
    auto stack = New<InventoryData>();
    // The serial equals the item's number, so two stacks of one item cannot be told apart by
    // serial.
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
    // The place counts only for a list, and one beyond its end throws.
    return given.Is<List>() ? given.As<List>().at(place) : given;
}

void RepliesTest::EmptyScenes(std::initializer_list<const char*> names) {
    for (const char* name : names) Scene(name);
}

void RepliesTest::Open(const std::string& screen) {
    SSSceneManager::Screen(screen);
    Exchange();
}

void RepliesTest::Close(const std::string& scene) {
    EXPECT_TRUE(IsOpen(scene)) << scene;
    SSSceneManager::CheckSceneClose(scene);
    Exchange();
}

std::string RepliesTest::Message() {
    if (!IsOpen("OpTypedPopup")) return {};
    Value data = Given("OpTypedPopup");
    if (data.Is<Ptr<OpTypedPopupMsg>>()) return data.As<Ptr<OpTypedPopupMsg>>()->_text;
    auto price = data.As<Ptr<OpTypedPopupPrice>>();
    return price->_text1 + price->_text2;
}

void RepliesTest::SayYes() {
    auto question = Given("OpTypedPopup").As<Ptr<OpTypedPopupData>>();
    question->_yesHandler(*question);
    Exchange();
}

std::string RepliesTest::Toast() {
    if (!UIToastMsg::IsShowingToolTip()) return {};
    std::string text = UIToastMsg::Instance()->GetObject().FindIn<Label>()->GetText();
    UIToastMsg::HideTooltip();
    return text;
}
