/*
 * Checks that the loading sign has no time limit of its own and goes when it is told to.
 */
#include "framework/overlays/UILoading.h"

#include "tests/ui/UiTest.h"

namespace {

using UILoadingTest = UiTest;

TEST_F(UILoadingTest, StaysUntilItIsHidden) {
    UILoading::ShowLoading(true);
    Seconds(10);
    EXPECT_TRUE(UILoading::IsShowingLoading());
    // Seeing the key itself would mean that no text was found for it.
    EXPECT_NE(Text("LoadingText/Caption"), "Loading_Caption");
    UILoading::ShowLoading(false);
    EXPECT_FALSE(UILoading::IsShowingLoading() || IsShown("LoadingText"));
}

}  // namespace
