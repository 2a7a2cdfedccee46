/*
 * Asks for the time from servers played on the loopback interface, over real UDP sockets but with
 * a test clock. Client and servers share one thread: when the client sleeps to wait for a reply,
 * the clock's sleep hook lets the servers read the question and send their prepared packet. The
 * tests cover the search through a list of servers, the fall back to the device's date, and the
 * stricter client of a single server.
 */
#include "framework/time/NetworkTime.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "framework/time/NTPClient.h"
#include "tests/net/Loopback.h"

using namespace UtilFunction;

namespace {

/// A time server on this machine, which gives one answer to every question.
class TimeServerUnderTest {
public:
    explicit TimeServerUnderTest(std::vector<uint8_t> answer) : m_answer(std::move(answer)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        // Port 0 lets the system pick a free one, and getsockname then tells which.
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~TimeServerUnderTest() { close(m_socket); }

    void Poll() {
        sockaddr_in from{};
        socklen_t size = sizeof from;
        uint8_t question[100];
        auto* place = reinterpret_cast<sockaddr*>(&from);
        // Reading must not block, as the client waits on this same thread and a server may not
        // have been asked yet.
        ssize_t count = recvfrom(m_socket, question, sizeof question, MSG_DONTWAIT, place, &size);
        if (count < 0) return;
        EXPECT_EQ(count, 48);
        // 27 is 3 * 8 + 3: version 3 and the client's mode 3 in the first byte of an NTP packet.
        EXPECT_EQ(question[0], 27);
        sendto(m_socket, m_answer.data(), m_answer.size(), 0, place, size);
    }

    int port = 0;

private:
    int m_socket = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    std::vector<uint8_t> m_answer;
};

std::vector<uint8_t> Answer(uint32_t since1900) {
    std::vector<uint8_t> packet(48);
    // The seconds of the transmit time stand in bytes 40 to 43, highest byte first; the rest of
    // the packet stays zero.
    for (int i = 0; i < 4; ++i) packet[40 + i] = static_cast<uint8_t>(since1900 >> (24 - 8 * i));
    return packet;
}

class NetworkTime : public testing::Test {
protected:
    NetworkTime() {
        Clock::UseTestClock();
        Clock::SetTestDate(1'000'000);
    }
    ~NetworkTime() override { StaticBase::ResetAll(); }

    /// What the client finds out when it can ask these, one after the other.
    static DateTime Ask(std::vector<std::vector<uint8_t>> answers) {
        std::vector<std::unique_ptr<TimeServerUnderTest>> servers;
        TimeServers().clear();
        for (auto& answer : answers) {
            servers.push_back(std::make_unique<TimeServerUnderTest>(answer));
            TimeServers().push_back({"127.0.0.1", servers.back()->port});
        }
        Clock::OnSleep([&] {
            SettleLoopback();
            for (auto& server : servers) server->Poll();
            SettleLoopback();
        });
        return GetNetworkTime();
    }
};

TEST_F(NetworkTime, ComesFromTheFirstServerThatKnowsIt) {
    // The 32-bit count of NTP runs out on 7 February 2036 at 06:28:16, so a count of 4 means
    // 06:28:20.
    const DateTime newYear{2026, 1, 1, 0, 0, 0}, after2036{2036, 2, 7, 6, 28, 20};
    EXPECT_EQ(Ask({Answer(3'976'214'400)}), newYear);
    EXPECT_EQ(Ask({Answer(4)}), after2036);  // the count has begun anew
    EXPECT_EQ(Ask({Answer(0), {1, 2, 3}, Answer(3'976'214'400)}), newYear);
}

TEST_F(NetworkTime, IsTheDevicesOwnWhereNobodyAnswers) {
    EXPECT_EQ(Ask({{1, 2, 3}, {}}), DateTime::FromSeconds(1'000'006));  // it waited 3 seconds for each
    TimeServers() = {{"127.0.0.1", 1}};                                 // nobody there
    // The clock stands at 1'000'006 since the waits above, so nothing was waited for here.
    EXPECT_EQ(GetNetworkTime(), DateTime::FromSeconds(1'000'006));
}

TEST_F(NetworkTime, AClientOfOneServerTakesOnlyAServersAnswer) {
    auto connect = [](std::vector<uint8_t> answer) {
        TimeServerUnderTest server(std::move(answer));
        Clock::OnSleep([&] {
            SettleLoopback();
            server.Poll();
            SettleLoopback();
        });
        NTPClient client("127.0.0.1", server.port);
        client.Connect(false);
        return client;
    };
    constexpr uint8_t SERVER_OF_VERSION_3 = 28;
    std::vector<uint8_t> answer = Answer(3'976'214'400);
    EXPECT_THROW(connect(answer), std::runtime_error);  // of no mode
    // The mode is right, but one byte is no whole packet.
    EXPECT_THROW(connect({SERVER_OF_VERSION_3}), std::runtime_error);
    EXPECT_THROW(connect({}), std::runtime_error);
    answer[0] = SERVER_OF_VERSION_3;
    NTPClient client = connect(answer);
    // The receive time was left zero, so the difference is the whole transmit time in
    // milliseconds.
    EXPECT_EQ(client.TransmitTimestamp() - client.ReceiveTimestamp(), 3'976'214'400'000);
    EXPECT_GT(client.ReceptionTimestamp, 0);
}

}  // namespace
