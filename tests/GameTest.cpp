/*
 * Plays client and servers in one process by giving the servers their turn from within the
 * client's frames. The constructor points the client at the fault line, which passes its traffic
 * on to the sandbox. A login first changes the account on the server, then sends its requests one
 * by one, each waiting for its reply. All waiting goes through Until, which runs frames, and so
 * the servers, until a condition holds or time is up.
 */
#include "tests/GameTest.h"

#include "battle/field/BattleChance.h"
#include "boot/Content.h"
#include "data/item/ItemID.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Worker.h"
#include "framework/UtilEventManager.h"
#include "framework/device/SignIns.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/ServerList.h"
#include "net/NetworkManager.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/requests/account/Login.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Login.h"
#include "sandbox/player/Samples.h"
#include "sandbox/quest/Lessons.h"
#include "state/UserData.h"
#include "state/account/SystemLanguage.h"
#include "state/item/InventoryData.h"
#include "tests/LoginDifferences.h"
#include "tests/Spent.h"
#include "tests/net/Loopback.h"

using PacketProtocol::EINTERCLIENT;

namespace {

constexpr char LOOPBACK[] = "127.0.0.1";

// `turn` has to be set before the first frame, as calling an empty function throws.
struct EachFrame : Component {
    void OnUpdate() override { turn(); }
    std::function<void()> turn;
};

/// Hears the result of one reply.
struct ReplyListener : Component {
    void OnEnable() override { Listen(UtilEventManager::checkPacketResponse, &ReplyListener::Hear); }
    void Hear(EINTERCLIENT reply, int nResult, const List&) {
        if (reply == awaited) result = nResult;
    }
    EINTERCLIENT awaited{};
    // Empty until the awaited reply has come, which tells "no answer yet" from the result 0.
    std::optional<int> result;
};

}  // namespace

GameTest::GameTest() {
    BattleChance::Seed(1);                          // so that a battle that fails a test does so again
    PlayerPrefManager::Setting_SleepMode_Type = 0;  // or the screen would go dark over a long battle
    InPacket::BeStrict();
    Clock::OnSleep([this] { PollServers(); });
    Ref<Object> servers = Object::Make("Servers");
    Scenes::Keep(*servers);
    servers->Add<EachFrame>()->turn = [this] {
        Worker::RunDue();
        PollServers();
    };
    NetworkManager::SetAddressInfo(LOOPBACK, line.Port());
    SetDirectPort(line.Port());
    UtilFunction::ChosenWebBase() = sandbox.WebAddress();  // for when the game begins anew
    // The server list names the line's port too, or a client that takes its address from there
    // would go round the fault line.
    sandbox.status->listServer_Live[0]->gameServerPort = line.Port();
    sandbox.web.SetFolder(Content::Folder());
}

// The line has two turns: the first carries requests to the sandbox, the second brings back what
// it answered. With one, an answer would lie there until the next poll.
void GameTest::PollServers() {
    Spent start = Spent::Now();
    SettleLoopback();
    line.Poll();
    SettleLoopback();
    sandbox.Poll();
    SettleLoopback();
    line.Poll();
    SettleLoopback();
    Spent::ByServers() = Spent::ByServers() + (Spent::Now() - start);
}

void GameTest::LogIn(std::string_view sample, const OnAccount& prepare) {
    bool isPupil = sample == "pupil";
    int language = LanguageCode(PlayerPrefManager::Setting_Language.Get());  // a login brings the account's
    OnServer([&](Account& player) {
        MakeSample(player, isPupil ? "new" : sample, language);
        if (!isPupil) FinishAllLessons(player);
    });
    // "new" with a `prepare` logs in twice: once to get its character, and again so that the
    // client receives what `prepare` changed. A sample that has a character logs in once.
    if (prepare && !HasCharacter(sandbox.account)) LogInAgain();  // there must be one to prepare
    if (prepare) OnServer(prepare);
    LogInAgain();
    if (auto chat = NetworkChatManager::GetInstance(); chat && chat->isChatFirstLogin()) {
        chat->Disconnect();  // it was there as somebody else
        chat->SendPacket_ChatLogin();
    }
}

void GameTest::LogInAgain() {
    if (StoredLoginType() == LoginType::NONE)
        PlayerPrefManager::Setting_LoginType = static_cast<int>(LoginType::GUEST);
    UserData::ClearUserKey();
    UserData::VaskID = "member";
    // Ask returns only after the reply, so the USN tested next is the one this pre-login left;
    // below 1, a character is made before the post-login.
    Ask(EINTERCLIENT::IC_PreLogin, [] { NetworkManager::RequestPreLogin(false); });
    if (UserData::USN < 1) Ask(EINTERCLIENT::IC_NewCharacter, NetworkManager::RequestNewCharacter);
    Ask(EINTERCLIENT::IC_PostLogin, NetworkManager::RequestPostLogin);
    Until([] { return !UIWaiter::IsShowingWaiter(); });
}

void GameTest::Ask(EINTERCLIENT reply, const std::function<void()>& send) {
    // The listener is there before the request goes out, so that no reply can come unheard. It is
    // destroyed at the end, or it would go on hearing later ones.
    Ref<ReplyListener> listener = Object::Make("ReplyListener")->Add<ReplyListener>();
    listener->awaited = reply;
    send();
    Until([&] { return listener->result.has_value(); });
    // An empty result is not equal to 0 either, so a reply that never came fails here as well.
    EXPECT_EQ(listener->result, 0) << Name(reply);
    listener->GetObject().DestroyNow();
}

// Both connect straight to the sandbox, so cutting or holding `line` does not touch them.
void GameTest::StartLiveClients() {
    Object::Make("NetworkChatManager")
        ->Add<NetworkChatManager>()
        ->SetAddressInfo(LOOPBACK, sandbox.chat.Port());
    Object::Make("NetworkPVPManager")->Add<NetworkPVPManager>()->SetAddressInfo(LOOPBACK, sandbox.pvp.Port());
}

bool GameTest::AwaitReply(Place place) {
    Until([] { return !UIWaiter::IsShowingWaiter(); }, 40, place);
    Seconds(0.5f);  // for what the reply opens
    return !SSSceneManager::IsSceneActive("OpTypedPopup");
}

void GameTest::Until(const std::function<bool()>& isSo, float seconds, Place place) {
    // The condition is looked at before the clock: what already holds costs no frame, and what
    // comes true in a late last frame still passes.
    for (double end = Clock::RealTime() + seconds; !isSo(); Frames())
        if (Clock::RealTime() >= end)
            return FailAt(place, Format("It is not so after {0} seconds.", seconds));
}

void GameTest::AwaitScene(const std::string& scene, float seconds, Place place) {
    Until([&] { return SSSceneManager::IsSceneActive(scene); }, seconds, place);
    Seconds(0.6f);
}

void GameTest::AwaitOnTop(const std::string& scene, float seconds, Place place) {
    Until(
        [&] {
            return SSSceneManager::GetTopSceneName() == scene && SSSceneManager::IsSceneActive(scene) &&
                   !SSSceneManager::CheckSceneWaitKey();
        },
        seconds, place);
    Seconds(0.6f);
}

int GameTest::Silver() {
    return InventoryDatas::GetAmountByItemID(_tagITEMID::SILVER);
}

void GameTest::PassTime(int64_t seconds) {
    // The test date is set in whole seconds, while the device time is divided by 1000 first:
    // 5000000 and 60 more seconds give 5060.
    Clock::SetTestDate(Clock::DeviceTime() / 1000 + seconds);
}

void GameTest::ExpectFreshLoginAgrees() {
    EXPECT_EQ(sandbox.account.UnsavedPart(), "") << "has changed, and the next start would not know.";
    // This copy has to be taken before the login, which fills the same records anew; afterwards
    // there would be nothing left to compare.
    HeldRecords held = CopyLoginRecords();
    LogInAgain();
    for (const std::string& difference : LoginDifferences(held, CopyLoginRecords()))
        ADD_FAILURE() << "A fresh login disagrees: " << difference;
}
