#include "ui/overlays/UITouchEffect.h"

#include "engine/objects/Frame.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/input/TouchArea.h"
#include "engine/sound/Sounds.h"
#include "tests/ui/UiTest.h"

namespace {

class UITouchEffectTest : public UiTest {};

TEST_F(UITouchEffectTest, SparksOfEarlierTouchesAreUsedAgain) {
    UITouchEffect::Instance();
    Ref<Object> ground = Object::Make("Anywhere");
    ground->Add<Canvas>();
    ground->Add<TouchArea>();
    auto sparks = [] {
        return Scenes::Find("Touches")->ChildCount() - 1;
    };  // without the one they are copies of
    for (int i = 0; i < 3; ++i) Tap("Anywhere");
    int copies = sparks();
    EXPECT_GT(copies, 1);
    Seconds(2);
    EXPECT_FALSE(IsShown("Touch_0"));
    Tap("Anywhere");
    EXPECT_TRUE(IsShown("Touch_0"));
    EXPECT_EQ(sparks(), copies);
}

TEST_F(UITouchEffectTest, ThePowerSavingScreenGoesWhenItsSliderIsDrawnFarEnough) {
    Screen("ScenesPage");
    int rate = Frame::Rate();
    UITouchEffect::SetBlackScreen(true, false);
    Seconds(1.5f);
    EXPECT_TRUE(UITouchEffect::IsShowingWaiter());
    EXPECT_EQ(Text("BlackPanel/Screen"), "Home") << "it says what lies below it";
    EXPECT_TRUE(Sounds::IsMuted(SoundGroup::ALL));
    EXPECT_LT(Frame::Rate(), rate);
    Tap("BlackPanel/Slider");
    EXPECT_EQ(Get<Slider>("BlackPanel/Slider")->GetValue(), 0) << "a tap wakes nobody";
    Drag("BlackPanel/Slider", {60, 0});
    EXPECT_EQ(Get<Slider>("BlackPanel/Slider")->GetValue(), 0) << "not far enough: it springs back";
    Drag("BlackPanel/Slider", {170, 0});
    Seconds(1.5f);
    EXPECT_FALSE(UITouchEffect::IsShowingWaiter());
    EXPECT_FALSE(Sounds::IsMuted(SoundGroup::ALL));
    EXPECT_EQ(Frame::Rate(), rate);
}

}  // namespace
