/*
 * Checks the sparks shown at touches and the dark power saving screen. Sparks are counted as
 * children of "Touches", to see that old ones are reused and do not pile up. The dark screen is
 * left by drawing its slider, which DrawSlider does with single touch events. Sound and frame rate
 * are compared before, during and after, as they have to come back when the screen goes.
 */
#include "ui/overlays/UITouchEffect.h"

#include "engine/objects/Frame.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/TouchArea.h"
#include "engine/sound/Sounds.h"
#include "tests/ui/UiTest.h"

namespace {

class UITouchEffectTest : public UiTest {
protected:
    /// With a finger, for a click of the mouse wakes the game at once.
    void DrawSlider(float by) {
        Ref<Object> slider = Find("BlackPanel/Slider");
        // A failed ASSERT leaves just this helper; the test that called it goes on.
        ASSERT_TRUE(slider);
        // Touches are given in world coordinates, so the middle of the slider's own rectangle is
        // converted first.
        glm::vec2 point(slider->ToWorld() * glm::vec4(slider->LocalRect().Center(), 0, 1));
        auto touch = [&](InputEvent::Kind kind, float x) {
            Input::Add({.kind = kind, .finger = 1, .x = point.x + x, .y = point.y});
            Frames();
        };
        touch(InputEvent::TOUCH_DOWN, 0);
        // The way is split into quarters with frames between them, so that the slider sees a drag
        // and not one jump.
        for (float share : {0.25f, 0.5f, 0.75f, 1.f}) touch(InputEvent::TOUCH_MOVE, by * share);
        touch(InputEvent::TOUCH_UP, by);
        // Gives the slider time to spring back or the screen time to react before the caller
        // looks.
        Frames(3);
    }
};

TEST_F(UITouchEffectTest, SparksOfEarlierTouchesAreUsedAgain) {
    UITouchEffect::Instance();
    // Taps need something to land on, and this object does nothing else with them.
    Ref<Object> ground = Object::Make("Anywhere");
    ground->Add<Canvas>();
    ground->Add<TouchArea>();
    auto sparks = [] {
        return Scenes::Find("Touches")->ChildCount() - 1;
    };  // without the one they are copies of
    // Three taps follow each other too fast for a spark to be free again, so several copies are
    // made.
    for (int i = 0; i < 3; ++i) Tap("Anywhere");
    int copies = sparks();
    EXPECT_GT(copies, 1);
    // After this wait the sparks have ended; the next tap must take "Touch_0" again and leave the
    // number of copies as it is.
    Seconds(2);
    EXPECT_FALSE(IsShown("Touch_0"));
    Tap("Anywhere");
    EXPECT_TRUE(IsShown("Touch_0"));
    EXPECT_EQ(sparks(), copies);
}

TEST_F(UITouchEffectTest, ThePowerSavingScreenGoesWhenItsSliderIsDrawnFarEnough) {
    Screen("ScenesPage");
    // Kept from before the dark screen, to compare with the lowered rate and with the one that is
    // restored.
    int rate = Frame::Rate();
    UITouchEffect::SetBlackScreen(true, false);
    Seconds(1.5f);
    EXPECT_TRUE(UITouchEffect::IsShowingWaiter());
    EXPECT_EQ(Text("BlackPanel/Screen"), "Home") << "it says what lies below it";
    EXPECT_TRUE(Sounds::IsMuted(SoundGroup::ALL));
    EXPECT_LT(Frame::Rate(), rate);
    DrawSlider(0);
    EXPECT_EQ(Get<Slider>("BlackPanel/Slider")->GetValue(), 0) << "a tap wakes nobody";
    DrawSlider(60);
    EXPECT_EQ(Get<Slider>("BlackPanel/Slider")->GetValue(), 0) << "not far enough: it springs back";
    EXPECT_TRUE(UITouchEffect::IsShowingWaiter());
    DrawSlider(170);
    Seconds(1.5f);
    EXPECT_FALSE(UITouchEffect::IsShowingWaiter());
    EXPECT_FALSE(Sounds::IsMuted(SoundGroup::ALL));
    EXPECT_EQ(Frame::Rate(), rate);
}

}  // namespace
