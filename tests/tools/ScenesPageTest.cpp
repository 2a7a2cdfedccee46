/*
 * Opens a screen and a popup from the scenes page and reads in the Answer text what came back.
 * Each step waits a second for the change of scene, and closing the popup with the back key must
 * count as not saying yes.
 */
#include "framework/scenes/SSSceneManager.h"
#include "tests/Client.h"

namespace {

TEST_F(Client, ScreensOpenEachOtherAndPopupsAnswer) {
    Object::Make("ZiVuriManager")->Add<SSSceneManager>()->m_FirstSceneName = "ScenesPage";
    Seconds(1);
    Tap("ScenesPage/AddButton");
    Seconds(1);
    EXPECT_EQ(Text("Answer"), "Added on another one");
    Tap("PopUpButton");
    Seconds(1);
    Tap("YesButton");
    Seconds(1);
    EXPECT_EQ(Text("Answer"), "The popup said yes");
    Tap("PopUpButton");
    Seconds(1);
    Back();  // closes it without an answer
    Seconds(1);
    EXPECT_EQ(Text("Answer"), "The popup did not say yes");
    Tap("BackButton");
    Seconds(1);
    EXPECT_TRUE(IsShown("ScenesPage"));
    EXPECT_FALSE(IsShown("ScenesPage_Second"));
}

}  // namespace
