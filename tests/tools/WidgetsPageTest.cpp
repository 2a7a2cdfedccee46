/*
 * Opens each tool page from the list of widgets and goes back, checking that the page left is no
 * longer active. A last step back on the first page must change nothing.
 */
#include "tests/ui/UiTest.h"

namespace {

TEST_F(UiTest, FromThePageOfWidgetsAllOthersAreReachedAndLeft) {
    SSSceneManager::Screen("WidgetsPage");
    Seconds(0.5f);
    Tap("Tabs/Pages");
    for (std::string page :
         {"KitPage", "MotionPage", "EffectsPage", "BoardPage", "ScenesPage", "SmallWidgetsPage"}) {
        Tap("PagesPage/" + page);
        Seconds(1);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), page);
        EXPECT_FALSE(IsShown("WidgetsPage"));
        Back();
        Seconds(1);
        EXPECT_TRUE(IsShown("WidgetsPage"));
        EXPECT_FALSE(SSSceneManager::IsSceneActive(page));
    }
    Back();
    EXPECT_TRUE(IsShown("WidgetsPage")) << "there is nothing behind it";
}

}  // namespace
