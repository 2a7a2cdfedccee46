/*
 * Tests the tutorial engine alone, on a tutorial of three frames that the fixture builds from
 * plain pieces. Each test sets the options of single frames through FrameAt(), starts the tutorial
 * and moves on by taps, timers or calls. The fixture's told string records the engine's events in
 * order, so that a test can tell a mere stop from a success.
 */
#include "menus/tutorial/engine/LessonDirector.h"

#include "engine/base/Settings.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/effects/Outline.h"
#include "framework/elements/Hierarchy.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"
#include "tests/ui/UiTest.h"

using namespace Quillmark::LessonDirector;

namespace {

/// The engine without its gate: a tutorial of three frames, on plain pieces.
class Director : public UiTest {
protected:
    // The end writes "end " and a success writes the tutorial's index. A tutorial played through
    // therefore leaves "end 77", while one that was stopped leaves "end " alone.
    Director() {
        screen->Add<Canvas>();
        Ref<LessonDirectorEventsSystem> events = screen->Add<LessonDirectorEventsSystem>();
        events->checkTutorialEnd.Add([this] { told += "end "; });
        events->checkTutorialSuccess.Add([this](int index, bool) { told += std::to_string(index); });
        script = screen->Add<LessonDirectorScript>();
        script->uiCanvasTutorial = Object::Make("Canvas_Tutorial", screen);
        script->uiCanvasTutorial->SetAnchors({.min{0, 0}, .max{1, 1}});
        Fill();
    }
    // Also called later by a test that needs a fresh tutorial. The missing pieces and the tutorial
    // itself are created first, as the frames are added to tutorial 0.
    void Fill() {
        script->uiCanvasTutorial->SetActive(true);
        script->GenerateMissingComponents();
        script->CreateTutorial();
        for (int i = 0; i < 3; ++i) script->AddFrame(0);
        script->myTutorials[0]->tutorialIndex = 77;
        script->myTutorials[0]->isReady = script->isValid = true;
    }
    frameClass& FrameAt(int id) { return *script->myTutorials[0]->myFrames[id]; }

    Ref<Object> screen = Object::Make("Screen");
    Ref<LessonDirectorScript> script;
    std::string told;
};

// Frames 0 and 2 have a timer. Going back from the first frame or on to a frame 3 that does not
// exist changes nothing. The tap leads to frame 1, and two seconds later it must still be frame 1:
// the timer of the frame that was left must not strike as well. Frame 2 then ends by its timer
// alone.
TEST_F(Director, AFrameEndsByATouchOrItsTimerButNotByBoth) {
    FrameAt(0).useTimer = FrameAt(2).useTimer = true;
    tutorial::Start(0, false);
    frame::Prev();
    frame::Goto(3);
    EXPECT_EQ(tutorial::Now().frameId, 0);
    Tap("EmptyBackgroundUI");
    Seconds(2);
    EXPECT_EQ(tutorial::Now().frameId, 1);
    Tap("EmptyBackgroundUI");
    Seconds(2);
    EXPECT_EQ(told, "end 77");
    EXPECT_FALSE(IsShown("DarkBackgroundUI"));
}

// The template's controller starts the tutorial without a call from the test, and the buttons
// reach the engine by the names in their click attributes. Switch stops a running tutorial, which
// counts as an end but not as a success.
TEST_F(Director, AControllerStartsByItselfAndItsButtonsLeadThroughTheFrames) {
    SceneTexts::Add("templates/Lesson", {"Lesson.xml", R"xml(<template at="fill">
        <LessonDirectorController StartOnPlay="true"/>
        <use kit="GoldButton" name="Next" click="NextFrame"/>
        <use kit="GoldButton" name="Back" click="PreviousFrame"/>
        <use kit="GoldButton" name="Last" click="GotoFrame(2)"/>
        <use kit="GoldButton" name="Switch" click="ToggleTutorial(0)"/></template>)xml"});
    Templates::Make("Lesson", screen);
    Frames(2);
    struct {
        const char* button;
        int frame;  // -1: it has stopped
    } const steps[] = {{"Next", 1}, {"Back", 0}, {"Last", 2}, {"Switch", -1}};
    for (auto& step : steps) {
        Get<Button>(step.button)->Click();
        Frames(2);
        EXPECT_EQ(tutorial::Now().isPlaying ? tutorial::Now().frameId : -1, step.frame) << step.button;
    }
    EXPECT_EQ(told, "end ");
}

// Frame 1 is stored as the last one, so the tutorial starts there and two steps on are enough to
// finish it. AssignData() has to come after the stored value and before the start.
TEST_F(Director, SavedProgressResumesAndEndsWithSuccess) {
    script->save_progress = true;
    Frames();
    Settings::SetInt("tutorial_lastFrame_0", 1);
    data::AssignData();
    tutorial::Start(0, true);
    EXPECT_EQ(tutorial::Now().frameId, 1);
    EXPECT_EQ(Settings::GetInt("data_tutorialsInProgress"), 1);
    frame::Next();
    frame::Next();
    EXPECT_EQ(told, "end 77");
    EXPECT_EQ(Settings::GetInt("tutorial_lastFrame_0"), 2);
    EXPECT_EQ(Settings::GetInt("data_tutorialsCompleted"), 1);

    Fill();
    data::Reset();
    // Neither value is expected to be negative, so a sum of zero means that both were reset.
    EXPECT_EQ(Settings::GetInt("tutorial_isComplete_0") + Settings::GetInt("data_tutorialsCompleted"), 0);
}

// After 0.2 seconds the icon is still on its way and about half visible. Leaving the frame at that
// moment must put it at its place and make it opaque, not freeze it halfway.
TEST_F(Director, EffectsReachTheirEndWhenTheFrameIsLeft) {
    FrameAt(0).useIcon = FrameAt(0).icon_flyIn = FrameAt(0).icon_fadeIn = true;
    Frames();
    Ref<Image> icon = screen->Find("Icon UI")->Get<Image>();
    // Taken before the start, because the flight moves the icon away from here.
    glm::vec3 place = icon->GetObject().WorldPosition();
    tutorial::Start(0, false);
    Seconds(0.2f);
    EXPECT_LT(icon->GetObject().WorldPosition().x, 0);
    EXPECT_NEAR(icon->Alpha(), 0.5f, 0.1f);
    frame::Next();
    Frames(2);
    EXPECT_NEAR(glm::distance(icon->GetObject().WorldPosition(), place), 0, 0.1f);
    EXPECT_EQ(icon->Alpha(), 1);
}

// Following the target in every frame must not hold the floating arrow still. When the frame is
// left, the outline is taken off the target and the arrow is hidden.
TEST_F(Director, AnOutlineAndAFloatingArrowLastAsLongAsTheirFrame) {
    Ref<Object> target = Object::Make("Target", screen);
    target->Add<Image>();
    frameClass& first = FrameAt(0);
    first.targetItem.emplace(target, target);
    first.target_outline = first.useArrow = first.arrow_useFloatingEffect = first.useAudio = true;
    first.arrow_pointDirection = arrow_pointing_direction::Top;
    first.audioClip = "CLICK";
    Frames();
    tutorial::Start(0, false);
    Frames(2);
    EXPECT_TRUE(target->Get<Outline>());
    Ref<Object> arrow = screen->Find("Arrow UI");
    float before = arrow->WorldPosition().y;
    Seconds(0.2f);
    EXPECT_TRUE(script->ChangePostion());  // as the gate does in every frame
    EXPECT_NE(arrow->WorldPosition().y, before);
    frame::Next();
    Frames(2);
    EXPECT_FALSE(target->Get<Outline>());
    EXPECT_FALSE(arrow->ActiveSelf());
}

// Two buttons share a row of 300, so each is 150 wide. When the target is lifted out, its
// neighbour must not spread over the free space, and the target must keep the 150 of the layout
// instead of the 90 it was declared with.
TEST_F(Director, TheNeighboursOfALiftedButtonStayWhereTheyAre) {
    SceneTexts::Add("templates/Row", {"Row.xml", R"xml(<template at="center" size="300,50">
        <horizontalLayout at="fill" controlWidth="true" expandWidth="true">
          <use kit="BlueButton" name="Beside" size="90,44"/>
          <use kit="GoldButton" name="Target" size="90,44"/></horizontalLayout></template>)xml"});
    Ref<Object> row = Templates::Make("Row", screen);
    Frames(2);
    Ref<Object> target = row->Find("Target");
    FrameAt(0).targetItem.emplace(target, target);
    tutorial::Start(0, false);
    Frames(2);
    EXPECT_NE(target->Parent(), row);
    EXPECT_EQ(row->Find("Beside")->Size().x, 150);
    EXPECT_TRUE(script->ChangePostion());
    EXPECT_EQ(target->Size().x, 150);
}

// Without its text frame 0 has nothing left, so the start goes straight on to frame 1 and leaves a
// note in the log.
TEST_F(Director, AFrameWithNothingToShowIsPassed) {
    FrameAt(0).useText = false;
    tutorial::Start(0, false);
    EXPECT_EQ(tutorial::Now().frameId, 1);
    EXPECT_NE(log.at(0).find("Empty Target"), std::string::npos);
    log.clear();
}

// The popup is asked for a presentation that cannot be shown. It must close by itself and still
// call its opener back, or the opener would wait for ever.
TEST_F(UiTest, AMissingPresentationClosesItsPopupAndItsOpenerGoesOn) {
    bool hasGoneOn = false;
    SSSceneManager::PopUp("ZiVuriPopup_TutorialStory", List{"UIFX_map_open_1", Value()}, {},
                          [&](SSController&) { hasGoneOn = true; });
    Seconds(2);
    EXPECT_TRUE(hasGoneOn);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_TutorialStory"));
    EXPECT_NE(log.back().find("DrawTutorialStory() #2"), std::string::npos);
    log.clear();
}

}  // namespace
