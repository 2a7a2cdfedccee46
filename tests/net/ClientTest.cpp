/*
 * Runs a client against servers that get their turn from the test's own loop. The constructor
 * fills the tuning table, makes the scenes and points NetworkManager at m_line, which passes the
 * bytes on to the sandbox's game server. Frames moves the client, its due work and the servers on
 * together; Wait, Until and Open rest on it.
 */
#include "tests/net/ClientTest.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Checksum.h"
#include "engine/base/Clock.h"
#include "engine/device/Worker.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scenes.h"
#include "net/NetworkManager.h"
#include "tests/net/Loopback.h"
#include "ui/popups/OpTypedPopupMsg.h"

ClientTest::ClientTest(bool hasTestClock) : ScenesUnderTest(hasTestClock) {
    if (hasTestClock) Clock::UseTestClock(0.1f);
    // Code that blocks in Clock::Sleep runs no frames, so without this hook it would wait for
    // servers that get no turn.
    Clock::OnSleep([this] { PollServers(); });
    Ref<Object> tables = Object::Make("Tables");
    tables->Add<DataMain_Config>();
    Scenes::Keep(*tables);
    for (const char* scene :
         {"OpTypedPopup", "ZiVuriScreen02", "ZiVuriPlay02", "ZiVuriScreen_RealTimeArena_Lobby",
          "ZiVuriScreen_RealTimeArena_Deck", "ZiVuriPopup_RealTimeArena_FriendlyMatchState"})
        Scene(scene);
    Tune({{"c_session_sustain", 60}, {"c_socket_connect_wait_time", 3000}});
    NetworkManager::SetAddressInfo("127.0.0.1", m_line.Port());
}

void ClientTest::Tune(const std::map<std::string, double>& values) {
    for (auto& [key, value] : values) m_tuning[key] = value;
    // The table is built from all values so far, so a later call keeps those of an earlier one.
    SetTable("DataMain_Config", TuningRows(m_tuning));
    DataMain_Config::Instance()->Init_Dictionary();
}
void ClientTest::SetTable(const std::string& name, std::string_view json) {
    m_tables.Set(name, Deflate(json));
}

void ClientTest::PollServers() {
    // The first round takes a request through the line; the second lets the server answer and
    // brings the answer back.
    for (int there_and_back = 0; there_and_back < 2; ++there_and_back) {
        SettleLoopback();
        m_sandbox.Poll();
        m_line.Poll();
    }
    SettleLoopback();
}

void ClientTest::Frames(int count) {
    for (; count > 0; --count) {
        PollServers();
        Worker::RunDue();
        PollServers();
        Frame::Run();
        if (!Clock::IsTestClock()) Clock::Sleep(0.002f);
    }
}
void ClientTest::Wait(float seconds) {
    // Ten frames a second match the 0.1 second step of the test clock: 1.1 seconds are 11 frames.
    Frames(static_cast<int>(seconds * 10));
}
float ClientTest::LogTime() {
    return Clock::LogTime();
}

void ClientTest::Open(const std::string& scene) {
    SSSceneManager::Screen(scene);
    Until([&] { return SSSceneManager::IsSceneActive(scene); });
}

Ptr<OpTypedPopupMsg> ClientTest::Question() {
    if (!SSSceneManager::IsSceneActive("OpTypedPopup")) return nullptr;
    Value given = m_given["OpTypedPopup"];
    return (given.Is<List>() ? given.As<List>()[0] : given).As<Ptr<OpTypedPopupMsg>>();
}
