// Real threads and the real clock, for the thread sanitizer: `cmake --preset threads`, then
// `build/threads/tarrowind_tests --gtest_filter='Threads*'`. Everywhere else workers are stepped between
// frames.
#ifdef __SANITIZE_THREAD__
#include "net/NetworkManager.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/requests/Common.h"
#include "state/UserData.h"
#include "state/social/SocialStore.h"
#include "tests/net/ClientTest.h"
#include "util/ServerStatus.h"

namespace {

class ThreadsTest : public ClientTest {
protected:
    ThreadsTest() : ClientTest(false) {
        // Short waits let broken connections be tried again well within the 20 seconds that the
        // tests allow.
        Tune({{"c_pvp_socket_connect_wait_time", 1000},
              {"c_chat_socket_connect_wait_time", 1000},
              {"c_realtime_send_lastpacket", 1}});
        UserData::USN = USN;
        UserData::CSN = CSN;
    }
};

TEST_F(ThreadsTest, RequestsInTheBackground) {
    UtilFunction::checkNetworkAsyncSocket = 1;
    for (int round = 1; round <= 40; ++round) {
        // Each round blocks a different user, so an entry left by an earlier round cannot pass for
        // this answer.
        NetworkManager::SendPacket_ChatUserBlock(round, 1);
        Until([&] { return UserData::dChatUserBlockDatas->GetData(round) != nullptr; }, 20);
        // Rounds 5, 15, 25 and 35 end the connection from the client's side, and the next request
        // has to bring it back. Rounds 10, 20, 30 and 40 cut the line instead.
        if (round % 10 == 5) NetworkManager::Disconnect();
        if (round % 10 != 0) continue;
        m_line.Cut();
        // The next request waits until the cut has been noticed, so that it does not go out on a
        // dead connection.
        Until([] { return NetworkManager::IsDisconnected(); }, 20);
    }
}

TEST_F(ThreadsTest, ArenaAndChatBesideEachOther) {
    auto pvp = Object::Make("NetworkPVPManager")->Add<NetworkPVPManager>();
    // Set before the scene opens, so that the scene keeps the session alive.
    m_onSet = [=](SSController& scene) { pvp->StayFor(scene); };
    Open("ZiVuriScreen02");
    auto chat = Object::Make("NetworkChatManager")->Add<NetworkChatManager>();
    pvp->SetAddressInfo("127.0.0.1", m_sandbox.pvp.Port());
    chat->SetAddressInfo("127.0.0.1", m_sandbox.chat.Port());
    chat->SendPacket_ChatLogin();
    Until([&] { return !chat->listChatMsg.empty(); }, 20);  // what is said before the room is known gets lost
    for (int round = 0; round < 4; ++round) {
        pvp->SendPacket_PostPVPLogin();
        Until([&] { return pvp->CurState() == _tagRealTimeStateType::Login; }, 20);
        for (int line = 0; line < 20; ++line)
            chat->SendPacket_ChatMessage("line", _tagChatType::UserMessage, _tagChatRoomType::Normal);
        // Chat lines arrive while the arena session logs in and searches, which keeps both
        // connections busy side by side.
        Until([&] { return chat->listChatMsg.size() >= 20u; }, 20);
        pvp->SendPacket_StartPVPMatching(false, 0);
        Until([&] { return pvp->CurState() == _tagRealTimeStateType::Matching; }, 20);
        pvp->SendPacket_CancelPVPMatching();
        Until([&] { return pvp->CurState() == _tagRealTimeStateType::Login; }, 20);
        // Emptied so that the next round counts its own 20 lines.
        chat->listChatMsg.clear();

        // Each side ends each connection in turn. What the client has ended, it soon opens again.
        PacketServer& stopped = round % 2 ? static_cast<PacketServer&>(m_sandbox.chat) : m_sandbox.pvp;
        // In rounds 0 and 2 the arena server stops while the client leaves the chat; in rounds 1
        // and 3 it is the other way round.
        stopped.Stop();
        round % 2 ? pvp->Disconnect() : chat->Disconnect();
        // Waits for the client to notice the stopped server before it restarts, or the loss might
        // pass unseen.
        Until([&] { return !(round % 2 ? chat->CONNECTED() : pvp->CONNECTED()); }, 20);
        stopped.Restart();
    }
}

}  // namespace
#endif
