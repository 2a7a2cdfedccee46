/*
 * Sends the running game away with a PAUSE event, lets time pass, calls it back with RESUME and
 * checks what the player meets. Beyond the tuned limit he is told and then led to the login; in
 * battle a shorter absence leaves the pause popup open. A template over the fixture's base gives
 * both kinds of test the same way of leaving, and Clock::TimeScale shows whether the game stands
 * still.
 */
#include "battle/field/PlayerManager.h"
#include "engine/base/Clock.h"
#include "engine/screen/input/Input.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "tests/boot/StartTest.h"
#include "tests/menus/adventure/AdventureTest.h"

namespace {

template <class Game>
class WithAbsence : public Game {
protected:
    void StayAway(int seconds) {
        Input::Add({InputEvent::PAUSE});
        // The PAUSE has to be taken in before time moves, or the seconds would pass with the game
        // still awake.
        this->Frames();
        this->PassTime(seconds);
        Input::Add({InputEvent::RESUME});
        this->Seconds(1);
    }
};
using LongAbsence = WithAbsence<StartTest>;
using AbsenceInBattle = WithAbsence<AdventureTest>;

TEST_F(LongAbsence, IsToldOfAndTheGameBeginsAnew) {
    Start();
    Enter();
    StayAway(Tuning("c_longtime_no_access_notice_time") + 5);
    EXPECT_EQ(Clock::TimeScale(), 0);
    Tap("ZiVuriPopup_Pause/OkButton");
    Until([&] { return IsAtLogin(); }, 60);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(LongAbsence, MayBeginWhileAScreenComesUp) {
    Start();
    Enter();
    UILoadScene::ShowWaiter("ZiVuriScreen_Shop");
    SSSceneManager::Screen("ZiVuriScreen_Shop");
    StayAway(Tuning("c_longtime_no_access_notice_time") + 5);
    Seconds(2);
    EXPECT_EQ(Clock::TimeScale(), 0);
    Tap("ZiVuriPopup_Pause/OkButton");
    Until([&] { return IsAtLogin(); }, 60);
}

TEST_F(AbsenceInBattle, PausesItEachTime) {
    GoHome();
    OpenStartOf(100104);
    Tap("StartButton");
    GoOnUntil([&] { return !PlayerManager::GetAllUnit().empty() && !IsOpen("ZiVuriLoadingTip"); });
    // The second round shows that a battle once resumed can be paused again.
    for (int absence = 0; absence < 2; ++absence) {
        StayAway(60);
        EXPECT_EQ(Clock::TimeScale(), 0);
        Tap("ZiVuriPopup_IngamePause/ResumeButton");
        Seconds(1);
        EXPECT_GT(Clock::TimeScale(), 0);
    }
}

}  // namespace
