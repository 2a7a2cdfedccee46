// Widgets that scene files configure, each in a scene of its own.
#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/screen/CanvasScaler.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/RawImage.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollBar.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "tests/engine/screen/ScreenTest.h"
#include "ui/canvas/UICanvasSize.h"
#include "ui/canvas/UICanvasWidth.h"
#include "ui/widgets/UIAlphaButton.h"
#include "ui/widgets/UITextSizeAuto.h"
#include "ui/widgets/UITextSlideShow.h"
#include "ui/widgets/UiSoundPopup.h"

namespace {

/// Frames of a tenth of a second.
class SmallWidgetsTest : public ScreenTest {
protected:
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame::Run();
    }
};

TEST_F(SmallWidgetsTest, AMaskLetsTouchesThroughWhereItsPictureIsClear) {
    // 10 × 10 pixels with borders of 2, opaque only in the rightmost column.
    Picture picture(10, 10);
    // A pixel takes four bytes with alpha last, so this sets the alpha of column 9 in each row,
    // beginning at byte 39.
    for (int y = 0; y < 10; ++y) picture.pixels[static_cast<size_t>(y * 10 + 9) * 4 + 3] = 255;
    Show("<image name='A' size='100,40' at='bottom-left'><Button/><UIAlphaRaycastMask/></image>");
    int clicks = 0;
    Part<Button>("A").click.Add([&] { ++clicks; });
    for (bool isSliced : {false, true}) {
        // With true the pixels can still be read afterwards, which the mask needs; the last sprite
        // of this test is made without it.
        Ptr<Sprite> sprite = Sprite::From(Texture::From(picture, true), "edge");
        if (isSliced) sprite->border = glm::vec4(2);
        Part<Image>("A").SetSprite(sprite);
        clicks = 0;
        Tap(50, 20);
        EXPECT_EQ(clicks, 0);
        Tap(99.6f, 39.6f);
        EXPECT_EQ(clicks, 1) << "in the last column and row";
        // Stretched, 95 of 100 falls on column 9.5, which is opaque. Sliced, the right border
        // covers only 98 to 100, and the middle maps 2 to 98 onto columns 2 to 8, so 95 comes to
        // about 7.8, which is clear.
        Tap(95, 20);
        EXPECT_EQ(clicks, isSliced ? 1 : 2) << "a border keeps its width";
    }
    Part<Image>("A").SetSprite(Sprite::From(Texture::From(picture), "sealed"));
    Tap(50, 20);
    EXPECT_TRUE(Logged("UIAlphaRaycastMask"));
    // The tap before is there for the log entry; the count starts after it.
    clicks = 0;
    Tap(50, 20);
    EXPECT_EQ(clicks, 1) << "a picture that cannot be read can be touched everywhere";
}

TEST_F(SmallWidgetsTest, AnImageMayBeGivenBeforeItsPicture) {
    Show("<image name='A' size='100,40' at='bottom-left'><Button/><UIAlphaButton/></image>");
    int clicks = 0;
    Part<Button>("A").click.Add([&] { ++clicks; });
    // The image has no sprite yet, so the widget must take the picture into account when it
    // arrives and not only now.
    Part<UIAlphaButton>("A").SetAlphaImage(&Part<Image>("A"));
    Part<Image>("A").SetSprite(Sprite::From(Texture::From(Picture(4, 4), true), "clear"));
    Frames(1);
    Tap(50, 20);
    EXPECT_EQ(clicks, 0);
}

TEST_F(SmallWidgetsTest, AButtonIsSmallerWhileItIsHeld) {
    Show(
        "<image name='A' size='100,40' at='center' scale='2'><Button/><ButtonHitScale "
        "scaleDown='0.5'/></image>");
    Object& button = *Scenes::Find("A");
    Down(569, 320);
    // 2 × 0.5 = 1: the factor applies to the button's own scale, which comes back on release.
    EXPECT_EQ(button.Scale(), glm::vec3(1));
    EXPECT_EQ(Part<Button>("A").StateColor(), Color()) << "and has its usual colours";
    Up(569, 320);
    EXPECT_EQ(button.Scale(), glm::vec3(2));
    Down(569, 320);
    // No release follows, so hiding alone has to bring the scale back.
    button.SetActive(false);
    EXPECT_EQ(button.Scale(), glm::vec3(2)) << "hidden under the finger";
}

TEST_F(SmallWidgetsTest, WhatWasHiddenWhileItGrewIsThereAfterwards) {
    Show(
        "<object name='Page'><UIScaleObject><listScale><entry uiScale='Thing' toScale='2' duration='1' "
        "delay='0.5'/></listScale></UIScaleObject><object name='Thing'/></object>");
    Object& thing = *Scenes::Find("Thing");
    EXPECT_EQ(thing.Scale().x, 0);
    // Nine frames make 0.9 s, past the delay of 0.5 s and short of the end at 1.5 s.
    Frames(9);
    EXPECT_GT(thing.Scale().x, 0);
    EXPECT_LT(thing.Scale().x, 2);
    Scenes::Find("Page")->SetActive(false);
    // Hiding the page cuts the growth short. Shown again, the object has its full scale after one
    // frame instead of starting from zero.
    Scenes::Find("Page", Object::ALL)->SetActive(true);
    Frames(1);
    EXPECT_EQ(thing.Scale().x, 2);
}

TEST_F(SmallWidgetsTest, APopupMayChooseItsSoundWhileItOpensOrKeepSilent) {
    Show("<object name='Popup' active='false'><UiSoundPopup soundOpen='KNOCK' soundClose='SLAM'/></object>");
    Object::Make("ZiVuriManager")->Add<SSSceneManager>();
    Object& popup = *Scenes::Find("Popup", Object::ALL);
    UiSoundPopup& sounds = Part<UiSoundPopup>("Popup");
    // There are no sounds here: the log names each that is missing.
    auto played = [&](auto open) {
        m_log.clear();
        popup.SetActive(true);
        // Runs after the popup is activated but before its first frame, so a sound chosen here
        // still replaces the one from the scene file.
        open();
        Frames(1);
        popup.SetActive(false);
        std::string names;
        for (const char* name : {"KNOCK", "BELL", "SLAM"})
            if (Logged(name)) names += name;
        return names;
    };
    EXPECT_EQ(played([&] { sounds.SetOpenSound("BELL"); }), "BELLSLAM");
    sounds.SetOpenSound("KNOCK");
    // Disabled before the first frame, it plays neither sound, not even the closing one.
    EXPECT_EQ(played([&] { sounds.SetEnabled(false); }), "");
}

TEST_F(SmallWidgetsTest, ATextAndItsFrameAreAsLargeAsTheyMustBe) {
    Show(
        "<image name='Frame' size='320,60'>"
        "<label name='Text' size='300,50' at='center'><UITextSizeAuto resizeRect='Frame'/></label></image>");
    UITextSizeAuto& text = Part<UITextSizeAuto>("Text");
    Object& frame = *Scenes::Find("Frame");
    EXPECT_EQ(frame.Size(), glm::vec2(320, 60)) << "as designed, until it gets a text";
    // The frame is hidden from here on, and its size must follow the text all the same.
    frame.SetActive(false);
    text.SetTextSize("short");
    // The frame keeps the margin it was designed with, 320 - 300 = 20, around the width of the
    // text.
    EXPECT_EQ(frame.Size().x, Part<Label>("Text").PreferredWidth() + 20);
    // Far wider than the design allows, so the frame stops at its designed size.
    text.SetTextSize(std::string(500, 'w'));
    EXPECT_EQ(frame.Size(), glm::vec2(320, 60));
}

TEST_F(SmallWidgetsTest, ALongTextRunsThroughItsWindow) {
    Show(
        "<object name='Window' size='100,30'><Mask/><UITextSlideShow text='Text'/>"
        "<label name='Text' at='left'/></object>");
    UITextSlideShow& slide = Part<UITextSlideShow>("Window");
    auto left = [] { return Scenes::Find("Text")->GetAnchors().offset.x; };
    slide.Init("fits");
    Frames(50);
    EXPECT_EQ(left(), 0);
    slide.Init("this one is a good deal longer than its window");
    Frames(19);
    EXPECT_EQ(left(), 0);
    // The text has run through once it has moved left by the part that the window cuts off.
    float hidden = Part<Label>("Text").PreferredWidth() - 100;
    int frames = 0;
    // The limit of 200 frames, 20 s, ends the loop if the text does not get there.
    for (; left() > -hidden && frames < 200; ++frames) Frames(1);
    EXPECT_LT(frames, 200);
    Frames(25);
    EXPECT_GT(left(), -hidden) << "and begins anew";
}

TEST_F(SmallWidgetsTest, AFrameAnimationRunsRowByRow) {
    Show(
        "<rawImage name='Sheet' size='10,10'><UIRawImagePlay _spriteCountX='4' _spriteCountY='2' "
        "_aniInterval='0.05' bStopLastImage='true'/></rawImage>");
    auto part = [] { return Part<RawImage>("Sheet").Part(); };
    EXPECT_EQ(part(), (Rect{{0.25f, 0.5f}, {0.5f, 1}}));  // a frame has run
    // The interval is half a frame, yet only one cell is passed per frame: cell 1 after the first,
    // cell 5 after four more. Cell 5 is column 1 of the second row, which has y from 0 to 0.5
    // because rows run from the top down.
    Frames(4);
    EXPECT_EQ(part(), (Rect{{0.25f, 0}, {0.5f, 0.5f}}));
    // Five more steps would lead past cell 7, the last of 4 × 2, where the animation stays.
    Frames(5);
    EXPECT_EQ(part(), (Rect{{0.75f, 0}, {1, 0.5f}}));
}

TEST_F(SmallWidgetsTest, WhatLiesOnAWideScreenStaysInItsMiddle) {
    Show("<UICanvasWidth uiCanvasSize='Content'/><object name='Content' at='fill'/>");
    int told = 0;
    UtilEventManager::checkCanvasLayout.Add([&](auto&&...) { ++told; });
    // The order matters, as each window follows on the one before and others are told only when
    // the content's width changes. 2600 × 1280 is 1300 × 640 at twice the scale, so the width is
    // 1140 again and nobody is told.
    struct {
        glm::vec2 window;
        float width;  // of the content, in units
        int told;     // how often others hear of it
    } const cases[] = {
        {{1138, 640}, 1138, 0}, {{1300, 640}, 1140, 1}, {{2600, 1280}, 1140, 0}, {{800, 600}, 1138, 1}};
    for (auto& c : cases) {
        told = 0;
        Screens::SetSize(c.window);
        Frames(2);
        EXPECT_EQ(ToInt(Scenes::Find("Content")->Size().x), ToInt(c.width)) << c.window.x;
        EXPECT_EQ(told, c.told) << c.window.x;
    }
    told = 0;
    Scenes::FindComponent<UICanvasWidth>()->SetEnabled(false);
    Scenes::FindComponent<UICanvasWidth>(Object::ALL)->SetEnabled(true);
    EXPECT_EQ(told, 1) << "who is shown again says so";
    // The event outlives this test, while the handler refers to its local counter.
    UtilEventManager::checkCanvasLayout.RemoveAll();
}

TEST_F(SmallWidgetsTest, WhatStandsOnACanvasAsHighAsTheDesignIsScaledByItsWidth) {
    Show(R"(
      <CanvasScaler reference="1280,720"/>
      <UICanvasSize><listChangeScreen>
        <rule isChangeScale="true" rectSource="Ground" listTarget="A, B"/> <rule rectSource="Ground" listTarget="C"/>
      </listChangeScreen></UICanvasSize>
      <object name="Ground" at="fill"/> <object name="A"/> <object name="B"/> <object name="C"/>)");
    EXPECT_EQ(Scenes::Find("Ground")->Size().y, 640);
    // Neither the reference in the scene nor this one changes the units: the canvas stays 640
    // high.
    Part<CanvasScaler>("Test").SetReference({1, 1});
    Screens::SetSize({2276, 640});
    Frames(2);
    EXPECT_EQ(Scenes::Find("Ground")->Size(), glm::vec2(2276, 640));
    // 2276 is twice the design width of 1138. C follows the same source but without isChangeScale,
    // so it keeps its scale.
    EXPECT_EQ(Scenes::Find("A")->Scale().x, 2);
    EXPECT_EQ(Scenes::Find("B")->Scale().x, 2);
    EXPECT_EQ(Scenes::Find("C")->Scale().x, 1);
}

TEST_F(SmallWidgetsTest, WhatAMeasuredWidthIsScaledTo) {
    // Widths are divided by 1138. A result very close to 1 counts as 1: 1150 gives 1.01 and is
    // levelled, 1161 gives 1.02 and is not. A limit of 0 does not bind, as 0.5 passes with a
    // maximum of 0; otherwise 1400 is cut from 1.23 to 1, and 900 is raised from 0.79 to 0.9.
    struct {
        float width, max, min, scale;
    } const cases[] = {{1150, 0, 0, 1},
                       {1161, 0, 0, 1161 / 1138.f},
                       {1400, 1, 0.9f, 1},
                       {900, 1, 0.9f, 0.9f},
                       {569, 0, 0, 0.5f}};
    for (auto& c : cases) {
        UICanvasSize::stChangeScreen rule;
        rule.rectSource = Object::Make("Source");
        rule.rectSource->SetSize({c.width, 10});
        rule.maxScale = c.max;
        rule.minScale = c.min;
        EXPECT_FLOAT_EQ(rule.Scale(), c.scale) << c.width;
    }
}

TEST_F(SmallWidgetsTest, ShadowsLieWhereThereIsMore) {
    Show(
        "<scrollView name='View' size='100,100' content='Content'>"
        "<UIScrollRectShadow shadowTop='Top' shadowBottom='Bottom'/><object name='Content' at='top' "
        "size='100,300'/>"
        "<object name='Top'/><object name='Bottom'/></scrollView>");
    // The search passes over inactive objects here, so what it finds is what is shown.
    auto shadows = [] {
        std::string shown;
        for (const char* name : {"Top", "Bottom"})
            if (Scenes::Find(name)) shown += name;
        return shown;
    };
    ScrollView& view = Part<ScrollView>("View");
    // The view starts at its top, position 1, with 200 of the content's 300 hidden below. No frame
    // runs between the moves and checks that follow, so the shadows must keep up at once.
    EXPECT_EQ(shadows(), "Bottom");
    view.SetPosition(1, 0.5f);
    EXPECT_EQ(shadows(), "TopBottom");
    view.SetPosition(1, 0);
    EXPECT_EQ(shadows(), "Top");
    view.Content()->SetSize({100, 50});
    // Content shorter than the view leaves nothing hidden; 2 s give the view time to come to rest.
    Frames(20);
    EXPECT_EQ(shadows(), "");
}

TEST_F(SmallWidgetsTest, AScrollBarIsSeenWhileTheViewIsDragged) {
    Show(
        "<scrollView name='View' size='100,100' at='bottom-left' content='Content'><TouchArea/>"
        "<UIScrollBarDrag bar='Bar'/><object name='Content' at='top' size='100,300'/>"
        "<scrollBar name='Bar' at='right' size='6,*' active='false'/></scrollView>");
    Down(50, 20), Move(50, 60);
    ASSERT_TRUE(Scenes::Find("Bar"));
    Move(50, 70);
    // At the top the value is 1; dragging upwards brings up what lies below, so it falls.
    EXPECT_LT(Part<ScrollBar>("Bar").GetValue(), 1);
    Up(50, 70);
    EXPECT_FALSE(Scenes::Find("Bar"));
}

TEST_F(SmallWidgetsTest, ATweenRunsThereAndBack) {
    Show(
        "<object name='Thing' size='10,10'><UIFX_TweenTransform targetPosition='100,50' tweenTime='0.4' "
        "motionPlay='PingPong' positionCurveX='0:0 1:1' useRotation='true' rotationCurve='0:0 1:1' "
        "ratationAngle='90'/></object>");
    auto x = [] { return ToInt(std::round(Scenes::Find("Thing")->Position().x)); };
    std::vector<int> way{x()};
    for (int i = 0; i < 8; ++i) Frames(1), way.push_back(x());
    // Four frames take it one way, 25 in each. The list begins with 25 because a frame has already
    // run in Show, and after 0 the way starts over.
    EXPECT_EQ(way, (std::vector<int>{25, 50, 75, 100, 75, 50, 25, 0, 25}));
}

TEST_F(SmallWidgetsTest, AButtonSoundsWhenItIsClicked) {
    Show("<image name='Press' size='10,10'><Button/><UiSoundButton/></image>");
    EXPECT_FALSE(Logged("Button_Effect"));
    // The widget names no button and no sound, so it serves the button on its own object with a
    // default sound.
    Part<Button>("Press").Click();
    EXPECT_TRUE(Logged("There is no sound 'Button_Effect'")) << "here, where none are loaded";
}

/// Each with all that a scene file may say of it: `Show` fails where something does not fit.
TEST_F(SmallWidgetsTest, SceneFilesConfigureThemAll) {
    Show(R"(
      <image name='Picture' size='10,10'>
        <UIImageAnimationFade bFadeIn='false' nStartTime='0' duration='0.1'/>
        <UISpriteChanger/> <UiImageOffset spriteImage='Picture' spriteScale='0.5' spriteOffset='0.1,0'/>
      </image>
      <object name='Thing'><TweenPosition/></object>
      <object name='Widgets'>
        <UIScaleObject><listScale><entry uiScale='Thing' toScale='2' duration='0.2' delay='0.1'/></listScale></UIScaleObject>
        <UITweenObject><listTween><entry uiTween='Thing' toPosition='40,0,0' duration='0.1'/></listTween></UITweenObject>
        <UITweenLoop _LoopDuration='0.3' _TweenObj='Thing'/>
        <UiSoundPopup soundOpen='FE_popup' soundClose=''/> <UIScreenSlider _inStartX='1' _inEndX='5'/>
        <UiSoundButton><listButton><entry uiButton='Press' soundFile='CLICK'/></listButton></UiSoundButton>
        <UiMessage><listText><entry uiText='Text' stringKey='' strParameter='x'/></listText></UiMessage>
        <UIBlind blind='Picture' delaytime='0'/> <FastScrollView panel='Thing'/>
      </object>
      <image name='Press' size='10,10'><Button/><ButtonHitScale scaleDown='0.5'/><UIAlphaButton alphaThreshold='0.5'/></image>
      <toggle name='Tab' size='10,10'><UiToggleTextColor label='Text' tabDeco='Thing' tabIcon='Picture'/></toggle>
      <label name='Text' text='text'/>)");
    // Half a second covers the scale entry, which ends last with a delay of 0.1 and a duration of
    // 0.2, as well as the shorter tween and fade.
    Frames(5);
    Object& thing = *Scenes::Find("Thing", Object::ALL);
    EXPECT_EQ(thing.Scale().x, 2);
    EXPECT_EQ(thing.Position().x, 40);
    EXPECT_EQ(Part<Image>("Picture").Alpha(), 0);
    EXPECT_NE(Part<Label>("Text").GetColor(), Color());
    // The label has the default colour only while the toggle is on, and takes it without a frame
    // in between.
    Part<Toggle>("Tab").SetOn(true);
    EXPECT_EQ(Part<Label>("Text").GetColor(), Color());
}

}  // namespace
