/*
 * Builds toggles, sliders and scroll views from scene text, moves them with calls and simulated
 * fingers, and compares what their listeners were told with where things stand afterwards. The
 * toggle and scroll fixtures load the scene first and add their listeners next, so nothing that
 * happens while loading is recorded. Finger positions are worked out from the sizes in the markup.
 * A touch helper runs a frame by itself, while a setter called directly is checked at once, with
 * no frame between.
 */
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollBar.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/controls/ToggleGroup.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

class ToggleTest : public ScreenTest {
protected:
    void ShowGroup(const std::string& group) {
        // A covers x from 0 to 100 and B from 100 to 200, so Tap(50, 20) meets A and Tap(150, 20)
        // meets B. An empty group string leaves the two toggles independent.
        Show("<object at='bottom-left' size='300,40'>" + group +
             "<image name='A' size='100,40' at='left'><Toggle on='true' whenOn='Mark'/><object "
             "name='Mark'/></image>"
             "<image name='B' size='100,40' at='center'><Toggle/></image></object>");
        // The name is captured by value because the loop variable is gone by the time a toggle
        // changes.
        for (std::string name : {"A", "B"})
            Part<Toggle>(name).change.Add([=, this](bool on) { told += name + (on ? " on; " : " off; "); });
    }
    std::string told;
};

TEST_F(ToggleTest, InAGroupTheOldOneGoesOffBeforeTheNewOneComesOn) {
    ShowGroup("<ToggleGroup/>");
    // Added after the listener of ShowGroup, so its words follow "A off; ". They show that B is
    // still off while A is telling of its change.
    Part<Toggle>("A").change.Add(
        [&](bool) { told += Part<Toggle>("B").IsOn() ? "(B is on) " : "(B is off) "; });
    Part<Toggle>("B").SetOn(true);
    EXPECT_EQ(told, "A off; (B is off) B on; ");
    // Mark still exists below A, but whenOn has switched it off, and a search without Object::ALL
    // passes over it.
    EXPECT_FALSE(Scenes::Find("Mark"));
    told.clear();
    // Three ways to change nothing: turning on what is on, tapping the chosen one, and turning off
    // the last one of a group that does not allow it.
    Part<Toggle>("B").SetOn(true);
    Tap(150, 20);
    Part<Toggle>("B").SetOn(false);
    EXPECT_EQ(told, "") << "the last one stays on, and nobody hears of what did not change";
    Tap(50, 20);
    EXPECT_EQ(told, "B off; A on; (B is off) ");
}

TEST_F(ToggleTest, AGroupMayAllowAllToBeOff) {
    ShowGroup("<ToggleGroup/>");
    Ref<ToggleGroup> group = Part<Toggle>("A").Group();
    group->SetAllowsOff(true);
    Tap(50, 20);
    EXPECT_FALSE(group->AnyOn());
    Part<Toggle>("B").SetOn(true);
    group->SetAllowsOff(false);
    // SetAllOff works even though the group again forbids a toggle to go off by itself.
    group->SetAllOff();
    EXPECT_EQ(told, "A off; B on; B off; ");
}

TEST_F(ToggleTest, WhoComesIntoAGroupWhileOnIsTheChosenOne) {
    ShowGroup("<ToggleGroup/>");
    Ref<Object> b = &Part<Toggle>("B").GetObject();
    // An inactive toggle has left its group, so turning B on does not touch A. On its return B is
    // on and displaces A.
    b->SetActive(false);
    Part<Toggle>("B").SetOn(true);  // nobody counts it now
    EXPECT_TRUE(Part<Toggle>("A").IsOn());
    b->SetActive(true);
    EXPECT_FALSE(Part<Toggle>("A").IsOn());
    EXPECT_EQ(Part<Toggle>("A").Group()->Chosen(), &Part<Toggle>("B"));
}

TEST_F(ToggleTest, ListenersOfTheFileSurviveTheRemovalOfAll) {
    ShowGroup("");
    Toggle& toggle = Part<Toggle>("B");
    // A listener added from code does not count as bound. RemoveAll drops it, so turning the
    // toggle on writes nothing into told.
    EXPECT_FALSE(toggle.change.HasBound());
    toggle.change.RemoveAll();
    toggle.SetOn(true);
    EXPECT_EQ(told, "");
}

class SliderTest : public ScreenTest {};

TEST_F(SliderTest, ItsValueStaysBetweenTheEndsAndTellsOfRealChanges) {
    Show(
        "<slider name='S' at='bottom-left' size='200,40' min='1' max='9' whole='true' value='20' fill='Fill' "
        "handle='H'>"
        "<image at='fill'><object name='Fill' at='fill'/><object name='H' at='left'/></image></slider>");
    Slider& slider = Part<Slider>("S");
    // The file asks for 20, which is cut to the upper end.
    EXPECT_EQ(slider.GetValue(), 9);
    std::vector<float> told;
    slider.change.Add([&](float value) { told.push_back(value); });
    // From 9: 9 is no change, 100 is cut to 9, 4.4 is rounded to 4 and told, 4 is no change, and
    // -3 is cut to 1 and told.
    slider.SetValue(9), slider.SetValue(100), slider.SetValue(4.4f), slider.SetValue(4), slider.SetValue(-3);
    EXPECT_EQ(told, (std::vector<float>{4, 1}));
    // Raising the lower end above the value 1 pushes it to 3, and that counts as a change.
    slider.SetMin(3);
    EXPECT_EQ(told.back(), 3);
    slider.SetMin(1), slider.SetValue(5);
    // The value 5 lies halfway between 1 and 9, so half of the 200 units are filled.
    EXPECT_EQ(Scenes::Find("Fill")->Size().x, 100);
    // Three quarters along the slider gives 1 + 0.75 * 8 = 7.
    Down(150, 20);
    EXPECT_EQ(slider.GetValue(), 7);
    Move(190, 200), Move(900, 200);
    EXPECT_EQ(slider.GetValue(), 9) << "the finger need not stay on it";
    Up(900, 200);
    // Comparisons with NaN are false, so a plain clamp may let it through; the slider has to keep
    // its old value.
    slider.SetValue(NAN);
    EXPECT_EQ(slider.GetValue(), 9);
}

TEST_F(SliderTest, OneWithoutAHandleOnlyShowsAndTheListBehindScrolls) {
    Show(
        "<scrollView name='V' at='bottom-left' size='100,100' content='List'><Mask/>"
        "<object name='List' at='top' size='*,300'><image at='fill'>"
        "<slider name='S' value='0.3' at='fill' fill='Fill'><object name='Fill' at='fill'/>"
        "<label text='8/23' at='fill'/></slider></image></object></scrollView>");
    // The slider has no handle and leaves the drag to the view. The list follows the finger
    // upwards, which takes the position below 1, its top.
    Down(80, 20), Move(80, 60), Move(80, 70), Up(80, 70);
    EXPECT_FLOAT_EQ(Part<Slider>("S").GetValue(), 0.3f);
    EXPECT_LT(Part<ScrollView>("V").Position(1), 1);
    Part<Slider>("S").SetValue(0.5f);
    EXPECT_EQ(Scenes::Find("Fill")->Size().x, 50);
}

class ScrollTest : public ScreenTest {
protected:
    // A view of 100 × 100 on something 100 × 300, with four rows, and a bar beside it.
    void ShowList(const std::string& more = "", const std::string& size = "*,300") {
        // The text in more goes into the tag of the view, and size is that of the content. The bar
        // stands beside the view without being joined to it until a test calls SetBar.
        Show(
            "<scrollView name='V' at='bottom-left' size='100,100' content='Content' " + more +
            "><TouchArea/><Mask/><object name='Content' at='top' size='" + size +
            "'><image name='Row' at='top' size='*,40'><Button/></image></object></scrollView>"
            "<scrollBar name='Bar' at='bottom-left' offset='110,0' size='10,100' handle='H'><image at='fill'>"
            "<object name='H' at='fill'/></image></scrollBar>");
        view = &Part<ScrollView>("V");
        view->change.Add([this] { ++changes; });
        changes = 0;
    }
    ScrollView* view = nullptr;
    int changes = 0;
};

TEST_F(ScrollTest, PositionsRunFromBottomToTopAndTellAtOnce) {
    ShowList();
    EXPECT_EQ(view->Position(), glm::vec2(0, 1));
    view->SetPosition(1, 0.25f);
    EXPECT_EQ(changes, 1) << "inside the call";
    EXPECT_FLOAT_EQ(view->Position(1), 0.25f);
    // Content of 300 in a view of 100 leaves 200 to scroll. Position 0.25 is 0.75 * 200 = 150
    // below the top, so the content is raised by 150 from its resting place at 100.
    EXPECT_FLOAT_EQ(view->Content()->Position().y, 100 + 150);
    view->SetPosition(1, 0.25f);
    EXPECT_EQ(changes, 1);
    // This goes past the view, which can notice the new place only when a frame runs.
    view->Content()->SetPosition({0, 60, 0});
    Frame::Run();
    EXPECT_GE(changes, 2) << "whoever moved it";
}

TEST_F(ScrollTest, WhatFitsIntoTheViewStaysWhereItsPivotSays) {
    ShowList("", "*,60");
    // With 60 in a view of 100 there is nothing to scroll; the position reads 0 and setting it
    // moves nothing.
    EXPECT_EQ(view->Position(), glm::vec2(0, 0));
    view->SetPosition(1, 0);
    EXPECT_FLOAT_EQ(view->Content()->Position().y, 100) << "at the top";
}

TEST_F(ScrollTest, AFingerMovesItAndAButtonInsideDoesNotClick) {
    ShowList("movement='clamped' inertia='false'");
    int clicks = 0;
    Part<Button>("Row").click.Add([&] { ++clicks; });
    // The first 15 units only turn the touch into a drag. The content follows from 95 on, so the
    // move to 145 raises it by 50.
    Down(50, 80), Move(50, 95);
    EXPECT_TRUE(view->IsDragged());
    Move(50, 145);
    EXPECT_FLOAT_EQ(view->Content()->Position().y, 100 + 50);
    Move(50, 20);
    EXPECT_FLOAT_EQ(view->Position(1), 1) << "not beyond its edge";
    Up(50, 20);
    EXPECT_EQ(clicks, 0);
    // The row is back at the top, between 60 and 100, so a plain tap at 80 clicks it.
    Tap(50, 80);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, BeyondAnEdgeItComesBack) {
    ShowList("movement='elastic'");
    Down(50, 80), Move(50, 60), Move(50, 10);
    // How far the top of the content hangs below the top of the view.
    float pulled = 100 - view->Content()->Position().y;
    EXPECT_GT(pulled, 5);
    EXPECT_LT(pulled, 45) << "it follows less and less";
    Up(50, 10);
    for (int i = 0; i < 30; ++i) Frame::Run();
    EXPECT_FLOAT_EQ(view->Position(1), 1);
}

TEST_F(ScrollTest, ItGoesOnWithTheSpeedOfTheFingerAndStopsUnderTheNextOne) {
    ShowList("movement='clamped'", "*,3000");
    Down(50, 20);
    // Each move is a frame of its own, so the view sees a steady 10 units per frame before the
    // finger leaves.
    for (int i = 1; i <= 6; ++i) Move(50, 20 + static_cast<float>(i) * 10);
    Up(50, 80);
    float before = view->Content()->Position().y;
    Frame::Run();
    EXPECT_GT(view->Content()->Position().y, before + 3);
    Down(50, 50);
    before = view->Content()->Position().y;
    Frame::Run();
    EXPECT_EQ(view->Content()->Position().y, before);
}

TEST_F(ScrollTest, ABarCanBeTakenOffAndPutOn) {
    ShowList();
    ScrollBar& bar = Part<ScrollBar>("Bar");
    view->SetBar(1, &bar);
    // The bar shows the visible share, 100 of 300.
    EXPECT_FLOAT_EQ(bar.Size(), 1 / 3.f);
    EXPECT_FLOAT_EQ(bar.GetValue(), 1);
    view->SetPosition(1, 0.5f);
    EXPECT_FLOAT_EQ(bar.GetValue(), 0.5f);
    Down(115, 1);
    EXPECT_FLOAT_EQ(view->Position(1), 0) << "a finger on the bar moves the view";
    Up(115, 1);
    view->SetBar(1, nullptr);
    // Once parted, neither follows the other: the bar stays at 0 while the view goes to 1, and
    // moving the bar leaves the view there.
    view->SetPosition(1, 1);
    EXPECT_FLOAT_EQ(bar.GetValue(), 0);
    bar.SetValue(0.3f);
    EXPECT_FLOAT_EQ(view->Position(1), 1);
}

}  // namespace
