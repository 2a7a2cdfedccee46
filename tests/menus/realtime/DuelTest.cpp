/*
 * Carries the arena tests from home through search, draft, ban and choice of leader, each helper
 * ending in the state the next one starts from. The arena's traffic runs over arenaLine, which
 * moves when polled: once a frame through a kept component, and whenever the clock sleeps.
 */
#include "tests/menus/realtime/DuelTest.h"

#include "engine/base/Clock.h"
#include "engine/screen/controls/Button.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UIWaiter.h"
#include "menus/realtime/draft/Draft.h"
#include "menus/shared/Cells.h"
#include "tests/net/Loopback.h"

namespace {

struct ArenaLinePoller : Component {
    void OnUpdate() override { line->Poll(); }
    FaultLine* line = nullptr;
};

}  // namespace

DuelTest::DuelTest() {
    Ref<Object> poller = Object::Make("ArenaLine");
    // The object must outlive changes of scene, or the line would stand still after the first one.
    Scenes::Keep(*poller);
    poller->Add<ArenaLinePoller>()->line = &arenaLine;
    Clock::OnSleep([this] {
        // Twice over both lines, so that a request can reach the server and its answer come back
        // within one sleep.
        for (FaultLine* way : {&line, &arenaLine, &line, &arenaLine}) {
            SettleLoopback();
            way->Poll();
            SettleLoopback();
            sandbox.Poll();
        }
    });
}

void DuelTest::TearDown() {
    auto tellsOfBreak = [](const std::string& line) {
        return line.find("[BlockingPVPSocket::") != line.npos;
    };
    // More than one connection means that there was a break, and then its log lines are expected.
    // They must go before the base class finishes the test.
    if (arenaLine.Connections() > 1) std::erase_if(log, tellsOfBreak);
    AdventureTest::TearDown();
}

void DuelTest::EnterArena(const OnAccount& prepare) {
    GoHome("advanced", prepare);
    // Sends the session through the line instead of straight to the server; it has to be set
    // before the arena is opened.
    LiveArena::Session().SetAddressInfo("127.0.0.1", arenaLine.Port());
    TapWhenReady("LiveArenaButton");
    Until([&] { return IsShown("MatchButton") && !UILoadScene::IsShowWaiter(); });
}

void DuelTest::Await(State state, float seconds) {
    Until([=] { return LiveArena::CurState() == state; }, seconds);
    Frames(2);
}

void DuelTest::FindDuel() {
    Tap("MatchButton");
    Await(State::Select_Hero);
    Seconds(1);
}

void DuelTest::GoHomeWithoutLine() {
    constexpr int CONNECTION_LOST = 20418;
    Until([&] { return IsTold(CONNECTION_LOST); }, 20);
    TapWhenReady("OkButton");
    AwaitOnTop("ZiVuriScreen02");
    EXPECT_FALSE(UIWaiter::IsShowingWaiter());
}

void DuelTest::PickByTaps() {
    constexpr int IN_VIEW = 12;
    Until([] { return Draft::IsMyTurn(); }, 20);
    Frames(2);
    // A turn may need more than one hero, so the taps go on from cell to cell until the button
    // accepts the choice.
    for (int cell = 0; cell < IN_VIEW && !Get<Button>("SelectButton")->IsInteractable(); ++cell)
        Tap(Cells::Name("HeroItem", cell));
    Tap("SelectButton");
}

void DuelTest::PickAndBanByTaps() {
    for (int turn = 0; turn < 3; ++turn) PickByTaps();
    Await(State::Ban_Hero);
    Tap("OtherTeam/Place_1/Card");
    Tap("SelectButton");
    Await(State::Leader_Hero);
}

void DuelTest::DraftByTaps() {
    PickAndBanByTaps();
    // The leader must not be the banned hero; the rival's ban falls on the first place, so the
    // third is free.
    Tap("OwnTeam/Place_2/Card");
    Tap("SelectButton");
    Await(State::Enter);
}
