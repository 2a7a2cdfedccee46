/*
 * Tests the game server at the level of packets, with an answer of its own that adds up purchases.
 * Because each reply tells the running total, a request that is lost or applied twice shows at
 * once in the next number. The tests repeat requests over new connections, put pushes between
 * them, log in twice and send broken frames. Two more compare the table of answers with the
 * requests that are named in the sources.
 */
#include <regex>
#include <set>

#include "content/pack/Files.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/server/Answer.h"
#include "tests/sandbox/SandboxTest.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace {

// It lives outside the fixture because the answer below captures nothing. It outlasts a test, so
// the fixture sets it back to 0.
int s_bought = 0;

// Numbers that no feature uses.
const Answer s_buy(CI_NotUsePacket, Answer::PLAIN, [](Account&, InPacket& request, OutPacket& reply) {
    s_bought += request.Decode4();
    reply.Encode4(s_bought);
});

OutPacket Buy(int amount) {
    OutPacket packet(CI_NotUsePacket);
    packet.Encode4(amount);
    return packet;
}

class GameServerTest : public SandboxTest {
protected:
    GameServerTest() { s_bought = 0; }
    int Bought(RawClient& client, int amount) {
        client.Send(Buy(amount));
        return client.Expect(IC_NotUsePacket).Decode4();
    }
};

TEST_F(GameServerTest, ARequestThatComesAgainIsAppliedOnce) {
    RawClient first = Connect(m_sandbox.game.Port());
    EXPECT_EQ(Bought(first, 5), 5);
    EXPECT_EQ(Bought(first, 5), 10) << "the reply arrived, so this is another purchase";
    // The state from before the third purchase. Given to the second connection, it makes the next
    // request a repetition of the lost one instead of a new purchase.
    PacketOwner before = first.owner;
    first.Send(Buy(5));
    // The server applies the purchase here, and the total becomes 15, but the client never reads
    // the reply.
    m_sandbox.Poll();  // answered, and the reply is lost

    RawClient second = Connect(m_sandbox.login.Port());
    second.owner = before;
    // The total stays at 15 and the reply is given again; applied twice, it would be 20. The login
    // port recognises the repetition although the first try went to the game port.
    EXPECT_EQ(Bought(second, 5), 15);
    EXPECT_EQ(s_bought, 15);
    EXPECT_EQ(Bought(second, 5), 20);
}

TEST_F(GameServerTest, APushBetweenTwoRequestsDoesNotMakeThemOne) {
    RawClient client = Connect(m_sandbox.game.Port());
    EXPECT_EQ(Bought(client, 5), 5);
    // Both purchases look alike, and the push comes between them. The second must still count as
    // new and bring the total to 10.
    m_sandbox.account.pushes.emplace_back(IC_Labyrinth_SeasonEnd_Message);
    client.Expect(IC_Labyrinth_SeasonEnd_Message);
    EXPECT_EQ(Bought(client, 5), 10);
}

TEST_F(GameServerTest, NoRequestHasTwoAnswers) {
    for (auto& [id, answer] : Answer::All()) EXPECT_EQ(Answer::All().count(id), 1u) << Name(id);
}

/// The requests that stand in a source, its comments apart.
std::set<std::string> RequestsNamedIn(const std::string& file) {
    // The comment is the first alternative and swallows the rest of its line, so a request named
    // there leaves the group unmatched and is not collected.
    static const std::regex COMMENT_OR_REQUEST(R"(//.*|\b(CI_\w+))");
    std::string text = Packing::ReadFile(file);
    std::set<std::string> names;
    // Spares the slow search in files that name no request at all.
    if (text.find("CI_") == text.npos) return names;
    for (std::sregex_iterator found(text.begin(), text.end(), COMMENT_OR_REQUEST), end; found != end; ++found)
        if ((*found)[1].matched) names.insert((*found)[1]);
    return names;
}

TEST_F(GameServerTest, EveryRequestOfTheClientIsAnswered) {
    std::set<std::string> ofGame, seen;
    for (auto& [id, answer] : Answer::All()) ofGame.insert(Name(id));
    // These two servers are asked by way of their sources: a request that is named there outside
    // of comments counts as answered.
    auto ofArena = RequestsNamedIn("sandbox/live/PvpServer.cpp");
    auto ofChat = RequestsNamedIn("sandbox/live/ChatServer.cpp");

    for (auto& file : Packing::FilesIn("src")) {
        if (file.ends_with("PacketList.inc")) continue;
        // A request from this folder must be in the game server's own table. The arena and chat
        // servers count only for requests named elsewhere.
        bool isForGame = file.starts_with("src/net/requests/");
        for (auto& name : RequestsNamedIn(file)) {
            if (name == "CI_ReLogin") continue;  // stands for its reply, which comes unasked
            seen.insert(name);
            bool isLive = !isForGame && (ofArena.contains(name) || ofChat.contains(name));
            EXPECT_TRUE(ofGame.contains(name) || isLive) << name << " of " << file;
        }
    }
    // Without a lower bound the test would also pass if the search found nothing.
    EXPECT_GE(seen.size(), 235u) << "the search has missed some";
}

TEST_F(GameServerTest, WhatNobodyAnswersIsNamed) {
    RawClient client = Connect(m_sandbox.game.Port());
    client.Send(OutPacket(31000));
    EXPECT_FALSE(client.Receive());
    // The number has no name, so it appears twice, once where the name would stand. The connection
    // stays open and the next purchase works.
    EXPECT_TRUE(Logged("does not answer 31000 (31000)"));
    EXPECT_EQ(Bought(client, 1), 1);
}

TEST_F(GameServerTest, ASecondLoginEndsTheFirst) {
    RawClient first = Connect(m_sandbox.login.Port());
    first.Send(OutPacket(CI_PostLogin));
    first.Expect(IC_PostLogin);
    EXPECT_EQ(Bought(first, 1), 1);

    RawClient second = Connect(m_sandbox.login.Port());
    second.Send(OutPacket(CI_PostLogin));
    second.Expect(IC_PostLogin);
    // The first connection is told at once, and again for each request it still sends.
    first.Expect(IC_ReLogin);
    first.Send(Buy(1));
    first.Expect(IC_ReLogin);
    // The total is 2 and not 3, so the purchase from the ended login was not applied.
    EXPECT_EQ(Bought(second, 1), 2);
}

TEST_F(GameServerTest, RubbishClosesTheConnectionAndNoOther) {
    struct Case {
        const char* what;
        std::vector<uint8_t> bytes;
    };
    // Each is a header of 20 zero bytes in which a single thing is wrong.
    std::vector<uint8_t> wrongCheckWord(20), negative(20), huge(20);
    wrongCheckWord[2] = 2;
    FrameHeader{0, -1, {}}.Write(negative.data());
    FrameHeader{0, 2'000'000'000, {}}.Write(huge.data());
    RawClient other = Connect(m_sandbox.game.Port());
    // The first text of each case must also appear in the log, so it names the bad value and not
    // only the connection.
    for (auto& [what, bytes] : {Case{"check word", wrongCheckWord}, {"-1", negative}, {"2000000000", huge}}) {
        RawClient client = Connect(m_sandbox.game.Port());
        client.SendBytes(bytes);
        EXPECT_TRUE(client.IsClosed()) << what;
        EXPECT_TRUE(Logged(what));
    }
    RawClient cut = Connect(m_sandbox.game.Port());
    OutPacket half(CI_NotUsePacket);
    // The answer reads four bytes and finds two. This connection is closed, while the other goes
    // on with a total of 1, so the half request has bought nothing.
    half.Encode2(1);  // where a number of four bytes is expected
    cut.Send(half);
    EXPECT_TRUE(cut.IsClosed());
    EXPECT_EQ(Bought(other, 1), 1);
}

}  // namespace
