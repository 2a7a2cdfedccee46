#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "framework/elements/ScreenSpace.h"
#include "tests/ui/UiTest.h"

TEST_F(Client, TheDemoLoadsItsPlayAndAsksBeforeItQuits) {
    Templates::Make("DemoSceneManager");
    for (auto button : {"NextButton", "PlayButton"}) {
        Seconds(1);
        Tap(button);
    }
    Seconds(1);
    EXPECT_TRUE(IsShown("DemoLoadingTop"));
    Seconds(2);
    EXPECT_FALSE(IsShown("DemoLoadingTop") || IsShown("Tab1"));
    for (auto answer : {"NoButton", "YesButton"}) {
        ASSERT_TRUE(IsShown("DemoPlay"));
        Tap("PauseButton");
        Seconds(1);
        Tap(answer);
        Seconds(1);
    }
    EXPECT_TRUE(IsShown("DemoScreen1") && IsShown("Tab1"));
}

TEST_F(UiTest, APanelThatSticksOutOfTheCanvasIsPushedBack) {
    Screen("ZpTestScene01");
    Ref<Object> panel = Find("Border");
    EXPECT_NEAR(UtilFunction::CalcPointWorldToScreen(panel).y + panel->LocalRect().min.y, 0, 0.01f);
}
