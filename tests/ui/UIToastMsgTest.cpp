/*
 * Checks the life of the short message: how it fades in and out, which clock it runs on and what
 * ends it early. The tests read the opacity of its ground at chosen moments, so the waits must
 * stay clear of the fades' edges.
 */
#include "ui/overlays/UIToastMsg.h"

#include "engine/base/Clock.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "tests/ui/UiTest.h"

namespace {

class UIToastMsgTest : public UiTest {
protected:
    float Alpha() { return Get<CanvasGroup>("UIToastMsg/Screen")->Alpha(); }
};

TEST_F(UIToastMsgTest, ANewOneTakesThePlaceOfTheLastAndHasItsOwnTime) {
    UIToastMsg::ShowToolTip("first");
    EXPECT_EQ(Alpha(), 0);
    Seconds(1.2f);
    EXPECT_EQ(Alpha(), 1);
    // The first message has had 1.2 seconds. If its end were still pending, it would cut this one
    // short within the next second.
    UIToastMsg::ShowToolTip("second", 2, 100);
    EXPECT_EQ(Text("UIToastMsg"), "second");
    EXPECT_EQ(Alpha(), 0);
    Seconds(1);
    EXPECT_EQ(Alpha(), 1) << "the first one's end does not reach it";
    // Now 1.8 of its 2 seconds are over: the ground is fading and the text must already be gone.
    Seconds(0.8f);
    EXPECT_LT(Alpha(), 1);
    EXPECT_EQ(Get<Label>("UIToastMsg/Text")->Alpha(), 0) << "never over a text that shows through the ground";
    EXPECT_TRUE(UIToastMsg::IsShowingToolTip());
    Seconds(0.3f);
    EXPECT_FALSE(UIToastMsg::IsShowingToolTip());
}

TEST_F(UIToastMsgTest, ItIsSeenAlsoWhileTheGameStandsStill) {
    Clock::SetTimeScale(0);
    UIToastMsg::ShowAtAnySpeed("paused");
    Seconds(1);
    EXPECT_EQ(Alpha(), 1);
    Seconds(1.2f);
    EXPECT_FALSE(UIToastMsg::IsShowingToolTip());
}

TEST_F(UIToastMsgTest, ItFollowsTheGamesTimeAndGoesWhenAPopupOpens) {
    // At double speed 1.1 real seconds are 2.2 seconds of the game, enough for the whole message.
    Clock::SetTimeScale(2);
    UIToastMsg::ShowToolTip("quick");
    Seconds(1.1f);
    EXPECT_FALSE(UIToastMsg::IsShowingToolTip());
    Clock::SetTimeScale(1);
    UIToastMsg::ShowToolTip("hidden");
    SSSceneManager::PopUp("OpTypedToast");
    EXPECT_FALSE(UIToastMsg::IsShowingToolTip());
}

}  // namespace
