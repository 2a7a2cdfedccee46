/*
 * Sends made-up finger and key events to small screens and checks which element answers, in what
 * order, and when a button makes a click of them. The tests build their elements from markup with
 * Show, then drive Down, Move, Up and Tap in pixels counted from the bottom left. The outcome is
 * read from the click count in TouchTest, from the shared log of Watcher or from the state of a
 * button. The coordinates follow from the sizes and anchors in the markup, so both must change
 * together. For careful and precious buttons the time between taps matters too.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/HitFilter.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

/// Writes down everything that a finger does to it.
class Watcher : public Component,
                public PressHandler,
                public ClickHandler,
                public HoverHandler,
                public DragHandler,
                public DropHandler {
public:
    // Shared by the watchers of a test, so that the order of notices across elements can be seen.
    // It outlives a test and has to be cleared before use.
    static inline std::string s_log;
    void OnPress(const Pointer&) override { Note("press"); }
    void OnRelease(const Pointer&) override { Note("release"); }
    void OnClick(const Pointer&) override { Note("click"); }
    void OnEnter(const Pointer&) override { Note("enter"); }
    void OnLeave(const Pointer&) override { Note("leave"); }
    void OnBeginDrag(const Pointer&) override { Note("begin"); }
    void OnDrag(const Pointer&) override { Note("drag"); }
    void OnEndDrag(const Pointer&) override { Note("end"); }
    void OnDrop(const Pointer& pointer) override { Note("drop of " + pointer.dragged->Name()); }

private:
    void Note(const std::string& what) { s_log += GetObject().Name() + " " + what + "; "; }
};
COMPONENT(Watcher, Component);

class TouchTest : public ScreenTest {
protected:
    int clicks = 0;
    // Buttons counted together share one sum. The handler keeps a pointer to this fixture.
    void Count(Button& button) {
        button.click.Add([this] { ++clicks; });
    }
};

TEST_F(TouchTest, AClickNeedsTheSameElementUnderTheFingerAndNoDrag) {
    Show("<image name='A' size='100,40' at='bottom-left'><Button/></image>");
    Count(Part<Button>("A"));
    Tap(50, 20);
    EXPECT_EQ(clicks, 1);
    // The button ends at y = 40. This finger leaves across that edge and the next one comes in
    // across it; neither makes a click.
    Down(50, 20), Up(50, 60);
    EXPECT_EQ(clicks, 1) << "let go beside it";
    Down(50, 60), Up(50, 20);
    EXPECT_EQ(clicks, 1) << "came down beside it";
    // Wanders 80 pixels, but both ends lie within the width of 100.
    Down(10, 20), Move(90, 20), Up(90, 20);
    EXPECT_EQ(clicks, 2) << "nothing there drags, so a finger may wander on a button";
    Part<Button>("A").SetInteractable(false);
    Tap(50, 20);
    EXPECT_EQ(clicks, 2);
}

TEST_F(TouchTest, NoticesComeInOrder) {
    Show(
        "<image name='A' size='100,100' at='bottom-left'><Watcher/></image>"
        "<image name='B' size='100,100' at='bottom-left' offset='200,0'><Watcher/></image>");
    Watcher::s_log.clear();
    Tap(50, 50);
    EXPECT_EQ(Watcher::s_log, "A enter; A press; A release; A click; A leave; ");
    Watcher::s_log.clear();
    // The step of 5 pixels brings no notice, so the drag has not begun yet. The next one ends
    // inside B, which covers x from 200 to 300; leaving and entering are told before the drag
    // begins. A had the press and so gets the release, but no click after a drag. B hears of the
    // drop before A hears of the end.
    Down(50, 50), Move(55, 50), Move(250, 50), Up(250, 50);
    EXPECT_EQ(
        Watcher::s_log,
        "A enter; A press; A leave; B enter; A begin; A drag; A release; B drop of A; A end; B leave; ");
}

TEST_F(TouchTest, TheTopmostElementTakesTheTouch) {
    struct Case {
        const char* over;  // what lies over the button
        bool isClicked;
    };
    // What takes the touch need not be visible: a clear colour still blocks, while an untouchable
    // or inactive image does not. A label lets the touch through by itself, but inside another
    // button it takes the touch. The order of a canvas outweighs the order in the markup. In the
    // last case the tap at y = 20 lies outside the masked strip at the top.
    const Case cases[] = {
        {"<image at='fill'/>", false},
        {"<image at='fill' touchable='false'/>", true},
        {"<image at='fill' active='false'/>", true},
        {"<image at='fill' color='#00000000'/>", false},
        {"<touchArea at='fill'/>", false},
        {"<label text='Nobody listens to it' at='fill'/>", true},
        {"<object at='fill'><Button/><label text='Another button' at='fill'/></object>", false},
        {"<object at='fill'><CanvasGroup blocksTouches='false'/><image at='fill'/></object>", true},
        {"<object at='fill'><Canvas order='-1'/><image at='fill'/></object>", true},
        {"<object at='fill'><Canvas order='1'/><image at='fill'/></object>", false},
        {"<object at='top' size='*,100'><Mask/><image at='bottom' size='1138,640'/></object>", true},
    };
    for (const Case& c : cases) {
        Ref<Object> root =
            Show("<image name='A' size='100,40' at='bottom-left'><Button/></image>" + std::string(c.over));
        clicks = 0;
        Count(Part<Button>("A"));
        Tap(50, 20);
        EXPECT_EQ(clicks, c.isClicked) << c.over;
        // Otherwise the button A of this case would still be there in the next one.
        root->DestroyNow();
    }
}

TEST_F(TouchTest, OneFingerOnOneElement) {
    Show(
        "<image name='A' size='100,40' at='bottom-left'><Button/></image>"
        "<image name='B' size='100,40' at='bottom-right'><Button/></image>");
    Count(Part<Button>("A"));
    Count(Part<Button>("B"));
    // The last argument tells the fingers apart. Finger 2 lands on A while finger 1 holds it, so
    // lifting it gives no click; fingers 1 and 3 then click one button each.
    Down(50, 20, 1), Down(60, 20, 2), Down(1100, 20, 3);
    Up(60, 20, 2);
    EXPECT_EQ(clicks, 0);
    Up(50, 20, 1), Up(1100, 20, 3);
    EXPECT_EQ(clicks, 2);
}

TEST_F(TouchTest, AHeldButtonTellsOnceAndDoesNotClick) {
    Show("<image name='A' size='100,40' at='bottom-left'><Button/></image>");
    Button& button = Part<Button>("A");
    int holds = 0;
    Count(button);
    button.hold.Add([&] { ++holds; });
    Down(50, 20);
    // Ten frames of a tenth of a second are long enough for the hold, which uses up the press: the
    // release makes no click.
    for (int i = 0; i < 10; ++i) Frame::Run();  // a second
    Up(50, 20);
    EXPECT_EQ(holds, 1);
    EXPECT_EQ(clicks, 0);
    Down(50, 20), Move(50, 300);
    for (int i = 0; i < 10; ++i) Frame::Run();
    EXPECT_EQ(holds, 1) << "the finger had left it";
    // A hold that was told, or a finger that left, does not spoil the next tap.
    Up(50, 300), Tap(50, 20);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, AGroupAboveSwitchesButtonsOff) {
    Show(
        "<object name='G' at='fill'><CanvasGroup/>"
        "<image name='A' size='100,40' at='bottom-left'><Button/></image></object>");
    Count(Part<Button>("A"));
    Part<CanvasGroup>("G").SetInteractable(false);
    Tap(50, 20);
    EXPECT_EQ(clicks, 0);
    EXPECT_LT(Part<Button>("A").StateColor().a, 1) << "and shows it";
    Part<CanvasGroup>("G").SetInteractable(true);
    Tap(50, 20);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, AHandlerMayEndItsOwnScreen) {
    Ref<Object> root = Show("<image name='A' size='100,40' at='bottom-left'><Button/></image>");
    // Destroys the button while its own click is still being handed out. root is captured by
    // reference and must outlive the taps.
    Part<Button>("A").click.Add([&] { root->DestroyNow(); });
    Tap(50, 20);
    EXPECT_FALSE(root);
    // Lands where the button was: a pointer that still remembered it would show here.
    Tap(50, 20);
    EXPECT_TRUE(m_log.empty());
}

/// Takes touches only on its left half.
class LeftOnly : public HitFilter {
public:
    bool TakesTouch(glm::vec2 pixels) override {
        // Brings the touch from screen pixels into the element's own space, where x = 0 is its
        // pivot. That is why the test below puts the pivot in the middle: a tap at 75 gives x = 25
        // and is refused, one at 25 gives -25 and is taken.
        return (glm::inverse(GetObject().ToWorld()) * glm::vec4(pixels, 0, 1)).x < 0;
    }
};
COMPONENT(LeftOnly, HitFilter);

TEST_F(TouchTest, AFilterMayRefuseATouch) {
    Show(
        "<image name='A' size='100,40' at='bottom-left' pivot='0.5,0.5' "
        "offset='50,20'><Button/><LeftOnly/></image>");
    Count(Part<Button>("A"));
    Tap(75, 20);
    EXPECT_EQ(clicks, 0);
    Tap(25, 20);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, OnlyOpaquePixelsCountWhereAnImageSaysSo) {
    // 4 × 4 pixels, the left half clear.
    Picture picture(4, 4);
    // Four bytes make a pixel, so i / 4 % 4 is its column and i + 3 its alpha. Columns 2 and 3
    // become opaque, which is the half from x = 50 on once the image is stretched to 100.
    for (size_t i = 0; i < picture.pixels.size(); i += 4)
        if (i / 4 % 4 >= 2) picture.pixels[i + 3] = 255;
    Show("<image name='A' size='100,40' at='bottom-left'><Button/></image>");
    Image& image = Part<Image>("A");
    image.SetSprite(Sprite::From(Texture::From(picture, true), "half"));
    image.SetMinimumAlpha(0.5f);
    Count(Part<Button>("A"));
    Tap(25, 20);
    EXPECT_EQ(clicks, 0);
    Tap(75, 20);
    EXPECT_EQ(clicks, 1);
    // Without the second argument of Texture::From the alpha cannot be asked for, and setting a
    // minimum throws.
    image.SetSprite(Sprite::From(Texture::From(picture), "sealed"));
    EXPECT_THROW(image.SetMinimumAlpha(0.5f), std::runtime_error);
}

TEST_F(TouchTest, ACarefulButtonTakesNoTapThatWasMeantForWhatStoodThereBefore) {
    // Also the value that first keeps when none of the twenty taps counts.
    constexpr int NEVER = 0;
    constexpr float FRAME = 0.01f;
    Clock::UseTestClock(FRAME);
    struct Case {
        const char* what;
        float seen;             // seconds for which the button has been there before the first tap
        float pace;             // seconds from one tap to the next
        int careful, precious;  // which tap is the first that counts
    };
    // A quick series goes on being refused, for pauses between taps matter as well as the age of
    // the button. At 0.6 seconds a careful button takes the second tap and a precious one the
    // fourth; at 1.1 both take the second.
    const Case cases[] = {
        {"who has seen it goes on as fast as he likes", 1, 0.1f, 1, 1},
        {"a double click as it comes up, and on and on", 0, 0.15f, NEVER, NEVER},
        {"a hurried hand", 0, 0.35f, NEVER, NEVER},
        {"a hurried hand a moment later", 0.1f, 0.35f, NEVER, NEVER},
        {"twice a second", 0, 0.5f, 2, NEVER},
        {"a calm hand", 0, 0.6f, 2, 4},
        {"a calmer one", 0, 0.8f, 2, 3},
        {"somebody who stops to read", 0, 1.1f, 2, 2},
        {"somebody who knows it, was too quick and tries again", 0.26f, 0.5f, 2, 2},
    };
    for (const Case& c : cases)
        for (bool isPrecious : {false, true}) {
            SCOPED_TRACE(std::string(c.what) + (isPrecious ? ", at a question" : ""));
            Ref<Object> scene = Show("<image name='A' size='200,40' at='bottom-left'><Button " +
                                     std::string(isPrecious ? "precious" : "careful") + "='true'/></image>");
            Button& button = Part<Button>("A");
            clicks = 0;
            Count(button);
            Clock::Advance(c.seen);
            int first = NEVER;
            for (int tap = 1; tap <= 20 && first == NEVER; ++tap) {
                Down(50, 20);
                bool goesDown = button.IsHeld();
                Up(50, 20);
                // The loop ends with the first click, so clicks is still 0 before each Down and
                // tells about this tap alone.
                EXPECT_EQ(goesDown, clicks > 0) << "what is refused does not look pressed";
                if (clicks > 0) first = tap;
                // Down and Up take a frame each, which comes off the pace: 0.5 seconds leave 0.48
                // to wait.
                Clock::Advance(c.pace - 2 * FRAME);
            }
            EXPECT_EQ(first, isPrecious ? c.precious : c.careful);
            scene->DestroyNow();
            // Keeps the taps of one case from counting as the start of the next series.
            Clock::Advance(5);
        }
}

TEST_F(TouchTest, WhoMovesOnToACarefulButtonMeansIt) {
    Show("<image name='A' size='200,40' at='bottom-left'><Button careful='true'/></image>");
    Count(Part<Button>("A"));
    Tap(50, 20);
    Clock::Advance(0.4f);
    // 80 pixels from the first tap, which makes it a new intention and not a repetition, although
    // only 0.4 seconds have passed.
    Tap(130, 20);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, ATapForAWindowIsNoneForTheCarefulButtonBelowIt) {
    Show("<image name='A' size='200,40' at='bottom-left'><Button careful='true'/></image>");
    Count(Part<Button>("A"));
    Ref<Object> window = Scenes::Load("Test");
    // By now the button has been there long enough; what makes the later tap fail is the one that
    // the window took.
    Clock::Advance(2);
    Tap(50, 20);
    window->DestroyNow();
    Tap(50, 20);
    EXPECT_EQ(clicks, 0);
    Clock::Advance(2);
    Tap(50, 20);
    EXPECT_EQ(clicks, 1);

    // Nor when the series began on the button, and the window came in between.
    window = Scenes::Load("Test");
    Tap(50, 20);
    window->DestroyNow();
    Tap(50, 20);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, TheBackKeyIsSeenForOneFrameAndUsedOnce) {
    Show("");
    // An added event waits for the next frame. The type needs its leading colons because the
    // fixture has a method called Key.
    Input::Add({.kind = InputEvent::KEY_DOWN, .key = ::Key::BACK});
    EXPECT_FALSE(Input::IsBackPressed());
    Frame::Run();
    EXPECT_TRUE(Input::IsBackPressed());
    Input::UseBack();
    EXPECT_FALSE(Input::IsBackPressed());
    Key(::Key::BACK);
    EXPECT_TRUE(Input::IsBackPressed());
    // Nobody used the key this time; the frame alone takes it away.
    Frame::Run();
    EXPECT_FALSE(Input::IsBackPressed());
}

}  // namespace
