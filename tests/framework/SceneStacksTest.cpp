/*
 * Opens and closes scenes through the scene manager and compares the stacks with short texts.
 * Screens form one stack and popups another, and popups stand on layers with shields below the
 * cover. The helpers that open a scene run a second afterwards, so its motion is over; tests about
 * overlapping requests call the manager directly and leave out that pause. Later tests read draw
 * orders, shields and darkened frames, since a right stack alone does not show that the picture
 * was right in between.
 */
#include <set>

#include "engine/objects/Frame.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/ScreenCamera.h"
#include "engine/screen/input/Input.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SceneLayers.h"
#include "framework/scenes/SceneMotions.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/settings/PlayerPrefManager.h"
#include "tests/framework/DarkFrames.h"
#include "tests/framework/ScenesUnderTest.h"

namespace {

/// Which scenes stand where after opens and closes.
class SceneStacksTest : public ScenesUnderTest {
protected:
    SceneStacksTest() {
        for (auto name : {"Home", "Second", "A", "B", "C", "P", "Q", "R"})
            Scene(name, "<SSuGUIScaleAnimation/>");
        Scene("Kept", "", "cache='true'");
        m_manager->m_FirstSceneName = "Home";
        Run(2);
    }
    void Add(const std::string& name) {
        SSSceneManager::AddScreen(name);
        Run(1);
    }
    void PopUp(const std::string& name, const Value& data = {}, Ref<SSController> parent = {}) {
        SSSceneManager::PopUp(name, data, {}, {}, parent);
        Run(1);
    }
    /// The shown stack from the bottom to the top, and the popups: "Home A|P Q".
    std::string Stacks() {
        std::string text;
        for (auto& name : m_manager->stacks->Current()) text += (text.empty() ? "" : " ") + name;
        std::string separator = "|";
        // The first popup is preceded by the bar and the others by a space, so without popups the
        // bar is missing altogether: "Home A".
        for (auto& name : m_manager->stacks->PopUps()) text += std::exchange(separator, " ") + name;
        return text;
    }
    static bool IsLoaded(const std::string& name) {
        return static_cast<bool>(SSSceneManager::GetController(name));
    }
    void PressBack() {
        Input::Add({.kind = InputEvent::KEY_DOWN, .key = Key::BACK});
        Run(1);
    }
};

TEST_F(SceneStacksTest, ClosesTakeTheTopOrWhoIsNamed) {
    Add("A");
    Add("B");
    Add("C");
    PopUp("P");
    PopUp("Q");
    PopUp("R");
    EXPECT_EQ(Stacks(), "Home A B C|P Q R");
    struct Case {
        std::function<void()> act;
        const char* stacks;
    };
    int called = 0;
    auto count = [&] { ++called; };
    const Case cases[] = {
        {[&] { SSSceneManager::Close(false, count); }, "Home A B C|P Q"},
        {[&] { SSSceneManager::CheckSceneClose("P", true, count); }, "Home A B C|Q"},
        {[&] { SSSceneManager::CheckSceneClose("B", true, count); },
         "Home A B C|Q"},  // not shown: only calls back
        {[&] { SSSceneManager::CheckSceneClose("C", true, count); }, "Home A B|Q"},
        {[&] { SSSceneManager::BackToScreenTop(""); }, "Home"},
        {[&] { SSSceneManager::Close(false, count); }, "Home"},  // the last one stays; nobody is called
    };
    for (const Case& c : cases) {
        c.act();
        Run(1);
        EXPECT_EQ(Stacks(), c.stacks);
    }
    // The first four cases call back; BackToScreenTop was given nothing to call, and the last
    // close finds only the base screen.
    EXPECT_EQ(called, 4);
}

TEST_F(SceneStacksTest, AScreenBelowComesBackInPlaceOfBeingOpened) {
    Add("A");
    Add("B");
    PopUp("P");
    std::string back;
    // A lies in the stack already, so B and P above it are closed and A is shown again; a second A
    // on top would read "Home A B A".
    SSSceneManager::Screen("A", {}, [&](SSController& scene) { back = scene.GetObject().Name(); });
    Run(1);
    EXPECT_EQ(Stacks(), "Home A");
    EXPECT_EQ(back, "A");
}

TEST_F(SceneStacksTest, AnAddedScreenThatLiesBelowComesBackAndTheNextStandsOnIt) {
    Add("A");
    Add("B");
    Add("C");
    PopUp("P");
    // Both requests are made before a frame passes: the way back to A first has to close B, C and
    // P, and B then opens anew on A.
    SSSceneManager::AddScreen("A");
    SSSceneManager::AddScreen("B");  // it was open, too
    Run(2);
    EXPECT_EQ(Stacks(), "Home A B");
    EXPECT_TRUE(SSSceneManager::IsSceneActive("B"));
    EXPECT_FALSE(SSSceneManager::CheckSceneWaitKey());
}

TEST_F(SceneStacksTest, AKeptBaseScreenKeepsWhatStandsOnIt) {
    SSSceneManager::Screen("Kept");
    Run(1);
    Add("A");
    SSSceneManager::Screen("Home");
    Run(1);
    // The screen above Kept is set aside together with it, as Kept is cached.
    EXPECT_EQ(Stacks(), "Home");
    SSSceneManager::Screen("Kept");
    Run(1);
    EXPECT_EQ(Stacks(), "Kept A");
    EXPECT_TRUE(SSSceneManager::IsSceneActive("A"));
    EXPECT_FALSE(SSSceneManager::IsSceneActive("Kept"));
    EXPECT_FALSE(SSSceneManager::GetController("A")->CheckSceneWaitKey());  // its input is alive
    EXPECT_FALSE(IsLoaded("Home"));
}

TEST_F(SceneStacksTest, AScreenThatWasAddedAndThenABaseCanBeAddedAgain) {
    Add("A");
    SSSceneManager::Close();
    Run(1);
    // A is still loaded as an added screen when it becomes the base, and later has to change back.
    // Marks left from either part must not keep it out of the last stack.
    SSSceneManager::Screen("A");
    Run(1);
    Add("B");
    SSSceneManager::Screen("Home");
    Run(1);
    Add("B");
    Add("A");
    EXPECT_EQ(Stacks(), "Home B A");
}

TEST_F(SceneStacksTest, ClosedScenesGoUnlessSomebodyKeepsThem) {
    Add("A");
    Ref<SSController> a = SSSceneManager::GetController("A");
    PopUp("P");
    // Giving A as parent ties Q's life to it: closing Q only hides it, and it is destroyed along
    // with A.
    PopUp("Q", {}, a);
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::Close();
    Run(1);
    EXPECT_FALSE(IsLoaded("P"));
    EXPECT_TRUE(IsLoaded("Q"));  // goes with its parent
    EXPECT_TRUE(IsLoaded("A"));  // added screens are kept
    SSSceneManager::DestroyInactiveScenes({"Home"});
    Run(0.1f);
    EXPECT_FALSE(IsLoaded("A") || IsLoaded("Q"));
    EXPECT_TRUE(IsLoaded("Home"));
}

TEST_F(SceneStacksTest, APopupThatClosesCanBeOpenedAtOnce) {
    PopUp("P", 1);
    Value answer;
    SSSceneManager::GetController("P")->m_paramRetData = 5;
    SSSceneManager::GetController("P")->OnDeactive = [&](SSController& scene) {
        answer = scene.m_paramRetData;
    };
    // P is still open, so the new request waits until the close below has finished. The answer 5
    // has to reach OnDeactive before the scene is used again.
    SSSceneManager::PopUp("P", 2);
    SSSceneManager::CheckSceneClose("P");
    Run(1);
    EXPECT_EQ(Stacks(), "Home|P");
    EXPECT_EQ(answer.As<int>(), 5);
    Heard();
    // For a popup that is open, CheckPopUp hands over new data at once, so no frame is run before
    // the check.
    SSSceneManager::CheckPopUp("P", 3);
    EXPECT_EQ(Heard(), "P.OnSet(int 3)");
}

TEST_F(SceneStacksTest, APopupReopensWhoeverElseOpensMeanwhile) {
    PopUp("P", 1);
    SSSceneManager::PopUp("Q");
    SSSceneManager::PopUp("P", 2);  // waits for Q, then for its own close
    // P closes below Q and returns above it, so the order turns from P Q into Q P.
    SSSceneManager::CheckSceneClose("P");
    Run(1);
    EXPECT_EQ(Stacks(), "Home|Q P");
    EXPECT_EQ(m_given["P"].As<int>(), 2);
}

TEST_F(SceneStacksTest, TheBackKeyMeansTheTopScene) {
    Add("A");
    PopUp("P");
    PressBack();
    EXPECT_EQ(Stacks(), "Home A");
    // While a wait is entered for A, the back key does nothing; the waiter's overlay blocks it in
    // the same way.
    SSSceneManager::AddWaitSceneCoroutine("A");
    PressBack();
    EXPECT_EQ(Stacks(), "Home A");
    SSSceneManager::RemoveWaitSceneCoroutine("A");
    UIWaiter::ShowWaiter(true, "a request");
    PressBack();
    EXPECT_EQ(Stacks(), "Home A");
    UIWaiter::HideWaiter();
    // With the one from PressBack this makes three presses in a single frame. A closes, and Home
    // stays as the last screen.
    Input::Add({.kind = InputEvent::KEY_DOWN, .key = Key::BACK});
    Input::Add({.kind = InputEvent::KEY_DOWN, .key = Key::BACK});
    PressBack();
    EXPECT_EQ(Stacks(), "Home");
}

TEST_F(SceneStacksTest, TheBackKeyLeadsHomeFromAnyLoneScreen) {
    struct Case {
        const char *from, *to;
    };
    const Case cases[] = {
        {"ZiVuriScreen_Shop", "ZiVuriScreen02"},
        {"ZiVuriPopup_HeroBook", "ZiVuriScreen_HeroList"},
        {"ZiVuriScreen_Arena_ExploreStage", "ZiVuriScreen_Arena_DefenseLobby"},
        {"ZiVuriScreen_Arena_Lobby", "ZiVuriScreen_Area"},
    };
    for (const Case& c : cases) {
        Scene(c.from);
        Scene(c.to);
        SSSceneManager::Screen(c.from);
        Run(1);
        int empty = 0;  // frames in which no screen is seen
        // Adds 1 for a frame in which neither screen is active, so a gap of even one frame between
        // the two is noticed.
        Frame::Set(Frame::DRAW, [&] {
            empty += !SSSceneManager::IsSceneActive(c.from) && !SSSceneManager::IsSceneActive(c.to);
        });
        PressBack();
        // The hook holds references to locals of this round, so it has to go before they do.
        Frame::Set(Frame::DRAW, {});
        EXPECT_EQ(Stacks(), c.to) << c.from;
        EXPECT_EQ(empty, 0) << c.from;
    }
}

TEST_F(SceneStacksTest, PopupsStandOnShieldsOfTheirOwn) {
    auto order = [](const std::string& scene) {
        return SSSceneManager::GetController(scene)->GetObject().Get<Canvas>()->Order();
    };
    Add("A");
    PopUp("P");
    PopUp("Q");
    EXPECT_EQ(order("A"), 32);  // 30 and the screens below it, and 1
    // Here a popup goes 100 above the highest one standing, from 101 up; shield 0 belongs to P and
    // shield 1 to Q.
    EXPECT_EQ(order("P"), 101);
    EXPECT_EQ(order("Q"), 201);
    EXPECT_TRUE(m_manager->shields->IsShieldActive(0) && m_manager->shields->IsShieldActive(1));
    SSSceneManager::CheckSceneClose("P");
    Run(1);
    SSSceneManager::ShieldOn("P");  // too late
    EXPECT_FALSE(m_manager->shields->IsShieldActive(0));
    PopUp("R");
    EXPECT_EQ(order("R"), 301);  // above Q, whose shield is still on
    SSSceneManager::CloseAllPopUp();
    // Shields go at once, before another frame runs, and the next popup starts from the lowest
    // layer again.
    for (int level : {0, 1, 2}) EXPECT_FALSE(m_manager->shields->IsShieldActive(level));
    PopUp("P");
    EXPECT_EQ(order("P"), 101);
}

TEST_F(SceneStacksTest, PopupsThatReplaceEachOtherDoNotClimbOverTheCover) {
    auto layer = [](const std::string& scene) {
        return SSSceneManager::GetController(scene)->GetObject().Get<Canvas>()->Order() /
               SceneLayers::DEPTH_DISTANCE;
    };
    PopUp("R");
    PopUp("P");
    for (int i = 0; i < 20; ++i) {
        // P is open in even rounds and Q follows; in odd rounds it is the other way round. If each
        // newcomer simply went above the last, twenty rounds would climb twenty layers.
        const char *open = i % 2 ? "Q" : "P", *next = i % 2 ? "P" : "Q";
        SSSceneManager::PopUp(next);
        SSSceneManager::CheckSceneClose(open);
        Run(1);
        ASSERT_EQ(Stacks(), std::string("Home|R ") + next);
        EXPECT_LT(layer("R"), layer(next));
        EXPECT_LE(layer(next), InputShields::MOTION);
        // The shield of a popup on layer n has level n - 1, so just the two shields of R and the
        // open popup may be on.
        for (int level = 0; level < InputShields::MOTION; ++level)
            EXPECT_EQ(m_manager->shields->IsShieldActive(level),
                      level + 1 == layer("R") || level + 1 == layer(next));
    }
}

TEST_F(SceneStacksTest, TheMenuStaysBetweenScreensAndPopups) {
    Scene("Menu");
    SSSceneManager::LoadMenu("Menu");
    Run(1);
    // 81 lies above the screens, which start just over 30, and below the first popup at 101.
    EXPECT_EQ(SSSceneManager::GetMenu()->Get<Canvas>()->Order(), 81);
    SSSceneManager::Screen("Second");
    Run(1);
    EXPECT_TRUE(SSSceneManager::CheckActiveMenu());
    EXPECT_EQ(Stacks(), "Second");
    SSSceneManager::HideMenu();
    EXPECT_FALSE(SSSceneManager::CheckActiveMenu());
    SSSceneManager::ShowMenu();
    EXPECT_TRUE(SSSceneManager::IsSceneActive("Menu"));
}

TEST_F(SceneStacksTest, TheMusicBeforeIsRemembered) {
    struct Case {
        const char* name;
        bool isSaved;
        int sound;
        const char *plays, *before;
    };
    // The rows share the remembered name. It changes when saving is asked for, sound is on and the
    // name is a real track: row 2 does not save, bgm_empty and the empty name do not count, and
    // with sound off nothing plays.
    const Case cases[] = {
        {"bgm_fe", true, 1, "bgm_fe", "bgm_fe"},       {"bgm_title", false, 1, "bgm_title", "bgm_fe"},
        {"bgm_empty", true, 1, "bgm_empty", "bgm_fe"}, {"", true, 1, "", "bgm_fe"},
        {"bgm_title", true, 0, "", "bgm_fe"},          {"bgm_title", true, 1, "bgm_title", "bgm_title"},
    };
    for (const Case& c : cases) {
        PlayerPrefManager::Setting_Sound = c.sound;
        EXPECT_EQ(SSSceneManager::Audio_PlayMusic(c.name, c.isSaved), c.plays);
        EXPECT_EQ(m_manager->m_beforeBgmName, c.before);
    }
}

/// Opens it in the middle of a frame to come, as replies and routines do.
Routine PopUpLater(std::string popup, int frames) {
    // The name is taken by value because the coroutine runs on after its caller's argument is
    // gone.
    for (int i = 0; i < frames; ++i) co_await NextFrame();
    SSSceneManager::PopUp(popup);
}

TEST_F(SceneStacksTest, NothingFlashesWhenPopupsFollowEachOther) {
    for (auto name : {"ZiVuriPopup_HeroExpansionMenu", "OpTypedPopup"}) Scene(name);
    DarkFrames dark;
    // Six frames give six signs, # for a dark one and . for a light one. The second that follows
    // lets everything settle, and its frames are taken and dropped so that the next case starts
    // empty.
    auto check = [&](const char* expected) {
        Frames(6);
        EXPECT_EQ(dark.Take(), expected);
        Run(1);
        dark.Take();
    };
    m_manager->StartRoutine(PopUpLater("ZiVuriPopup_HeroExpansionMenu", 1));  // darkens nothing
    check("......");
    SSSceneManager::Close();
    check("......");
    SSSceneManager::PopUp("P");
    check("######");
    SSSceneManager::Close(false, [] { SSSceneManager::PopUp("Q"); });
    check("######");
    SSSceneManager::PopUp("Q");
    SSSceneManager::CheckSceneClose("Q");
    check("######");
    SSSceneManager::Close();
    // Two frames pass between the close and the next request, and even this gap must not flash.
    m_manager->StartRoutine(PopUpLater("P", 2));
    check("######");
    SSSceneManager::PopUp("R");
    Run(1);
    dark.Take();
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::PopUp("P");
    check("######");
    SSSceneManager::PopUp("OpTypedPopup");
    // The second request waits for the first to close, so one Close brings the popup back and
    // another is needed to end it.
    SSSceneManager::PopUp("OpTypedPopup");
    SSSceneManager::CheckSceneClose("P");
    Run(1);
    dark.Take();
    SSSceneManager::Close();
    check("######");
    SSSceneManager::Close();
    // Nothing follows now: the dark is held for two frames and then given up.
    check("##....");
    // The shield is switched off as the popup gets its data, before a frame could show it.
    m_onSet = [](SSController& scene) { SSSceneManager::ShieldOff(scene.GetObject().Name()); };
    SSSceneManager::PopUp("R");
    check("......");
}

TEST_F(SceneStacksTest, NoShieldOutlivesItsPopupWhenOthersComeDownMeanwhile) {
    PopUp("R");
    PopUp("P");
    // Here PopUp runs a second before the old popup closes, so the newcomer stands above it and
    // the layers climb until the highest shield below the cover is on. The assertion keeps the
    // loop finite.
    for (int i = 0; !m_manager->shields->IsShieldActive(InputShields::MOTION - 1); ++i) {
        ASSERT_LT(i, InputShields::MOTION);
        const char *open = i % 2 ? "Q" : "P", *next = i % 2 ? "P" : "Q";
        PopUp(next);
        SSSceneManager::CheckSceneClose(open);
        Run(1);
    }
    SSSceneManager::CheckSceneClose("R");
    SSSceneManager::PopUp("A");
    Run(1);
    std::set<std::string> on;
    for (Object* shield : m_manager->GetObject().Find("Shields")->Children())
        if (shield->ActiveSelf()) on.insert(shield->Name());
    // R is gone; the popup left from the loop and A need two shields, the lowest ones, whatever
    // heights were used before.
    EXPECT_EQ(on, (std::set<std::string>{"Shield_00", "Shield_01"}));
}

TEST_F(SceneStacksTest, CamerasAndCanvasesKeepTheirOrderOnALayer) {
    Scene("Many",
          "<object><ScreenCamera depth='5'/></object><object><ScreenCamera depth='1' clear='color'/></object>"
          "<object><Canvas order='7'/></object><object><Canvas order='-1'/></object>");
    Ref<Object> root = Scenes::Load("Many");
    auto cameras = root->FindAllIn<ScreenCamera>();
    auto canvases = root->FindAllIn<Canvas>();
    SceneLayers::SetLayer(*root, 0.31f);
    // Layer 0.31 becomes a base of 31, and the ranks follow the old order: the camera of depth 1
    // gets 32 and that of depth 5 gets 33.
    EXPECT_EQ(cameras[0]->Depth(), 33);
    EXPECT_EQ(cameras[1]->Depth(), 32);
    // Clearing colour on an upper layer would wipe what lies below, so this camera clears depth
    // alone until it is back on layer 0.
    EXPECT_EQ(cameras[1]->ClearMode(), ScreenCamera::Clear::DEPTH);
    EXPECT_EQ(canvases[0]->Order(), 32);
    EXPECT_EQ(canvases[1]->Order(), 33);
    // A negative order is left as it is, which keeps that canvas behind the others.
    EXPECT_EQ(canvases[2]->Order(), -1);
    SceneLayers::SetLayer(*root, 0);
    EXPECT_EQ(cameras[1]->ClearMode(), ScreenCamera::Clear::COLOR);
}

TEST_F(SceneStacksTest, OnlyScenesThatAreOpenedGetTheCover) {
    Scene("Aside", "<SSuGUIHorizontalSlideAnimation/>");
    Ref<Object> cover = m_manager->GetObject().Find("Shield_20");
    Ref<Object> aside = Scenes::Load("Aside");
    EXPECT_FALSE(cover->ActiveSelf());
    aside->DestroyNow();
    SSSceneManager::AddScreen("Aside");
    Frames(2);
    EXPECT_TRUE(cover->ActiveSelf());
    Run(1);
    EXPECT_FALSE(cover->ActiveSelf());
}

TEST_F(SceneStacksTest, TwoFadesKeepTheCoverOpaque) {
    Ref<SceneMotions> cover = m_manager->motions;
    ASSERT_TRUE(cover->HasCover());
    Ref<Object> shield = m_manager->GetObject().Find("Shield_20");
    EXPECT_FALSE(shield->ActiveSelf());
    auto alpha = [&] { return shield->FindIn<Graphic>()->Alpha(); };
    cover->AddMotionFade("A");
    cover->AddMotionFade("B");
    // With two fades at work neither can thin the cover, or the scenes changing beneath would show
    // through; 0.5 counts once B is alone.
    cover->ColorMotionFade(0.5f);
    EXPECT_EQ(alpha(), 1);
    cover->RemoveMotionFade("A");
    cover->ColorMotionFade(0.5f);
    EXPECT_EQ(alpha(), 0.5f);
    cover->RemoveMotionFade("B");
    EXPECT_FALSE(shield->ActiveSelf());
}

}  // namespace
