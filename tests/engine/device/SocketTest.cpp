/*
 * Checks a connected pair of sockets on the loopback address, and a worker that rests on one of
 * them, in a single thread and on the test clock. The fixture listens, connects and accepts before
 * each test, and resets the shared static state afterwards. Where one side has to wait, a callback
 * on the clock's sleep plays the other side; for the worker, the test moves time on and then runs
 * whatever is due.
 */
#include "engine/device/Socket.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/device/Worker.h"

namespace {

/// Two ends of a connection, and the test clock.
class SocketTest : public testing::Test {
protected:
    SocketTest() {
        Clock::UseTestClock();
        // Connect can finish before Accept is called, because the system queues the connection at
        // the listening socket.
        m_near = Socket::Open("127.0.0.1", m_port.Port());
        EXPECT_TRUE(m_near.Connect(1));
        m_far = m_port.Accept();
        EXPECT_TRUE(m_far.IsConnected());
    }
    ~SocketTest() override { StaticBase::ResetAll(); }

    Socket m_port = Socket::Listen(0), m_near, m_far;
    std::vector<uint8_t> m_bytes = std::vector<uint8_t>(4);
};

TEST_F(SocketTest, NothingYetIsNotTheEnd) {
    EXPECT_EQ(m_near.Read(m_bytes), -1);
    m_far.Write(std::vector<uint8_t>{1, 2, 3});
    EXPECT_EQ(m_near.Read(m_bytes), 3);
    m_far.Close();
    EXPECT_EQ(m_near.Read(m_bytes), 0);
    m_near.Write(m_bytes);  // the other side answers that it is gone
    EXPECT_THROW(m_near.Write(m_bytes), Socket::Error) << "and no signal ends the program";
}

TEST_F(SocketTest, WhoWaitsLetsTheOtherSideRun) {
    std::vector<uint8_t> much(20'000'000), part(1'000'000);
    int taken = 0;
    // Each sleep inside WriteAll drains up to 1 MB at the far end; max drops the -1 of a read that
    // finds nothing.
    Clock::OnSleep([&] { taken += std::max(0, m_far.Read(part)); });
    EXPECT_TRUE(m_near.WriteAll(much, 60));
    EXPECT_GT(taken, 0);
    Clock::OnSleep({});
    float before = Clock::LogTime();
    EXPECT_FALSE(m_near.WriteAll(much, 5));
    EXPECT_NEAR(Clock::LogTime() - before, 5, 0.1);
}

TEST_F(SocketTest, ARefusedConnectionSaysSo) {
    int port = m_port.Port();
    m_port.Close();
    Socket refused = Socket::Open("127.0.0.1", port);
    EXPECT_THROW(refused.Connect(1), Socket::Error);
    EXPECT_FALSE(refused.IsConnected());
    EXPECT_THROW(Socket::LookUp("no such host"), Socket::Error);
    EXPECT_EQ(Socket::LookUp("127.0.0.1"), std::vector<std::string>{"127.0.0.1"});
}

TEST_F(SocketTest, AWorkerRestsUntilItsTimeTheSocketOrTheBell) {
    int turns = 0;
    Worker::Rest rest{10, m_near.Handle()};
    Worker worker([&] {
        ++turns;
        // The bytes must be taken out, or the socket would stay readable and the worker would be
        // due again at once.
        m_near.Read(m_bytes);
        if (turns == 5) throw std::runtime_error("a bad turn");
        return rest;
    });
    auto turnsAfter = [&](float seconds) {
        Clock::Advance(seconds);
        Worker::RunDue();
        return turns;
    };
    EXPECT_EQ(turnsAfter(0), 1);
    EXPECT_EQ(turnsAfter(9), 1);
    EXPECT_EQ(turnsAfter(1.1f), 2);
    m_far.Write(m_bytes);
    EXPECT_EQ(turnsAfter(0), 3);
    EXPECT_EQ(turnsAfter(0), 3);
    // Takes effect when the turn that Wake causes returns the changed rest; from then on time
    // alone starts no turn.
    rest.seconds = -1;
    worker.Wake();
    EXPECT_EQ(turnsAfter(0), 4);
    EXPECT_EQ(turnsAfter(1e6), 4);
    worker.Wake();
    EXPECT_EQ(turnsAfter(0), 5);
    EXPECT_EQ(turnsAfter(2), 6);  // goes on after a failure
}

}  // namespace
