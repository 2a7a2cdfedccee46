#include "tests/engine/draw/TestWindow.h"

class DrawListTest : public TestWindow {};

TEST_F(DrawListTest, DrawsInTheGivenOrder) {
    DrawList list;
    auto red = list.Add(), green = list.Add();
    list.SetQuads(red, Quad(0, 0, 100, 50, {1, 0, 0, 1}));
    list.SetQuads(green, Quad(50, 0, 100, 50, {0, 1, 0, 1}));
    list.SetOrder(std::vector{red, green});
    auto picture = Draw(list);
    EXPECT_EQ(Rgb(picture, 10, 10), "255 0 0");
    EXPECT_EQ(Rgb(picture, 75, 10), "0 255 0");
    EXPECT_EQ(Rgb(picture, 75, 60), "0 0 0");

    list.SetOrder(std::vector{green, red});
    EXPECT_EQ(Rgb(Draw(list), 75, 10), "255 0 0");
}
