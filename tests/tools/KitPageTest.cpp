/*
 * Walks through the kit page by its tabs: a choice and a typed name must take effect, and the
 * popup must close again once it has grown and No is tapped.
 */
#include "engine/screen/controls/Toggle.h"
#include "tests/ui/UiTest.h"

namespace {

TEST_F(UiTest, KitPageShowsItsPagesAndItsPopup) {
    Screen("KitPage");
    EXPECT_TRUE(IsShown("Heroes/Hero_001"));
    Tap("ButtonsTab");
    EXPECT_FALSE(IsShown("Heroes"));
    Tap("Choices/Sounds");
    EXPECT_TRUE(Get<Toggle>("Choices/Sounds")->IsOn());
    Tap("Choices/Name");
    Type("Delfador");
    EXPECT_EQ(Text("Choices/Name/Text"), "Delfador");
    Tap("HeroesTab");
    Tap("GradeButton");
    EXPECT_EQ(Text("Popup/Title"), "Raise the grade");
    Seconds(0.3f);  // it grows
    Tap("Popup/NoButton");
    EXPECT_FALSE(IsShown("Popup"));
}

}  // namespace
