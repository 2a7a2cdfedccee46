/*
 * Checks the client's requests one after another, in the order they were sent, and answers them
 * with bytes that the test has written. Expect takes the oldest request from the server's queue,
 * Exchange adds the reply under the same number, and Reply first sends a request without fields to
 * have something to answer. All of them wait by means of Pass, which gives the server, due
 * background work and the frames their turns. A listener on the event bus gathers results in a
 * string that Announced hands over and empties.
 */
#include "tests/net/requests/ScriptedTest.h"

#include "engine/base/Format.h"
#include "engine/device/Worker.h"
#include "engine/objects/Scenes.h"
#include "framework/UtilEventManager.h"
#include "net/NetworkManager.h"
#include "net/wire/PacketProtocol.h"

using PacketProtocol::ECLIENTINTER;

struct BusListener : Component {
    std::string said;

    void Start() {
        Listen(UtilEventManager::checkPacketResponse, &BusListener::OnReply);
        Listen(UtilEventManager::checkRuneUpgrade, &BusListener::OnRune);
        Listen(UtilEventManager::reportRuneUpgrade, &BusListener::OnReport);
        Listen(UtilEventManager::checkHeroSkillUp, &BusListener::OnSkill);
    }
    void Note(const std::string& what, int result) {
        said += Format("{0}{1}:{2}", said.empty() ? "" : " ", what, result);
    }
    void OnReply(PacketProtocol::EINTERCLIENT id, int result, const List&) {
        Note(std::to_string(static_cast<int>(id)), result);
    }
    void OnRune(int result, const List&) { Note("rune", result); }
    void OnReport(int serial, const List&) { Note("report", serial); }
    void OnSkill(int result, const List&) { Note("skill", result); }
};

ScriptedTest::ScriptedTest() {
    Tune({{"c_session_sustain", 60}, {"c_socket_connect_wait_time", 3000}});
    Ref<Object> object = Object::Make("Listener");
    ::Scenes::Keep(*object);
    m_listener = object->Add<BusListener>();
    m_listener->Start();
}

void ScriptedTest::Pass() {
    // Several rounds, since a reply may start work or a further request that needs another turn.
    for (int round = 0; round < 4; ++round) {
        m_server.Serve();
        Worker::RunDue();
        Frames(1);
    }
    // The counters of quests go up by themselves after some replies.
    std::erase_if(m_server.requests, [](auto& sent) { return sent.first == ECLIENTINTER::CI_SendQuestData; });
}

bool ScriptedTest::HasSent() {
    constexpr int PATIENCE = 20;  // the first request waits for the connection
    // At most 20 passes of 4 rounds, thus 80 frames, and none at all when a request is waiting
    // already.
    for (int pass = 0; pass < PATIENCE && m_server.requests.empty(); ++pass) Pass();
    return !m_server.requests.empty();
}

void ScriptedTest::Expect(ECLIENTINTER id, const Bytes& request) {
    ASSERT_TRUE(HasSent()) << "request " << static_cast<int>(id);
    EXPECT_EQ(m_server.requests.front(), std::pair(id, request));
    m_server.requests.pop_front();
}

void ScriptedTest::Exchange(ECLIENTINTER id, const Bytes& request, const Bytes& reply) {
    Expect(id, request);
    ASSERT_TRUE(m_server.Say(static_cast<int>(id), reply));
    // The client must have handled the reply before the log is searched for bytes read wrongly.
    Pass();
    EXPECT_FALSE(Logged("past its end") || Logged("nobody read")) << "reply " << static_cast<int>(id);
}

void ScriptedTest::Reply(ECLIENTINTER id, const Bytes& reply) {
    NetworkManager::SendPacket(OutPacket(id));
    Exchange(id, {}, reply);
}

std::string ScriptedTest::Announced() {
    return std::exchange(m_listener->said, {});
}

PlayerTest::Bytes ScriptedTest::Heroes(std::initializer_list<Ptr<HeroData>> heroes) {
    HeroDatas all;
    // Keyed by serial, so each hero needs a serial of its own.
    for (auto& hero : heroes) all.Datas.Set(hero->HSN, hero);
    return Fields(all);
}

PlayerTest::Bytes ScriptedTest::Stacks(std::initializer_list<Ptr<InventoryData>> stacks) {
    InventoryDatas all;
    for (auto& stack : stacks) all.Datas.Set(stack->ISN, stack);
    return Fields(all);
}

PlayerTest::Bytes ScriptedTest::Rewards(std::initializer_list<Ptr<InventoryData>> stacks) {
    ListInventoryDatas all;
    // A plain list keeps the order given, and two stacks may share a serial.
    all.Datas = stacks;
    return Fields(all);
}
