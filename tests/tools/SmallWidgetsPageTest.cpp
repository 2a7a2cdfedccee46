/*
 * Tries the small widgets one after the other on their page, comparing texts, sizes and positions
 * before and after a tap.
 */
#include "engine/screen/controls/InputField.h"
#include "tests/ui/UiTest.h"

namespace {

TEST_F(UiTest, SmallWidgetsWorkOnTheirPage) {
    Screen("SmallWidgetsPage");
    Seconds(1);
    Tap("Shrinking");
    EXPECT_EQ(Text("Answer"), "The button was touched (1)");

    float before = Find("Speech")->Size().x;
    Get<InputField>("Input")->SetText("Hi!");
    // The bubble follows its text, so three letters make it less than half as wide.
    EXPECT_LT(Find("Speech")->Size().x, before / 2);
    EXPECT_EQ(Text("Slide"), "Hi!");

    EXPECT_EQ(Text("Message"), "Rises with 25% of its health");
    Tap("Korean");
    EXPECT_EQ(Text("Message"), "체력 25%로 부활");
    Tap("English");

    glm::vec3 star = Find("Star")->WorldPosition();
    Tap("Field");
    Seconds(1);
    // The star must really have travelled, and must end at the field.
    EXPECT_GT(glm::distance(star, Find("Star")->WorldPosition()), 20);
    EXPECT_LT(glm::distance(Find("Field")->WorldPosition(), Find("Star")->WorldPosition()), 1);
    Tap("Again");
    Tap("Part");
    Tap("Face");
    Tap("Notice");
    EXPECT_TRUE(IsShown("Opened"));
}

}  // namespace
