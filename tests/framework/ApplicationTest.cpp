/*
 * Restarts the game from a crowded state and checks that nothing of the old run is left, then
 * checks when the application asks to quit.
 */
#include "framework/Application.h"

#include "data/ResManager.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Input.h"
#include "engine/sound/Sounds.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/boot/StartTest.h"
#include "tests/ui/UiTest.h"
#include "ui/overlays/UITouchEffect.h"
#include "ui/popups/OpTypedPopupMsg.h"

namespace {

TEST_F(StartTest, TheGameBeginsAnewFromWhereverItStands) {
    UtilFunction::WatchApplication();
    Input::Add({InputEvent::PAUSE});
    Input::Add({InputEvent::RESUME});
    Screen("KitPage");
    PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "Lost"));
    UITouchEffect::SetBlackScreen(true, true);
    PreLocalStatus::g_SelectStageInfo->nStageIndex = 100101;
    // These follow the old objects without asking for them again, so they show below that both
    // were destroyed and not reused.
    Ref<SSSceneManager> manager = SSSceneManager::Instance();
    Ref<ResManager> tables = ResManager::Instance();

    SSSceneManager::AddScreen("MotionPage");  // still opens
    UtilFunction::GameReStart();
    // The second call comes before the first has been carried out and must not disturb it.
    UtilFunction::GameReStart();  // a double tap
    Until([&] { return IsAtLogin(); });
    Seconds(0.2f);
    EXPECT_FALSE(manager);
    EXPECT_FALSE(tables);
    EXPECT_TRUE(ResManager::Instance());
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriLoadData");
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
    EXPECT_FALSE(Sounds::IsMuted(SoundGroup::ALL));
    EXPECT_EQ(PreLocalStatus::g_SelectStageInfo->nStageIndex, 0);
    // The one pause from above is still counted after the restart.
    EXPECT_EQ(UtilFunction::nPauseCount(), 1);
    // The new run must also be usable, up to entering the game.
    AwaitPlayer();
    Enter();
}

TEST_F(UiTest, WhoComesBackWhileItQuitsEndsIt) {
    UtilFunction::WatchApplication();
    Input::Add({InputEvent::RESUME});
    Frames(2);
    // Coming back does not ask to quit by itself; after AppQuit one frame is enough.
    EXPECT_FALSE(Screens::IsQuitAsked());
    UtilFunction::AppQuit();
    Frames(1);
    EXPECT_TRUE(Screens::IsQuitAsked());
}

}  // namespace
