/*
 * Presses and releases a tooltip by direct calls and checks when the object it shows is active:
 * still there 0.3 s after a release, gone after 0.7 s.
 */
#include "ui/tooltips/GameToolTip.h"

#include "tests/engine/screen/ScreenTest.h"

namespace {

/// Frames of a tenth of a second.
class GameToolTipTest : public ScreenTest {
protected:
    bool IsShownAfter(int frames) {
        for (int i = 0; i < frames; ++i) Frame::Run();
        // A hidden tip is inactive, so the search has to cover inactive objects as well.
        return Scenes::Find("Tip", Object::ALL)->ActiveSelf();
    }
};

TEST_F(GameToolTipTest, ItStaysForAMomentAndThroughTheNextTouch) {
    Show(
        "<image name='Element' size='100,40' at='bottom-left'>"
        "<GameToolTip/><image name='Tip' size='80,20' at='top-right' field='listTooltipObject'/></image>");
    EXPECT_FALSE(IsShownAfter(1));
    GameToolTip& tip = Part<GameToolTip>("Element");
    tip.OnPress({});
    EXPECT_TRUE(IsShownAfter(1));
    tip.OnRelease({});
    EXPECT_TRUE(IsShownAfter(3));
    tip.OnPress({});
    EXPECT_TRUE(IsShownAfter(10)) << "the touch has called off its end";
    tip.OnRelease({});
    EXPECT_FALSE(IsShownAfter(7));
}

}  // namespace
