/*
 * Loads small scenes from text and checks single components in them, from a transform that follows
 * another to touch phases and the step from board to canvas. Load registers the text as the scene
 * Test and returns its root, which already carries a Canvas. The scenes are loaded directly, not
 * opened through the scene manager, and Frames or Run let the components act before they are read.
 */
#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/motion/Portrait.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Label.h"
#include "engine/screen/input/Input.h"
#include "framework/board/CanvasExtensions.h"
#include "framework/components/Wiggle.h"
#include "framework/device/iPhoneInput.h"
#include "framework/device/iPhoneTouchMouse.h"
#include "framework/elements/AnimationState.h"
#include "tests/framework/ScenesUnderTest.h"

namespace {

class SceneHelpers : public ScenesUnderTest {
protected:
    Ref<Object> Load(const std::string& inner) {
        Scene("Test", inner);
        return Scenes::Load("Test");
    }
};

TEST_F(SceneHelpers, AConstrainedObjectStandsLikeAnother) {
    Ref<Object> root = Load(R"(
        <object name="Above" position="5,0,0" rotation="0,0,90">
          <object name="Target" position="3,0,0" scale="2,2,1"/>
        </object>
        <object name="Other" position="1,1,0" rotation="0,0,45">
          <object name="Follower"><ConstraintTransform target="Target" scaleMode="HierarchyScale"/></object>
          <object name="Free" position="1,2,0"><ConstraintTransform/></object>
        </object>)");
    Frames(1);
    Ref<Object> target = root->Find("Target"), follower = root->Find("Follower");
    // Follower and Target hang under parents turned and moved differently, so equal world matrices
    // show that the follower's own parent is reckoned out. Columns 0 to 2 hold the axes with their
    // scale, column 3 the place.
    for (int axis = 0; axis < 4; ++axis)
        EXPECT_LT(glm::distance(follower->ToWorld()[axis], target->ToWorld()[axis]), 0.001f) << axis;
    // Without a target the constraint leaves its object alone.
    EXPECT_EQ(root->Find("Free")->Position(), glm::vec3(1, 2, 0));
}

TEST_F(SceneHelpers, WhatWasShakenStandsWhereItStood) {
    Ref<Object> gauge =
        Load(R"(<object name="Gauge" position="5,3,0"><Wiggle distance="4,4,0"/></object>)")->Find("Gauge");
    Ref<Wiggle> wiggle = gauge->Get<Wiggle>();
    wiggle->SetEnabled(false);
    EXPECT_EQ(gauge->Position(), glm::vec3(5, 3, 0));
    wiggle->SetEnabled(true);
    Frames(20);
    EXPECT_NE(gauge->Position(), glm::vec3(5, 3, 0));
    wiggle->SetEnabled(false);
    // The place is restored on switching off, without a further frame; a shake that kept its last
    // offset would leave the object displaced.
    EXPECT_EQ(gauge->Position(), glm::vec3(5, 3, 0));
}

TEST_F(SceneHelpers, ATouchGoesThroughItsPhases) {
    Load("<iPhoneTouchMouse/>");
    using Events = std::vector<InputEvent>;
    auto at = [](InputEvent::Kind kind, float x) { return InputEvent{.kind = kind, .x = x, .y = 5}; };
    const InputEvent down = at(InputEvent::TOUCH_DOWN, 10), move = at(InputEvent::TOUCH_MOVE, 30),
                     up = at(InputEvent::TOUCH_UP, 30);
    // Each row is one frame, and the phase Cancelled stands for no touch at all. When down and up
    // arrive in one frame, the end is held back, so that the tap is still seen as Began,
    // Stationary and Ended over three frames.
    const std::pair<Events, iPhoneTouch::Phase> frames[] = {
        {{}, iPhoneTouch::Cancelled},  {{down}, iPhoneTouch::Began},     {{}, iPhoneTouch::Stationary},
        {{move}, iPhoneTouch::Moved},  {{}, iPhoneTouch::Stationary},    {{up}, iPhoneTouch::Ended},
        {{}, iPhoneTouch::Cancelled},  {{down, up}, iPhoneTouch::Began},  // a tap within a frame
        {{}, iPhoneTouch::Stationary}, {{}, iPhoneTouch::Ended},
    };
    int frame = 0;
    for (auto& [events, phase] : frames) {
        for (auto& event : events) Input::Add(event);
        Frames(1);
        EXPECT_EQ(iPhoneInput::GetTouch().phase, phase) << "frame " << frame++;
        EXPECT_EQ(iPhoneInput::touchCount(), phase == iPhoneTouch::Cancelled ? 0 : 1);
        // The finger goes from 10 to 30 in the one frame with a move, hence 20.
        EXPECT_EQ(iPhoneInput::GetTouch().deltaPosition.x, phase == iPhoneTouch::Moved ? 20 : 0);
    }
}

TEST_F(SceneHelpers, FramesAreCountedEachSecond) {
    Clock::SetTimeScale(0.5f);
    Ref<Object> root =
        Load(R"(<label name="Frames"/><ShowFrameVersion frameText="Frames" isShowFps="true"/>)");
    Run(2.5f);
    EXPECT_EQ(root->Find("Frames")->Get<Label>()->GetText(), "60 fps");
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(SceneHelpers, APlaceOnTheBoardHasItsPlaceOnTheCanvas) {
    Ref<Object> root = Load(R"(
        <object name="Board" position="0,0,0"><Board/>
          <object name="Camera" position="0,0,-10"><BoardCamera fieldOfView="90"/></object>
        </object>)");
    Frames(1);
    const Canvas& canvas = *root->Get<Canvas>();
    auto place = [&](float x, float y) { return CanvasExtensions::WorldToCanvas(canvas, {x, y, 0}); };
    EXPECT_LT(glm::length(place(0, 0)), 0.01f);
    // At 90 degrees the camera sees as far up as it is away: 10 * tan(45°) = 10, so y = 10 lies on
    // the upper edge, half the canvas height from its middle.
    EXPECT_LT(glm::distance(place(0, 10), {0, canvas.GetObject().Size().y / 2}), 0.01f);
    root->Find("Camera")->SetActive(false);
    // With no active camera there is nothing to project through, and the result is zero instead of
    // an old place.
    EXPECT_EQ(place(0, 10), glm::vec2(0));
}

TEST_F(SceneHelpers, AnUnknownAnimationIsNamedWithItsOwner) {
    Ref<Portrait> portrait = Load("<portrait/>")->FindIn<Portrait>();
    // The portrait was given no skeleton, which is why the log names it null.
    EXPECT_FALSE(AnimationState::SetAnimation(*portrait, 0, "Dance", true));
    EXPECT_TRUE(Logged("Animation not found: Dance, skeletonData name=null"));
}

}  // namespace
