/*
 * Measures how opened scenes move into sight, with time driven by Frames and Run. One table
 * samples each motion soon after opening and again at rest. The other tests compare when a scene
 * starts to take input with when the cover over it is gone, and check that an animator waits for
 * its scene's motion. These set a first scene and let it open beforehand, so that the cover
 * exists.
 */
#include "engine/base/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/motions/SSMotion.h"
#include "tests/framework/ScenesUnderTest.h"

namespace {

/// How scenes come into sight.
class Motions : public ScenesUnderTest {
protected:
    Ref<Object> Body(const std::string& scene) {
        return SSSceneManager::GetController(scene)->GetObject().Find("Body");
    }
    /// Seconds from opening a scene until it takes input.
    double SecondsToOpen(const std::string& scene) {
        double start = Clock::RealTime();
        SSSceneManager::AddScreen(scene);
        // The controller is missing until the scene has loaded, so it is asked for anew in each
        // round before its flag is read.
        while (!SSSceneManager::GetController(scene) || !SSSceneManager::GetController(scene)->IsAnimEnded)
            Frames(1);
        return Clock::RealTime() - start;
    }
};

TEST_F(Motions, EachBeginsOutOfSightAndEndsInPlace) {
    struct Case {
        const char* motion;
        float passed;  // seconds
        glm::vec2 offset;
        float scale, alpha;
    };
    constexpr char CLIP[] =
        "<CanvasGroup/><SSAnimation><showClip length='0.4'><track property='alpha' keys='0:0 "
        "0.4:1'/></showClip>"
        "</SSAnimation>";
    // The offsets follow from the share of the way that has passed: 0.125 seconds into the slide
    // from the top, 320 of 640 are left. The scale is past 1 at 0.175 seconds because it
    // overshoots before it settles, and the clip's alpha is at 0.2 / 0.4 = 0.5.
    const Case cases[] = {
        {"<SSuGUIVerticalSlideAnimation/>", 0, {0, -640}, 1, 1},
        {"<SSuGUIVerticalSlideAnimation direction='from_top'/>", 0.125f, {0, 320}, 1, 1},
        {"<SSuGUIMotionFade/>", 0, {1138 * 4 / 3.f, 0}, 1, 1},  // there is no cover yet
        {"<SSuGUIScaleAnimation/>", 0, {0, 0}, 0, 1},
        {"<SSuGUIScaleAnimation/>", 0.175f, {0, 0}, 1.15f, 1},
        {CLIP, 0, {0, 0}, 1, 0},
        {CLIP, 0.2f, {0, 0}, 1, 0.5f},
    };
    Clock::SetTimeScale(0);  // they move all the same
    int number = 0;
    for (const Case& c : cases) {
        std::string name = "Popup" + std::to_string(++number);
        Scene(name, c.motion);
        SSSceneManager::PopUp(name);
        Frames(1);
        Ref<Object> body = Body(name);
        ASSERT_TRUE(body) << c.motion;
        Run(c.passed);
        auto alpha = [&] { return body->Get<CanvasGroup>() ? body->Get<CanvasGroup>()->Alpha() : 1; };
        EXPECT_NEAR(glm::distance(body->GetAnchors().offset, c.offset), 0, 50) << c.motion;
        EXPECT_NEAR(body->Scale().x, c.scale, 0.1f) << c.motion;
        EXPECT_NEAR(alpha(), c.alpha, 0.1f) << c.motion;
        Run(1);
        // At rest the values must be exact, or a scene would stay slightly off its place.
        EXPECT_EQ(body->GetAnchors().offset, glm::vec2(0)) << c.motion;
        EXPECT_EQ(body->Scale(), glm::vec3(1)) << c.motion;
        EXPECT_EQ(alpha(), 1) << c.motion;
        SSSceneManager::CheckSceneClose(name);
        Run(1);
    }
}

TEST_F(Motions, AScreenTakesInputWhileTheCoverStillFades) {
    Scene("Home");
    m_manager->m_FirstSceneName = "Home";
    Run(1);
    Ref<Object> cover = m_manager->GetObject().Find("Shield_20");
    struct Case {
        const char *name, *motion;
        double covered;  // seconds
    };
    for (const Case& c : {Case{"Slide", "<SSuGUIHorizontalSlideAnimation/>", 0.5},
                          Case{"Fade", "<SSuGUIMotionFade/>", 0.6}}) {
        Scene(c.name, c.motion);
        double start = Clock::RealTime();
        EXPECT_NEAR(SecondsToOpen(c.name), 0.15, 0.06) << c.name;
        while (cover->ActiveSelf()) Frames(1);
        // Counted from before the opening, so the slide's cover may go between 0.49 and 0.61
        // seconds, well after input began at about 0.15.
        EXPECT_NEAR(Clock::RealTime() - start, c.covered + 0.05, 0.06) << c.name;
    }
}

TEST_F(Motions, PartsThatMoveIntoPlaceAreWaitedForHoweverLongAFrameTakes) {
    Scene("Home");
    m_manager->m_FirstSceneName = "Home";
    Run(1);
    Scene(
        "Moving",
        "<SSuGUIHorizontalSlideAnimation moveAnimator='Bar'/><object name='Bar'><Animator controller='Unit'/>"
        "</object>");
    // With 0 the frames are ordinary; with 0.7 one frame takes longer than the whole motion, and
    // the animator must still be switched on afterwards.
    for (double longFrame : {0., 0.7}) {
        SSSceneManager::AddScreen("Moving");
        Frames(4);
        Ref<Animator> bar = Body("Moving")->Find("Bar")->Get<Animator>();
        EXPECT_FALSE(bar->IsEnabled());
        Clock::Advance(longFrame);
        Frames(12);
        EXPECT_TRUE(bar->IsEnabled()) << longFrame;
        Run(1);
        EXPECT_TRUE(SSSceneManager::GetController("Moving")->IsAnimEnded);
        SSSceneManager::Close();
        Run(1);
    }
}

}  // namespace
