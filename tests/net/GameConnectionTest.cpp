/*
 * Drives NetworkManager against the sandbox's game server through a line that fails in chosen
 * ways, once for each value of checkNetworkAsyncSocket. The tests send numbers with Add; the
 * server adds them to s_sum and replies with the total, so a request that is lost or applied twice
 * shows as a wrong sum. When an answer fails to come, ExpectQuestion waits for the popup and keeps
 * it in m_question, which TryAgain then confirms, so the two go in that order.
 */
#include "engine/base/Clock.h"
#include "net/NetworkManager.h"
#include "net/wire/FrameHeader.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/server/Answer.h"
#include "state/Stored.h"
#include "tests/net/ClientTest.h"
#include "ui/popups/OpTypedPopupMsg.h"
#include "util/ServerStatus.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace {

int s_sum = 0;  // on the server

// A number that no feature uses: adds up, and replies with a text of the wanted length.
const Answer s_add(CI_EsUnitTest, Answer::PLAIN, [](Account&, InPacket& request, OutPacket& reply) {
    s_sum += request.Decode4();
    reply.Encode4(s_sum);
    reply.EncodeStr(std::string(static_cast<size_t>(request.Decode2()), 'x'));
});

/// Both ways to reach the game server: on the main thread (0) and in the background (1).
class GameConnectionTest : public ClientTest, public testing::WithParamInterface<int> {
protected:
    GameConnectionTest() {
        s_sum = 0;
        UtilFunction::checkNetworkAsyncSocket = static_cast<uint16_t>(GetParam());
        NetworkManager::AddPacketHandler(IC_EsUnitTest, [this](InPacket& reply) {
            m_sum = reply.Decode4();
            m_length = static_cast<int>(reply.DecodeStr().size());
            ++m_replies;
        });
    }
    bool Add(int number, int length = 0) {
        OutPacket packet(CI_EsUnitTest);
        packet.Encode4(number);
        packet.Encode2(static_cast<int16_t>(length));
        return NetworkManager::SendPacket(packet);
    }
    void AddAndWait(int number, int length = 0) {
        // Noted before the send, so that a reply handled during it still counts.
        int before = m_replies;
        EXPECT_TRUE(Add(number, length));
        Until([&] { return m_replies > before; });
        EXPECT_EQ(m_length, length);
    }
    /// The player is asked, once, after so many seconds.
    void ExpectQuestion(float seconds) {
        float from = LogTime();
        Until([this] { return Question() != nullptr; }, 40);
        EXPECT_NEAR(LogTime() - from, seconds, 1.5);
        m_question = Question();
        // A second popup would bring another message object, so the pointer must still be the same
        // 15 seconds later.
        Wait(15);
        EXPECT_EQ(Question(), m_question) << "asked twice";
    }
    void TryAgain() {
        m_question->_yesHandler(*m_question);
        EXPECT_TRUE(NetworkManager::m_bRetryPacket);
        // Either the popup is gone or a new question has taken its place, as when the retry fails
        // at once.
        Until([this] { return Question() != m_question; });
    }

    Ptr<OpTypedPopupMsg> m_question;
    int m_sum = 0, m_length = 0, m_replies = 0;
};
INSTANTIATE_TEST_SUITE_P(Clients, GameConnectionTest, testing::Values(0, 1));

TEST_P(GameConnectionTest, RequestsGetTheirReplies) {
    AddAndWait(1);
    AddAndWait(2, 30000);
    EXPECT_EQ(m_sum, 3);
    EXPECT_EQ(m_line.Connections(), 1);
    // One second more than the c_session_sustain of 60 that ClientTest sets.
    Wait(61);
    AddAndWait(4);
    EXPECT_EQ(m_line.Connections(), 2) << "an idle connection is not trusted";
}

TEST_P(GameConnectionTest, AnAnswerThatComesAfterTheQuestionPaysOnce) {
    m_line.toClient.isHeld = true;
    Add(1);
    ExpectQuestion(10);
    m_line.toClient.isHeld = false;
    Wait(3);
    EXPECT_EQ(m_replies, 0) << "the question is still open";
    TryAgain();
    Until([this] { return m_replies == 1; });
    // A total of 2 would mean that the server had added the first request and its repetition.
    EXPECT_EQ(m_sum, 1);
}

TEST_P(GameConnectionTest, HoweverTheBytesArrive) {
    struct Case {
        const char* what;
        FaultLine::Faults faults;
    };
    for (auto& [what, faults] :
         {Case{"one by one", {.piece = 1}}, {"late", {.delay = 1}}, {"in pieces", {.piece = 1500}}}) {
        SCOPED_TRACE(what);
        m_line.toClient = m_line.toServer = faults;
        AddAndWait(1, 10);
        m_line.toClient = m_line.toServer = {};
        NetworkManager::Disconnect();
    }
    EXPECT_EQ(m_sum, 3);
    EXPECT_FALSE(Question());
}

TEST_P(GameConnectionTest, ALongAnswerOnASlowLineIsAwaited) {
    constexpr size_t BYTES_A_POLL = 40;
    AddAndWait(1);
    // A frame polls the line four times, so at ten frames a second 1600 bytes pass, and 30000 take
    // about 19 seconds. That is beyond the ten seconds a silent server gets, yet no question may
    // come while bytes arrive.
    m_line.toClient.piece = BYTES_A_POLL;
    float from = LogTime();
    EXPECT_TRUE(Add(2, 30000));
    Until([this] { return m_replies == 2; }, 60);
    EXPECT_GT(LogTime(), from + 12) << "the line was not slow enough to tell";
    EXPECT_FALSE(Question());
}

TEST_P(GameConnectionTest, TwoFramesInOnePieceAreTwoReplies) {
    AddAndWait(1);
    m_line.toClient.isHeld = true;
    EXPECT_TRUE(Add(1));
    OutPacket push(IC_EsUnitTest);
    push.Encode4(0);
    m_sandbox.account.pushes.push_back(push);
    Wait(1);
    EXPECT_EQ(m_replies, 1);
    // The reply and the push have piled up in the line, which joins what is due into one write.
    m_line.toClient.isHeld = false;
    Until([&] { return m_replies == 3; });
}

TEST_P(GameConnectionTest, ARepliesFaultStaysItsOwn) {
    AddAndWait(1);
    OutPacket unknown(31000), cutOff(IC_EsUnitTest);
    // Two bytes where the handler reads four, so this push must not be counted as a reply.
    cutOff.Encode2(7);
    m_sandbox.account.pushes = {unknown, cutOff};
    Wait(1);
    AddAndWait(2);
    EXPECT_EQ(m_replies, 2);
    EXPECT_EQ(m_line.Connections(), 1);
}

TEST_P(GameConnectionTest, AnAbsentServerIsTriedAndThenThePlayerIsAsked) {
    m_line.Close();
    Add(5);
    ExpectQuestion(0);
    TryAgain();
    ExpectQuestion(0);
    m_line.Open();
    TryAgain();
    Until([&] { return m_replies == 1; });
    EXPECT_EQ(s_sum, 5);
}

TEST_P(GameConnectionTest, ASilentServerHasTenSeconds) {
    m_line.toServer.isHeld = true;
    EXPECT_TRUE(Add(5));
    ExpectQuestion(10);
    TryAgain();
    m_line.toServer.isHeld = false;
    Until([&] { return m_replies == 1; });
    // Whatever copies of the request the line has held and now lets go, the number is added once.
    EXPECT_EQ(s_sum, 5);
}

TEST_P(GameConnectionTest, AServerThatTricklesHasAMinute) {
    AddAndWait(1);
    m_line.toClient.piece = 1;
    m_line.toClient.isHeld = true;
    EXPECT_TRUE(Add(5, 1000));
    float from = LogTime();
    // Each turn lets about four bytes pass in one frame and then holds the line for 4 seconds. No
    // silence reaches ten seconds, but 1000 bytes would need some 250 turns, so it takes a limit
    // on the whole answer to bring the question near 62 seconds.
    while (!Question() && LogTime() < from + 80) {
        m_line.toClient.isHeld = false;
        Frames();
        m_line.toClient.isHeld = true;
        Wait(4);
    }
    EXPECT_NEAR(LogTime() - from, 62, 3);
    m_question = Question();
    ASSERT_TRUE(m_question);
    m_line.toClient = {};
    TryAgain();
    Until([&] { return m_replies == 2; });
    EXPECT_EQ(m_sum, 6);
}

TEST_P(GameConnectionTest, AnAnswerThatCannotBeReadIsNoAnswer) {
    auto cutOff = [](Account&, InPacket& request, OutPacket& reply) {
        request.Position = request.Length();
        reply.Encode2(7);
    };
    int logins = 0;
    NetworkManager::AddPacketHandler(IC_PreLogin, [&](InPacket& reply) { logins += reply.Decode4(); });
    {
        // Lives only within these braces, so that sound can take over the same number for the
        // second try.
        Answer broken(CI_PreLogin, Answer::PLAIN, cutOff);
        EXPECT_TRUE(NetworkManager::SendPacket(OutPacket(CI_PreLogin)));
        ExpectQuestion(0);
    }
    Answer sound(CI_PreLogin, Answer::PLAIN, [](Account&, InPacket&, OutPacket& reply) { reply.Encode4(1); });
    TryAgain();
    Until([&] { return logins == 1; });

    // What this one has done cannot be done again.
    Answer broken(CI_EsUnitTest, Answer::PLAIN, cutOff);
    EXPECT_TRUE(Add(1));
    ExpectQuestion(0);
    EXPECT_EQ(m_question->_style, OpTypedPopupMsg::OkCancel);
}

TEST_P(GameConnectionTest, AHostIsLookedUpBesideTheFrame) {
    NetworkManager::SetAddressInfo("localhost", m_line.Port());
    EXPECT_TRUE(Add(1));
    // The line counts connections when it is polled, and between the send and this check only a
    // Clock::Sleep within Add could have done that.
    EXPECT_EQ(m_line.Connections(), 0) << "the frame has waited for the name";
    Until([&] { return m_replies == 1; });
    AddAndWait(2);
    EXPECT_EQ(m_sum, 3);
}

TEST_P(GameConnectionTest, ALostReplyDoesNotApplyTheRequestTwice) {
    AddAndWait(1);
    // The server has added 5 by the time its reply is cut, so its total is already 6. The cut sets
    // cutAfter back to -1, and the answer to the retry gets through whole.
    m_line.toClient.cutAfter = 10;  // within the header
    EXPECT_TRUE(Add(5));
    ExpectQuestion(10);
    TryAgain();
    Until([&] { return m_replies == 2; });
    EXPECT_EQ(m_sum, 6);
    AddAndWait(5);
    EXPECT_EQ(m_sum, 11) << "the same request once more is another one";
}

TEST_P(GameConnectionTest, ARestartedServerIsFoundAgain) {
    AddAndWait(1);
    m_sandbox.game.Stop();
    Wait(1);
    // The line still connects to the port number it was built with, so the game has to come back
    // on that one.
    m_sandbox.game.Restart();
    AddAndWait(2);
    EXPECT_EQ(m_sum, 3);
    EXPECT_FALSE(Question());
}

TEST_P(GameConnectionTest, RightBehindARequestAnotherOneIsDropped) {
    Tune({{"c_startbtn_continuous_touch_on_off", 1}});
    AddAndWait(0);
    m_line.toServer.isHeld = true;
    EXPECT_TRUE(Add(1));
    EXPECT_FALSE(Add(2));
    Wait(1.1f);
    EXPECT_TRUE(Add(4)) << "the wait has an end";
    m_line.toServer.isHeld = false;
    Until([&] { return m_replies == 3; });
    AddAndWait(8);
    AddAndWait(16);
    // The 2 is missing, for it was refused and not queued. 8 and 16 follow each other without a
    // pause, which shows that a reply ends the wait early.
    EXPECT_EQ(m_sum, 1 + 4 + 8 + 16);

    Wait(61);
    EXPECT_TRUE(Add(32)) << "through a new connection, for the old one was idle";
    EXPECT_FALSE(Add(64));
}

TEST_P(GameConnectionTest, TheQuestionForAnotherLoginIsInNobodysWay) {
    Tune({{"c_startbtn_continuous_touch_on_off", 1}});
    AddAndWait(0);
    m_line.toServer.isHeld = true;
    OutPacket question(CI_PVP_CheckReLogin);
    EXPECT_TRUE(NetworkManager::SendPacket(question));
    EXPECT_TRUE(Add(1)) << "it swallows a tap";
    Wait(2);
    EXPECT_FALSE(NetworkManager::SendPacket(question)) << "it takes the request's place";
    m_line.toServer.isHeld = false;
    Until([&] { return m_replies == 2; });

    m_line.toServer.isHeld = true;
    EXPECT_TRUE(Add(2));
    // This answer belongs to the other question and must not pass for the reply to Add(2), so the
    // ten seconds still run out.
    m_sandbox.account.pushes = {OutPacket(IC_PVP_CheckReLogin)};
    ExpectQuestion(10);
    TryAgain();
    m_line.toServer.isHeld = false;
    Until([&] { return m_replies == 3; });
    EXPECT_EQ(s_sum, 3);
}

TEST_P(GameConnectionTest, AfterTheLoginAnotherServerAnswers) {
    Tune({{"c_direct_server_connect_onoff", 1}});
    FaultLine direct{m_sandbox.game.Port()};
    // Replaces the hook of ClientTest, which polls m_line but not this second line.
    Clock::OnSleep([&] { PollServers(), direct.Poll(); });
    NetworkManager::SetDirectAddressInfo("127.0.0.1", direct.Port());
    EXPECT_TRUE(Add(1));
    Until([&] { return direct.Poll(), m_replies == 1; });
    EXPECT_EQ(m_line.Connections(), 0);

    NetworkManager::Disconnect();
    // CI_PreLogin goes to the first address even while a direct one is set.
    NetworkManager::SendPacket(OutPacket(CI_PreLogin));
    Until([&] { return m_line.Connections() == 1; });
    NetworkManager::Disconnect();
    NetworkManager::SetDirectAddressInfo("", 0);
    AddAndWait(1);
    EXPECT_EQ(m_line.Connections(), 2);
    EXPECT_EQ(direct.Connections(), 1);
}

TEST_P(GameConnectionTest, AServerThatHasNoAddressIsLikeAnAbsentOne) {
    NetworkManager::SetAddressInfo(std::string(64, 'x'), 1);  // too long for a name: nobody is asked
    Add(1);
    ExpectQuestion(0);
    // The waiting request goes to the address that is set when it is tried again, not to the one
    // it was first meant for.
    NetworkManager::SetAddressInfo("127.0.0.1", m_line.Port());
    TryAgain();
    Until([&] { return m_replies == 1; });
}

TEST_P(GameConnectionTest, RubbishFromTheServer) {
    struct Case {
        const char* what;
        int offset;
        int32_t value;
        bool isFatal;
    };
    for (auto& [what, offset, value, isFatal] : {Case{"a wrong check word", 0, 0x1234, false},
                                                 {"a length of -1", 2, -1, true},
                                                 {"2 GB", 2, 0x7FFFFFFF, true}}) {
        SCOPED_TRACE(what);
        AddAndWait(1);
        m_line.toClient.garble = [&](FaultLine::Bytes& bytes) {
            // The check word takes 2 bytes at offset 0, the length 4 bytes at offset 2.
            std::memcpy(&bytes[static_cast<size_t>(offset)], &value, offset ? 4 : 2);
        };
        int before = m_replies;
        EXPECT_TRUE(Add(1));
        Wait(2);
        // A wrong check word does not keep the client from taking the reply, but an impossible
        // length yields none.
        EXPECT_EQ(m_replies, isFatal ? before : before + 1);
        m_line.toClient.garble = {};
        NetworkManager::Disconnect();
        AddAndWait(1);
    }
}

}  // namespace
