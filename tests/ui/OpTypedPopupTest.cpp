/*
 * Opens a popup scene with different kinds of question data and checks which handler answers,
 * which buttons show and how questions follow one another. Handlers made by Note append to
 * m_answer and close the popup through its data, so a test reads there who was asked and how
 * often: a second call would show as "yesyes". The last test goes over sample popups and compares
 * their layout frame by frame.
 */
#include "engine/screen/Canvas.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/TouchArea.h"
#include "framework/motions/SSMotion.h"
#include "tests/ui/UiTest.h"
#include "tools/PopupSamples.h"
#include "ui/popups/Ask.h"
#include "ui/popups/OpTypedPopupDataC.h"
#include "ui/popups/OpTypedPopupMsg.h"
#include "ui/popups/OpTypedPopupPrice.h"
#include "ui/popups/OpTypedPopupResult.h"

namespace {

class OpTypedPopupTest : public UiTest {
protected:
    /// A handler that notes who was asked, and closes.
    OpTypedPopup::Callback Note(const std::string& who) {
        return [this, who](OpTypedPopupData& data) {
            m_answer += who;
            data.ClosePopup();
        };
    }
    /// Two quick taps on the same place, whatever stands there at the second one.
    void DoubleTap(std::string_view path) {
        using enum InputEvent::Kind;
        // Looked up once: the first tap may close the popup, and the second must still land on the
        // same point.
        glm::vec2 place = Find(path)->WorldPosition() + glm::vec3(0, 10, 0);
        for (auto kind : {TOUCH_DOWN, TOUCH_UP, TOUCH_DOWN, TOUCH_UP}) {
            Input::Add({.kind = kind, .x = place.x, .y = place.y});
            Frames(2);
        }
    }
    std::string m_answer;
};

/// Who answers for each button and for the back key, which a touch beside the popup stands for; "-": nobody,
/// the popup just closes.
TEST_F(OpTypedPopupTest, EveryButtonOfEveryStyleAnswersAndCloses) {
    using Msg = OpTypedPopupMsg;
    using Price = OpTypedPopupPrice;
    using C = OpTypedPopupDataC;
    // The data comes from a function because each press opens the popup anew and needs data of its
    // own.
    struct Case {
        const char* name;
        std::function<Ptr<OpTypedPopupData>()> make;
        std::vector<std::pair<const char*, const char*>> presses;
    };
    auto yes = Note("yes"), no = Note("no"), cancel = Note("cancel");
    // For a message, the back key asks the no handler if there is no cancel handler, and cancel if
    // there is one. With a headline, the close button asks the no handler but the back key asks
    // nobody, and in the styles with only an ok button the handler passed along is not called.
    const Case cases[] = {
        {"message, ok",
         [&] { return New<Msg>(Msg::OkCancel, "?", yes); },
         {{"OkButton", "yes"}, {"back", "-"}}},
        {"message, ok without handler",
         [&] { return New<Msg>(Msg::OkCancel, "?"); },
         {{"OkButton", "-"}, {"back", "-"}}},
        {"message, yes and no",
         [&] { return New<Msg>(Msg::YesNoCancel, "?", yes, no); },
         {{"YesButton", "yes"}, {"NoButton", "no"}, {"back", "no"}}},
        {"message, yes, no and cancel",
         [&] { return New<Msg>(Msg::YesNoCancel, "?", yes, no, cancel); },
         {{"NoButton", "no"}, {"back", "cancel"}}},
        {"price, yes and no",
         [&] { return New<Price>(Price::YesNo, "?", OpTypedPopup::Cash, "60", yes); },
         {{"YesButton", "yes"}, {"NoButton", "-"}, {"back", "-"}}},
        {"price, ok",
         [&] { return New<Price>(Price::OkCancel, "?", OpTypedPopup::Money, "60", yes); },
         {{"OkButton", "yes"}, {"CloseButton", "-"}, {"back", "-"}}},
        {"headline, ok",
         [&] { return New<C>(C::OkCancel, "?", "", 0, "", yes); },
         {{"OkButton", "-"}, {"CloseButton", "-"}, {"back", "-"}}},
        {"headline, yes and no",
         [&] { return New<C>(C::YesNoCancel, "?", "", 0, "", yes, no); },
         {{"YesButton", "yes"}, {"NoButton", "no"}, {"CloseButton", "no"}, {"back", "-"}}},
        {"headline, yes and a no that only closes",
         [&] { return New<C>(C::YesNoCancel, "?", "", 0, "", yes); },
         {{"YesButton", "yes"}, {"NoButton", "-"}, {"CloseButton", "-"}}},
        {"headline, picture",
         [&] { return New<C>(C::ImageOkCancel, "?", "", 1, "", yes); },
         {{"OkButton", "-"}, {"CloseButton", "-"}}},
        {"result, lost", [&] { return New<OpTypedPopupResult>(0, yes); }, {{"Lost", "yes"}, {"back", "-"}}},
        {"result, won", [&] { return New<OpTypedPopupResult>(1, yes); }, {{"Won", "yes"}}},
    };
    for (const Case& c : cases) {
        for (auto& [button, answer] : c.presses) {
            SCOPED_TRACE(std::string(c.name) + ", " + button);
            m_answer.clear();
            PopUp("OpTypedPopup", c.make());
            // As a string_view it is compared by its text; the plain pointer would be compared by
            // address.
            std::string_view pressed = button;
            pressed == "back" ? Back() : Tap(pressed);
            EXPECT_EQ(m_answer.empty() ? "-" : m_answer, answer);
            EXPECT_FALSE(IsOpen("OpTypedPopup"));
            // Only the back key gets a second round, in which a touch in the corner must give the
            // same answer.
            if (pressed != "back") continue;
            m_answer.clear();
            PopUp("OpTypedPopup", c.make());
            TapAt({1, 1});  // beside it
            EXPECT_EQ(m_answer.empty() ? "-" : m_answer, answer);
            EXPECT_FALSE(IsOpen("OpTypedPopup"));
        }
    }
}

TEST_F(OpTypedPopupTest, OnlyTheButtonsOfItsStyleAreShown) {
    auto shown = [this] {
        std::string names;
        for (const char* name : {"YesButton", "NoButton", "OkButton", "CloseButton"})
            if (IsShown(name)) names += std::string(name) + " ";
        return names;
    };
    PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::YesNoCancel, "?"));
    EXPECT_EQ(shown(), "YesButton NoButton ");
    // The same popup takes over the next question.
    SSSceneManager::CheckPopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "!"));
    Frames(2);
    EXPECT_EQ(shown(), "OkButton ");
    EXPECT_EQ(Text("Message"), "!");
}

TEST_F(OpTypedPopupTest, ALockedOneTakesNoAnswerUntilItsTimeIsOver) {
    // The number after the data locks the popup for 3 seconds, during which the back key leaves it
    // open.
    PopUp("OpTypedPopup", List{New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "?", Note("yes")), 3.f});
    EXPECT_TRUE(IsShown("Lock"));
    Back();
    EXPECT_TRUE(IsOpen("OpTypedPopup"));
    Seconds(3);
    EXPECT_FALSE(IsShown("Lock"));
    Tap("OkButton");
    EXPECT_EQ(m_answer, "yes");
}

TEST_F(OpTypedPopupTest, ADoubleTapAnswersOnceAndReachesNothingBelow) {
    Ref<Object> below = Object::Make("Below");
    below->Add<Canvas>();
    below->Add<TouchArea>();
    int touchedBelow = 0;
    below->Add<Button>()->click.Add([&] { ++touchedBelow; });
    // Without the wait the popup may close between the two taps; with it the popup is held back
    // and still there for the second. In neither case may it answer twice or let a tap through.
    for (bool mustWait : {false, true}) {
        m_answer.clear();
        PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "?", Note("yes")));
        if (mustWait) SSSceneManager::AddWaitSceneCoroutine("Effect");  // holds back whatever closes
        DoubleTap("OkButton");
        EXPECT_EQ(m_answer, "yes");
        if (mustWait) SSSceneManager::RemoveWaitSceneCoroutine("Effect");
        EXPECT_FALSE(IsOpen("OpTypedPopup"));
        EXPECT_EQ(touchedBelow, 0);
    }
    // With no popup left both taps arrive, which shows that the zero above was not for want of
    // aim.
    DoubleTap("Below");
    EXPECT_EQ(touchedBelow, 2);
}

TEST_F(OpTypedPopupTest, WithoutAQuestionItClosesByItself) {
    SSSceneManager::PopUp("OpTypedPopup", List{"a text is no question"});
    Seconds(2);
    EXPECT_FALSE(IsOpen("OpTypedPopup"));
    ASSERT_EQ(log.size(), 1u);
    EXPECT_NE(log[0].find("OpTypedPopup::OnSet(), unexpected text"), std::string::npos) << log[0];
    log.clear();
}

TEST_F(OpTypedPopupTest, AHandlerMayOpenTheNextQuestion) {
    auto next = [this](OpTypedPopupData& data) {
        // Closes first and then asks for the same scene, so the new question comes while the old
        // one is only just being closed.
        data.ClosePopup();
        SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "next"));
    };
    PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "first", next));
    Tap("OkButton");
    Seconds(2);
    EXPECT_EQ(Text("Message"), "next");
}

TEST_F(OpTypedPopupTest, NoneIsLostHoweverLongTheOneBeforeIsRead) {
    // One more call to close the scene, besides the button's own, which must not swallow a waiting
    // question.
    auto closeOnceMore = [](SSController&) { SSSceneManager::CheckSceneClose("OpTypedPopup"); };
    SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "first"), {},
                          closeOnceMore);
    Tell("second");
    Tell("third");
    for (const char* text : {"first", "second", "third"}) {
        // Each question stays open for 7 seconds while the later ones wait their turn. Another
        // popup that opens and closes meanwhile must not change their order.
        Seconds(7);
        EXPECT_EQ(Text("OpTypedPopup/Message"), text);
        PopUp("ZiVuriPopup_Desc", List{"", ""});  // need not wait for them
        SSSceneManager::Close();
        Seconds(1);
        Tap("OpTypedPopup/OkButton");
    }
    EXPECT_FALSE(IsOpen("OpTypedPopup"));
}

/// What a popup shows on its first visible frame is what it shows at rest, only smaller.
TEST_F(OpTypedPopupTest, NothingMovesInsideWhileAPopupOpens) {
    for (auto& sample : PopupSamples([](auto&) {})) {
        SCOPED_TRACE(sample.scene + ", " + sample.name);
        SSSceneManager::PopUp(sample.scene, sample.data);
        std::vector<Rect> first;
        for (int frame = 0; frame < 40; ++frame) {
            Frames();
            if (!IsShown(sample.scene)) continue;
            Ref<SSMotion> motion = Find(sample.scene)->FindIn<SSMotion>();
            std::vector<Rect> now;
            Find(sample.scene)->Visit(Object::ACTIVE, [&](Object& o) {
                // The object that carries the motion is the one meant to change, so it is left
                // out. The second condition matters for popups without a motion: there null would
                // equal null, and each object without one would be skipped.
                if (motion == o.Get<SSMotion>() && motion) return;
                // Both values are local, so an object above that grows does not change them. The
                // position goes into the first corner of a Rect so that one vector holds
                // everything.
                now.push_back(o.LocalRect());
                now.push_back({glm::vec2(o.Position()), {}});
            });
            // The first visible frame sets the measure. An object that appears or vanishes later
            // changes the length of the vector and fails too.
            if (first.empty()) first = now;
            ASSERT_EQ(now, first) << "in frame " << frame;
        }
        // Without this a popup that was not shown in any of the 40 frames would pass unchecked.
        EXPECT_FALSE(first.empty());
        SSSceneManager::CloseAllPopUp();
    }
}

}  // namespace
