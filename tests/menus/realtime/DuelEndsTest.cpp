/*
 * Breaks off duels at every step between the lobby and the first turn, and checks that the player
 * can always go on to a new search. A table of steps parameterises the tests: each one starts the
 * kind of duel its step names and answers what the game asks until the step is reached. Then the
 * rival leaves, the line breaks, or both. Time passes without taps, and finally the player taps
 * his way back to the lobby. Rounds within a test rely on the one before having ended there with
 * no search running.
 */
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "framework/overlays/UIWaiter.h"
#include "menus/realtime/draft/Draft.h"
#include "net/pvp/RealTimeBattle.h"
#include "sandbox/live/PvpRoom.h"
#include "sandbox/live/Rival.h"
#include "tests/menus/realtime/DuelTest.h"

namespace {

using State = _tagRealTimeStateType;
using LiveArena::CurState;

enum class Duel { RANKED, IN_OWN_ROOM, IN_FRIENDS_ROOM };

/// On the way from the lobby to the first turn. Friendly duels differ until the draft begins.
struct Step {
    // Becomes the end of the test's name, so it has to be unique in its table and made of letters
    // and digits.
    const char* name;
    Duel duel;
    // Asked again and again while the duel advances, so it should only look and change nothing.
    std::function<bool()> isReached;
};

bool IsSearching() {
    return CurState() == State::Matching;
}
bool HasMet() {
    return CurState() == State::Found_Match;
}
bool IsDrafting() {
    return SSSceneManager::IsSceneActive(LiveArena::DECK);
}
// Both sides pick in the same state; only the turn tells the two steps apart.
bool IsPicking(bool isOwnTurn) {
    return CurState() == State::Select_Hero && Draft::IsMyTurn() == isOwnTurn;
}
// The state alone is not enough, as the session may still be holding the battle up.
bool IsFighting() {
    return CurState() == State::Ingame && LiveArena::Session().PlayOn();
}

// Nobody has been met at these steps, so they serve only the tests of the line and not those in
// which the rival leaves.
const Step ALONE[] = {
    {"Search", Duel::RANKED, IsSearching},
    {"OwnRoom", Duel::IN_OWN_ROOM, IsSearching},
};
// In the order in which a duel passes them, first the ranked one and then what is different in
// friendly ones.
const Step TOGETHER[] = {
    {"Meeting", Duel::RANKED, HasMet},
    {"OwnPick", Duel::RANKED, [] { return IsPicking(true); }},
    {"OthersPick", Duel::RANKED, [] { return IsPicking(false); }},
    {"Ban", Duel::RANKED, [] { return CurState() == State::Ban_Hero; }},
    {"Leader", Duel::RANKED, [] { return CurState() == State::Leader_Hero; }},
    {"Countdown", Duel::RANKED, [] { return CurState() == State::Enter; }},
    {"Loading", Duel::RANKED, [] { return SSSceneManager::IsSceneActive("ZiVuriLoading_arena"); }},
    {"Banner", Duel::RANKED, [] { return static_cast<bool>(RealTimeBattle::Current()); }},
    {"FirstTurn", Duel::RANKED, IsFighting},
    {"GuestAsks", Duel::IN_OWN_ROOM, HasMet},
    {"GuestIsLetIn", Duel::IN_OWN_ROOM, IsDrafting},
    {"FriendIsAsked", Duel::IN_FRIENDS_ROOM, HasMet},
    {"FriendLetsIn", Duel::IN_FRIENDS_ROOM, IsDrafting},
};

/// Nobody is left behind in a duel that is broken off.
class DuelEnds : public DuelTest, public testing::WithParamInterface<Step> {
protected:
    // The name goes into the trace of a failure, since all mishaps of a table run within one test.
    struct Mishap {
        const char* name;
        std::function<void()> happen;
    };

    Rival& TheRival() { return sandbox.pvp.GetRival(); }

    void ReachStep() {
        Begin(GetParam().duel);
        AnswerUntil(GetParam().isReached);
    }
    // Expects the lobby. A friend's room is entered by typing its key, one's own room needs none.
    void Begin(Duel duel) {
        if (duel == Duel::RANKED) return TapWhenReady("MatchButton");
        TapWhenReady("FriendlyButton");
        if (duel == Duel::IN_OWN_ROOM) return TapWhenReady("MakeButton");
        TapWhenReady("JoinButton");
        TapWhenReady("ContentInputField");
        Type(std::to_string(PvpServer::NEIGHBOURS_KEY));
        Tap("OkButton");
    }
    /// The player taps whatever he is asked for.
    void AnswerUntil(const std::function<bool()>& isSo) {
        // Looks before and after each answer, so the duel stops at the step itself: at a meeting,
        // for example, the AcceptButton is not tapped any more.
        Until([&] { return isSo() || (Answer(), isSo()); }, 120);
    }
    void Answer() {
        // Taps would be lost while a waiter or a change of scene blocks the screen; Until simply
        // asks again.
        if (UIWaiter::IsShowingWaiter() || SSSceneManager::CheckSceneWaitKey()) return;
        if (IsShown("AcceptButton")) return Tap("AcceptButton");
        if (SSSceneManager::GetTopSceneName() != DECK || !Draft::IsMyTurn()) return;
        Seconds(1);  // until it has come in
        if (CurState() == State::Select_Hero) return PickByTaps();
        // A ban takes a card of the other team; the remaining choice, that of the leader, takes
        // one of the player's own.
        Tap(CurState() == State::Ban_Hero ? "OtherTeam/Place_1/Card" : "OwnTeam/Place_2/Card");
        Tap("SelectButton");
    }

    // Lets time go by without any condition and without taps, in steps of 0.1 seconds, whatever
    // happens meanwhile.
    static void Pass(double seconds) {
        constexpr double FRAME = 0.1;
        for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end; Frame::Run())
            Clock::Advance(FRAME);
    }

    void FightOneTurn() {
        AnswerUntil(IsFighting);
        Until(
            [] {
                // Between turns there may be no unit, and a unit of the rival does not count.
                Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
                return unit && unit->m_bPlayerTeam && unit->IsAwaitingOrders() && IsFighting();
            },
            60);
        // Noted before the tap, so that the wait below sees the turn advance and not merely the
        // button react.
        int turn = TurnManager::GetInstance()->m_nGlobalTurn;
        Tap("PassButton");
        Until([&] { return TurnManager::GetInstance()->m_nGlobalTurn > turn; });
    }

    /// Wherever the player is, his taps lead to the next search.
    void ExpectToGoOn() {
        // The tap is a side effect of the condition: each time the lobby is not on top, one more
        // tap is made and the answer stays false.
        Until([&] { return SSSceneManager::GetTopSceneName() == LOBBY || (TapOn(), false); }, 60);
        // A battle that is broken off must not leave its speed behind.
        EXPECT_EQ(Clock::TimeScale(), 1);
        TapWhenReady("MatchButton");
        Await(State::Matching);
        // The same button calls the search off again, which leaves the lobby ready for the next
        // round.
        TapWhenReady("MatchButton");
        Await(State::Login);
    }
    void TapOn() {
        Seconds(0.5f);
        if (UIWaiter::IsShowingWaiter() || SSSceneManager::CheckSceneWaitKey()) return;
        if (IsShown("GoOn/Hint")) return Back();
        // Only buttons of the topmost scene count, not equal names in a scene beneath it.
        std::string top = SSSceneManager::GetTopSceneName() + "/";
        // Questions are answered before anything new is opened. Out of a battle this takes several
        // calls: SettingButton first, then ExitButton in what that opens, then YesButton.
        for (auto button : {"OkButton", "YesButton", "ExitButton", "SettingButton", "LiveArenaButton"})
            if (IsShown(top + button)) return Tap(top + button);
    }
};

std::string NameOf(const testing::TestParamInfo<Step>& info) {
    return info.param.name;
}

struct DuelWithoutOther : DuelEnds {};
INSTANTIATE_TEST_SUITE_P(, DuelWithoutOther, testing::ValuesIn(TOGETHER), NameOf);

TEST_P(DuelWithoutOther, Ends) {
    constexpr double A_MINUTE = 75;  // and what the server allows for delays
    // Each departure runs at the same step, one after the other, in a new duel.
    const Mishap departures[] = {
        {"drops out", [&] { TheRival().DropOut(); }},
        {"says nothing more", [&] { TheRival().Stall(true); }},
        {"closes the game",
         [&] {
             TheRival().room->Accept(TheRival());  // so that a draft may just be opening
             TheRival().CloseGame();
         }},
        {"gives up", [&] { TheRival().GiveUp(); }},
    };
    EnterArena();
    for (auto& [name, leave] : departures) {
        SCOPED_TRACE(name);
        ReachStep();
        OnServer([&](Account&) { leave(); });
        Pass(A_MINUTE);
        // Undone after every departure, whichever it was, so that the next round meets a rival
        // that answers.
        OnServer([&](Account&) {
            TheRival().ComeBack();
            TheRival().Stall(false);
        });
        ExpectToGoOn();
        // After a failure the player may be anywhere, and the next round could not start from the
        // lobby.
        if (HasFailure()) return;
    }
}

TEST_P(DuelWithoutOther, EndsAlsoWhenTheNewsOfItIsLost) {
    EnterArena();
    ReachStep();
    // From here on the server still hears the player, but he hears nothing of what it decides.
    arenaLine.toClient.isHeld = true;
    Answer();
    Pass(8);
    OnServer([&](Account&) {
        // By now the duel may already be over for the rival, and then there is no room to give up
        // in.
        if (TheRival().room) TheRival().GiveUp();
    });
    Pass(2);
    // The cut has to come before the release; the other way round the held news would arrive after
    // all.
    arenaLine.Cut();
    arenaLine.toClient.isHeld = false;
    Pass(75);
    ExpectToGoOn();
}

TEST_F(DuelEnds, NobodyIsAwaitedAnyMoreInTheLobby) {
    EnterArena();
    Begin(Duel::RANKED);
    AnswerUntil([] { return CurState() == State::Enter; });
    OnServer([&](Account&) { TheRival().Stall(true); });
    // The case needs a battle that exists and already waits for the silent rival.
    Until([] { return RealTimeBattle::Current() && UIWaiter::IsShowingWaiter(); }, 60);
    Pass(3);
    arenaLine.Cut();
    Pass(3);
    arenaLine.toClient.isHeld = true;
    OnServer([&](Account&) { TheRival().CloseGame(); });
    Pass(2);
    // The rival's leaving falls between two breaks and is held back, so the client can learn of it
    // only by connecting again.
    arenaLine.Cut();
    arenaLine.toClient.isHeld = false;
    Until([] { return SSSceneManager::GetTopSceneName() == LOBBY; }, 60);
    Pass(3);
    EXPECT_FALSE(UIWaiter::IsShowingWaiter());
}

/// Also when the server has not waited for him any longer.
TEST_F(DuelEnds, WhoIsCutOffHasWonWhenTheOtherGivesUp) {
    EnterArena();
    for (double away : {30, 75}) {
        SCOPED_TRACE(away);
        int wins = 0;
        // Reads the server's account and not the client's data, which may be out of date while the
        // line is closed.
        auto countWins = [&](Account& player) { wins = player.Part<RealTimePVPData>().nWinCount; };
        OnServer(countWins);
        int before = wins;
        Begin(Duel::RANKED);
        AnswerUntil(IsFighting);
        arenaLine.Close();
        Pass(3);
        OnServer([&](Account&) { TheRival().GiveUp(); });
        Pass(away);
        arenaLine.Open();
        ExpectToGoOn();
        OnServer(countWins);
        // Exactly one victory more: neither lost while the player was away nor counted twice on
        // his return.
        EXPECT_EQ(wins, before + 1);
    }
    ExpectFreshLoginAgrees();
}

struct DuelOverBrokenLine : DuelEnds {
    // Gathers five seconds of traffic in one direction and cuts the line before letting go, so
    // that both sides have to make up for what never arrived.
    void LoseWhatIsUnderWay(FaultLine::Faults& way) {
        way.isHeld = true;
        Pass(5);
        arenaLine.Cut();
        way.isHeld = false;
    }
};
// The steps without a rival are included here, because a search has to survive a broken line as
// well.
INSTANTIATE_TEST_SUITE_P(Alone, DuelOverBrokenLine, testing::ValuesIn(ALONE), NameOf);
INSTANTIATE_TEST_SUITE_P(Together, DuelOverBrokenLine, testing::ValuesIn(TOGETHER), NameOf);

TEST_P(DuelOverBrokenLine, GoesOn) {
    const Mishap breaks[] = {
        {"and is there again", [&] { arenaLine.Cut(); }},
        {"with the server's news", [&] { LoseWhatIsUnderWay(arenaLine.toClient); }},
        {"with the player's taps", [&] { LoseWhatIsUnderWay(arenaLine.toServer); }},
    };
    EnterArena();
    for (auto& [name, breakLine] : breaks) {
        SCOPED_TRACE(name);
        ReachStep();
        breakLine();
        // A full turn proves that the duel itself went on; reaching the lobby alone would also be
        // possible after it was dropped.
        FightOneTurn();
        ExpectToGoOn();
        if (HasFailure()) return;
    }
}

TEST_P(DuelOverBrokenLine, EndsWhenItStaysBroken) {
    EnterArena();
    ReachStep();
    arenaLine.Close();
    // Nothing is tapped while the line is closed, and it is opened again before the player has to
    // find his way to the next search.
    Pass(60);
    arenaLine.Open();
    ExpectToGoOn();
}

}  // namespace
