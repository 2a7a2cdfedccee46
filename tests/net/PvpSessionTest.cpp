/*
 * Plays the arena session against the sandbox server, from login through matching and hero picks
 * into a battle. The session's traffic goes through m_line, where a test can hold, delay or cut it
 * in either direction. Requests are sent by the session and their effect is awaited as a change of
 * state, so each step has to be reached before the next is asked for. WrittenBattle stands in for
 * the real battle and notes each order as text, which shows what was carried out, how often and in
 * which order.
 */
#include "engine/base/Numbers.h"
#include "engine/objects/Object.h"
#include "net/NetworkManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/pvp/RealTimeBattle.h"
#include "net/pvp/RealTimeState.h"
#include "sandbox/live/Rival.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/net/ClientTest.h"
#include "ui/popups/OpTypedPopupMsg.h"

using State = _tagRealTimeStateType;
using Action = _tagRealTimePVPAction;

namespace {

// The player's hero in slot n is OWN_HERO + n. In WrittenBattle any current hero other than
// OWN_HERO counts as the rival's.
constexpr int OWN_HERO = 1, RIVAL_HERO = 1101;

/// Carries out what the session says by writing it down.
class WrittenBattle : public RealTimeBattle {
public:
    std::string done;
    int hero = OWN_HERO;

    void StartGame() override { done += "start "; }
    void EndGameByEscape() override { done += "escape "; }
    int GetRemainTurn() const override { return 50; }
    int CurrentHeroID() const override { return hero; }
    bool IsOwnUnit(const Ref<Component>&) const override { return hero == OWN_HERO; }
    void ShowDisconnectionTime(float seconds) override {
        done += "away " + std::to_string(ToInt(seconds)) + " ";
    }
    void TouchHex(const MapPoint& point) override { Do("touch " + std::to_string(point.X)); }
    void ApplyAbility(int slot) override { Do("skill " + std::to_string(slot)); }
    void PassTurn() override { Do("pass"); }
    void RealTimeTurnOver(bool) override { Do("over"); }

private:
    // Reports the action as complete at once, as the session is waiting for that before it goes
    // on.
    void Do(const std::string& what) {
        done += what + " ";
        NetworkPVPManager::GetInstance()->SendPacket_RealTimeActionComplete();
    }
};

class PvpSessionTest : public ClientTest {
protected:
    PvpSessionTest() {
        Tune({{"c_realtime_send_lastpacket", 1},
              {"c_pvp_socket_connect_wait_time", 3000},
              {"c_realtime_arena_breakaway_time", 60},
              {"c_session_sustain", 60},
              {"c_realtime_arena_overlap_login_check_time", 10}});
        // The session is given the address of the line and not that of the server, or holding and
        // cutting would have no effect on it.
        m_line.SetServer(m_sandbox.pvp.Port());
        UserData::USN = USN;
        UserData::CSN = UserData::sCharacterData->CSN = CSN;
        NetworkManager::SetAddressInfo("127.0.0.1", m_sandbox.login.Port());
        m_session = Object::Make("NetworkPVPManager")->Add<NetworkPVPManager>();
        m_session->SetAddressInfo("127.0.0.1", m_line.Port());
        // Set before the first scene opens, so that this scene already keeps the session.
        m_onSet = [this](SSController& scene) {  // the battle holds it by itself
            if (scene.GetObject().Name() != "ZiVuriPlay02") m_session->StayFor(scene);
        };
        Open("ZiVuriScreen02");
    }
    void LogIn() {
        m_session->SendPacket_PostPVPLogin();
        UntilState(State::Login);
    }
    void UntilState(State state, float seconds = 10) {
        Until([&] { return m_session->CurState() == state; }, seconds);
    }
    /// From the lobby into the battle.
    void Enter() {
        LogIn();
        m_session->SendPacket_StartPVPMatching(true, 0);
        UntilState(State::Found_Match);
        m_session->SendPacket_SelectPVPHeroReady();
        UntilState(State::Select_Hero);
        RealTimePVPRoomData& room = *UserData::dRealTimePVPRoomData;
        // Each round covers two steps, the player's and the rival's, so the index must have moved
        // on by 2 before the next pick. Waiting for 1 would send a pick during the rival's step.
        for (int step = 0; step < PvpPicks::STEPS; step += 2) {
            std::vector<Ptr<HeroData>> heroes;
            for (auto [slot, end] = PvpPicks::OfStep(step); slot < end; ++slot) {
                heroes.push_back(New<HeroData>());
                // The slot decides the number, so slot 4 gets hero 5, which is made leader below.
                heroes.back()->HSN = heroes.back()->HeroID = OWN_HERO + slot;
            }
            m_session->SendPacket_SelectPVPHero(heroes);
            Until([&] { return room.nSelectHeroIndex == step + 2; }, 10);
        }
        UntilState(State::Ban_Hero);
        Ptr<RealTimePVPDeckData> rival = room.GetPVPDeckData(false), own = room.GetPVPDeckData(true);
        // A ban is written into the rival's deck, and that deck is the one sent.
        rival->nBanHSN = RIVAL_HERO;
        m_session->SendPacket_SelectPVPHero(*rival);
        UntilState(State::Leader_Hero);
        // Fetched again after the ban has been answered, so that the leader is set in the deck the
        // room holds now.
        own = room.GetPVPDeckData(true);
        own->nLeaderHSN = OWN_HERO + 4;
        m_session->SendPacket_SelectPVPHero(*own);
        UntilState(State::Enter);

        // The stage is chosen before its scene opens, and the battle exists before the session
        // reports that it has entered, since "start" is called on it.
        PreLocalStatus::g_SelectStageInfo->nStageIndex = REALTIME_ARENA_STAGE;
        Open("ZiVuriPlay02");
        m_battle = Object::Make("Battle")->Add<WrittenBattle>();
        m_session->SendPacket_EnterPVPGameComplete();
        UntilState(State::Ingame);
        // Checks the text and empties it in one go, so tests can compare from a clean start.
        EXPECT_EQ(std::exchange(m_battle->done, ""), "start ");
    }
    /// As the battle does when the turn goes to a unit of the player.
    void BeginTurn() {
        // The turn is marked as over by hand. PlayOn stays false until the session clears the
        // mark, which takes the server's answer, so the wait lets frames pass.
        m_session->bTurnOver = true;
        m_session->sUnit = m_battle;
        m_session->SendPacket_RealTimeActionComplete();
        m_session->TurnOver();
        EXPECT_FALSE(m_session->PlayOn());
        Until([&] { return !m_session->bTurnOver; });
        EXPECT_TRUE(m_session->PlayOn());
    }
    void Act(Action type, int x = 0) {
        RealTimePVPActionData action;
        // The action carries the number the room is at now, so it must be made after the previous
        // one has been dealt with.
        action.nPVPActiontNum = UserData::dRealTimePVPRoomData->nCurrentActionNumer;
        action.eActionType = type;
        action.TouchPoint.X = x;
        m_session->SendPacket_RealTimeAction(action);
    }

    Ref<NetworkPVPManager> m_session;
    Ref<WrittenBattle> m_battle;
};

TEST_F(PvpSessionTest, AWholeMatchAgainstTheRival) {
    Enter();
    BeginTurn();
    Act(Action::PLAY, 7);
    EXPECT_EQ(m_battle->done, "") << "not before the server has sent it back";
    Until([&] { return m_battle->done == "touch 7 "; });
    // From here the turn belongs to a unit of the rival, whose pass comes from the server. It
    // needs more time than an answer to the player's own action.
    m_battle->hero = RIVAL_HERO + 1;
    m_session->SendPacket_RealTimeActionComplete();
    Until([&] { return m_battle->done == "touch 7 pass "; }, 20);
}

TEST_F(PvpSessionTest, ABreakInTheBattleLosesNoAction) {
    Enter();
    BeginTurn();
    // Held back, the action is still under way when the line is cut, so it can arrive only if the
    // session sends it again after reconnecting.
    m_line.toServer.isHeld = true;
    Act(Action::PLAY, 7);
    Wait(1);
    m_line.Cut();
    m_line.toServer.isHeld = false;
    Until([&] { return m_battle->done == "touch 7 "; });
    EXPECT_EQ(m_session->CurState(), State::Ingame);
    Wait(30);
    // The text begins with "touch 7", so a search from position 1 finds nothing but a second one.
    EXPECT_EQ(m_battle->done.find("touch 7", 1), std::string::npos) << "carried out twice";
}

TEST_F(PvpSessionTest, ASilentServerEndsTheSessionAfterTenBeats) {
    LogIn();
    m_line.toClient.isHeld = true;
    // The limit lies between 17 and 21 seconds of silence; isFirstLogin falls back to false when
    // the session is given up.
    Wait(17);
    EXPECT_TRUE(m_session->isFirstLogin);
    Wait(4);
    EXPECT_FALSE(m_session->isFirstLogin);
    EXPECT_FALSE(m_session->CONNECTED());
    Until([&] { return Question() && Question()->_text == "20418"; });
}

TEST_F(PvpSessionTest, BeatsThatWereLostBeforeAreForgotten) {
    LogIn();
    m_line.toClient.isHeld = true;
    // 16 seconds stay just under the limit, so that missed beats have piled up without ending the
    // session.
    Wait(16);
    m_session->isFirstLogin = false;
    m_session->Disconnect();
    m_line.toClient.isHeld = false;
    // Without this, LogIn could take the old Login state for the new one and return at once.
    m_session->SetCurState(State::None);
    // Answers now come 3 seconds late. Had the earlier misses been kept, this delay could be
    // enough to reach the limit.
    m_line.toClient.delay = 3;  // a slow line, but a living one
    LogIn();
    Wait(10);
    EXPECT_TRUE(m_session->isFirstLogin);
    EXPECT_FALSE(Question());
}

TEST_F(PvpSessionTest, ARestartedServerIsFoundAgain) {
    LogIn();
    m_line.Close();
    Wait(5);
    m_line.Open();
    Until([&] { return m_session->CONNECTED(); });
    Wait(1);
    EXPECT_TRUE(m_session->isFirstLogin);
    // A search is accepted only with a valid login, so reaching Matching shows more than a
    // restored connection.
    m_session->SendPacket_StartPVPMatching(false, 0);
    UntilState(State::Matching);
}

TEST_F(PvpSessionTest, TheSearchEndsWithTheLastSceneThatNeedsIt) {
    LogIn();
    m_session->SendPacket_StartPVPMatching(false, 0);
    UntilState(State::Matching);
    // The next scene no longer calls StayFor, so the session loses its last user when the shop
    // opens.
    m_onSet = {};
    Open("ZiVuriScreen_Shop");
    UntilState(State::None);
    // A request after the end must not open the connection again, neither at once nor a little
    // later.
    m_session->SendPacket_StartPVPMatching(true, 0);
    EXPECT_FALSE(m_session->CONNECTED());
    Wait(3);
    EXPECT_FALSE(m_session->CONNECTED());
}

}  // namespace
