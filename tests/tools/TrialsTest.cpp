/*
 * Tries three trial scenes: the demo's way from loading to quitting, a panel kept inside the
 * canvas, and a light edited through a toggle and a slider.
 */
#include "engine/board/BoardLight.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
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
    // No has to lead back to the play, or the second round's assertion fails; Yes leaves it for
    // the first screen.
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
    // The panel's lower edge, its position plus the local minimum, must lie on the canvas's edge
    // at 0.
    EXPECT_NEAR(UtilFunction::CalcPointWorldToScreen(panel).y + panel->LocalRect().min.y, 0, 0.01f);
}

TEST_F(UiTest, ALightThatWasReadAndIsSetAgainStaysAsItWas) {
    Screen("Zp_Tools_MapTest");
    auto setLight = Find("Set-the-light")->FindIn<Toggle>();
    auto power = Find("Power")->FindIn<Slider>();
    setLight->SetOn(true);
    power->SetValue(0.5f);
    // Off and on again must leave the light at 0.5, although the slider then returns to 1.
    for (bool isSet : {false, true}) setLight->SetOn(isSet);
    EXPECT_EQ(Find("Stage")->FindIn<BoardLight>()->color.r, 0.5f);
    Frames(2);
    EXPECT_EQ(power->GetValue(), 1) << "the slider shows what was read";
}
