// Damaged replies, into every handler that the client has.
#include "framework/settings/Region.h"
#include "net/NetworkManager.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/requests/account/Login.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/PacketServer.h"
#include "state/UserData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "tests/GameTest.h"
#include "tests/net/Loopback.h"
#include "tests/net/Mutator.h"

using enum PacketProtocol::ECLIENTINTER;
using PacketProtocol::ECLIENTINTER;
using PacketProtocol::EINTERCLIENT;

namespace {

// Lets the client handle damaged replies in three groups: those of the login, those of other
// requests, and those of the arena and the chat. Each test logs in, notes the peak memory,
// delivers its replies and ends with ExpectToGoOn, which logs in again to show that the client
// still works.
class MutatedRepliesTest : public GameTest, public Mutator {
protected:
    /// The fields of the server's reply to a request with these fields.
    Bytes ReplyTo(ECLIENTINTER id, const OutPacket& fields) {
        Bytes bytes;
        OnServer([&](Account& player) {
            InPacket request(Bytes(fields.GetOutputSegment().begin(), fields.GetOutputSegment().end()));
            // The answer is worked out directly, without the network. The number must have an
            // Answer, as the result of Find is used at once.
            OutPacket reply = Answer::Find(id)->To(request, player);
            bytes.assign(reply.GetOutputSegment().begin(), reply.GetOutputSegment().end());
        });
        return bytes;
    }

    void Deliver(int id, const Bytes& fields) {
        OutPacket packet(id);
        packet.EncodeBuffer(fields);
        // Queued as a push, so the client gets the fields without having asked for them.
        sandbox.account.pushes.push_back(packet);
        Frames(2);
    }

    /// Mostly the small numbers of which replies are made: results, counts, flags; and ids that exist.
    Bytes Plausible() {
        const int numbers[] = {0, 0, 0, 0, 0, 0, 1, 1, 1, 2, 3, -1, 10, 1001, 1101, 100101, 0x7FFFFFFF};
        OutPacket packet(0);
        // One time in three a single byte shifts all numbers behind it. Six of the 17 numbers are
        // 0, so a count is often empty, while 0x7FFFFFFF read as a count asks for far more than
        // the packet holds.
        if (Random(3) == 0) packet.Encode1(1);
        packet.Encode4(0);
        for (int count = Random(200); count > 0; --count) packet.Encode4(numbers[Random(std::size(numbers))]);
        return Bytes(packet.GetOutputSegment().begin(), packet.GetOutputSegment().end());
    }

    void ExpectToGoOn(long memoryBefore) {
        // Checked first, since the new login takes memory of its own.
        EXPECT_LT(PeakMemory() - memoryBefore, MOST_MEMORY);
        Seconds(1);
        NetworkManager::SetDirectAddressInfo("", 0);
        log.clear();  // complaints are what such replies deserve
        LogInAgain();
        EXPECT_GE(UserData::dHeroDatas->Datas.Count(), 100);
        log.clear();
    }
};

TEST_F(MutatedRepliesTest, OfTheLogin) {
    LogIn("advanced");
    OutPacket preLogin(CI_PreLogin), postLogin(CI_PostLogin);
    preLogin << "kr" << 2 << UserVersion_kr::serverVersion;
    postLogin << 2 << UserVersion_kr::serverVersion;
    const std::pair<int, Bytes> replies[] = {{2, ReplyTo(CI_PreLogin, preLogin)},
                                             {0, ReplyTo(CI_PostLogin, postLogin)}};
    // Below, Mutate may start 3000 bytes before the end; with a shorter reply that unsigned
    // difference would wrap.
    ASSERT_GT(replies[0].second.size(), 10'000u);
    ASSERT_GT(replies[1].second.size(), 10'000u);
    long before = PeakMemory();
    for (int i = 0; i < m_frames / 20; ++i) {
        // A copy, so each round damages the server's real reply and not the result of an earlier
        // round.
        auto [id, bytes] = replies[i % 2];
        // Steps of two and three make both replies get both kinds of damage: round 0 hits the end
        // of the first reply, round 3 that of the second.
        Mutate(bytes, i % 3 ? 0 : bytes.size() - 3000);  // the small records stand at the end
        Deliver(id, bytes);
    }
    ExpectToGoOn(before);
}

TEST_F(MutatedRepliesTest, OfEveryOtherRequest) {
    constexpr int FIRST_OF_LIVE_SERVERS = 1800;
    LogIn("advanced");
    long before = PeakMemory();
// Reduces each entry of PacketList.inc to its number, so a packet that is added there is tried
// here too, unless it falls under the exceptions below.
#define PACKET(number, request, reply) number,
    for (int id : {
#include "net/wire/PacketList.inc"
         }) {
#undef PACKET
        bool isOfLogin = id <= static_cast<int>(CI_NewCharacter);
        if (isOfLogin || (id >= FIRST_OF_LIVE_SERVERS && id < static_cast<int>(CI_PVP_CheckReLogin)))
            continue;
        if (id == static_cast<int>(CI_Resign)) continue;  // it has only a result, and 0 rightly ends the game
        for (int i = 0; i < m_frames / 500; ++i) {
            Bytes bytes = Plausible();
            if (i % 2) Mutate(bytes, 0);
            Deliver(id, bytes);
        }
        SSSceneManager::CloseAllPopUp();
    }
    ExpectToGoOn(before);
}

/// Takes the clients of the arena and the chat in, hears nothing, and says what it is told to.
class Babbler : public PacketServer {
public:
    // Port 0 lets the system choose a free one, which the test then asks for with Port().
    Babbler() : PacketServer("The babbler", 0) {}
    void Say(const OutPacket& packet) {
        for (auto& link : Links()) link->Send(packet, {UserData::USN, UserData::CSN, UserData::SessionKey});
    }

private:
    void OnPacket(Link&, const FrameHeader&, ECLIENTINTER, InPacket& packet) override {
        packet.Position = packet.Length();
    }
};

TEST_F(MutatedRepliesTest, OfTheLiveServers) {
    constexpr char HOME[] = "ZiVuriScreen02";
    LogIn("advanced");
    StartLiveClients();
    Screen(HOME);
    Babbler babbler;
    auto frames = [&](int count) {
        // Frames does not poll the babbler, so that is done here: the first SettleLoopback brings
        // in what the client sent, the second lets the babbler's words arrive before the next
        // frame.
        for (; count > 0; --count) {
            Frames();
            SettleLoopback();
            babbler.Poll();
            SettleLoopback();
        }
    };
    NetworkPVPManager& arena = *NetworkPVPManager::GetInstance();
    NetworkChatManager& chat = *NetworkChatManager::GetInstance();
    arena.SetAddressInfo("127.0.0.1", babbler.Port());
    chat.SetAddressInfo("127.0.0.1", babbler.Port());
    chat.SendPacket_ChatLogin();
    long before = PeakMemory();
    int said = 0;
    for (int id = static_cast<int>(CI_PostPVPLogin); id <= static_cast<int>(CI_GM_ChatMessage); ++id) {
        bool isOfArena = id < static_cast<int>(CI_PVP_CheckReLogin);
        // The numbers from CI_PVP_CheckReLogin up to CI_ChatLogin get their turn in
        // OfEveryOtherRequest.
        if (!isOfArena && id < static_cast<int>(CI_ChatLogin)) continue;
        for (int i = 0; i < m_frames / 200; ++i) {
            // A damaged reply can end the arena's connection or lead to another scene, so both are
            // restored before the next packet.
            if (isOfArena && !arena.CONNECTED()) {
                SSSceneManager::CloseAllPopUp();
                if (!SSSceneManager::IsSceneActive(HOME)) Screen(HOME);
                arena.StayFor(*SSSceneManager::GetController(HOME));
                arena.SendPacket_PostPVPLogin();
                frames(5);
            }
            said += isOfArena ? arena.CONNECTED() : chat.CONNECTED();
            OutPacket packet(id);
            Bytes bytes = Plausible();
            if (i % 2) Mutate(bytes, 0);
            packet.EncodeBuffer(bytes);
            babbler.Say(packet);
            frames(3);
        }
    }
    // Without this the test could pass with nobody listening. With 2000 for m_frames there are ten
    // rounds a number, and more than 250 packets must meet a connected client.
    EXPECT_GT(said, m_frames / 200 * 25);
    SSSceneManager::CloseAllPopUp();
    ExpectToGoOn(before);
}

}  // namespace
