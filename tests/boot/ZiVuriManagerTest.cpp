/*
 * Loads the first scene, opens a second screen over it and returns by the back button, waiting a
 * second after each step so that the screens can settle.
 */
#include "engine/screen/Screens.h"
#include "framework/scenes/SSSceneManager.h"
#include "tests/Client.h"

namespace {

TEST_F(Client, BeginsWithTheFirstScreenAndFindsBackToIt) {
    Screens::SetSize({2276, 1280});
    Scenes::Load("ZiVuriManager");
    Seconds(1);
    EXPECT_EQ(Find("WidgetsPage")->Size(), glm::vec2(1138, 640));  // fills the window in its own units
    SSSceneManager::Screen("ScenesPage");
    Seconds(1);
    Tap("BackButton");
    Seconds(1);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "WidgetsPage");
    EXPECT_FALSE(IsShown("ScenesPage"));
}

}  // namespace
