/*
 * Drives the scene manager through waits that end late, out of order or not at all, and checks
 * that the player gets control back. Tests ask for scenes, covers or spinners, let time pass with
 * Run and then look at what is still shown or blocked. Many checks come in pairs, one shortly
 * before a limit and one after it, so that a limit that is too short fails as well as one that is
 * missing. One test instead sends a repeatable random mix of requests and compares the manager's
 * stacks, shields and scene objects once everything is quiet.
 */
#include <random>
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/UtilEventManager.h"
#include "framework/motions/SSMotion.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/scenes/SceneStore.h"
#include "tests/framework/ScenesUnderTest.h"

namespace {

/// Whatever never comes, the player can go on after a while.
class SceneWaits : public ScenesUnderTest {
protected:
    SceneWaits() {
        Scene("Home");
        Scene("Popup");
        Scene("Loading");
        m_manager->m_LoadingSceneName = "Loading";
        m_manager->m_FirstSceneName = "Home";
        // Gives Home time to open as the first scene; Heard then throws away the notes of that
        // start, so a test finds only the hooks it has caused itself.
        Run(2);
        Heard();
    }
    // Wait keys and busy marks are kept apart, and either one alone holds the player up, so both
    // must be gone.
    bool IsBlocked() { return SSSceneManager::CheckSceneWaitKey() || m_manager->marks->m_IsBusy(); }
};

TEST_F(SceneWaits, AMissingSceneLeavesEverythingAsItWas) {
    int answers = 0;
    // Adds 1 only if the popup brings no result, so the 1 expected below means answered exactly
    // once, and with nothing.
    SSSceneManager::PopUp("Nowhere", {}, {},
                          [&](SSController& popup) { answers += popup.m_paramRetData.IsNone(); });
    SSSceneManager::AddScreen("Nowhere");
    SSSceneManager::Screen("Nowhere");
    Run(1);
    EXPECT_TRUE(Logged("there is no scene file scenes/Nowhere"));
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(IsBlocked());
    EXPECT_FALSE(m_manager->shields->IsShieldActive(0));
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "Home");
    EXPECT_TRUE(SSSceneManager::IsSceneActive("Home"));
    // Home must not notice the failed requests at all, not even by losing and regaining its focus.
    EXPECT_EQ(Heard(), "");

    // A real popup still opens afterwards, so the failed requests have left nothing behind that
    // would hold up the next one.
    SSSceneManager::PopUp("Popup");
    Run(1);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "Popup");
}

TEST_F(SceneWaits, AMarkThatNobodyReleasesExpires) {
    // The mark holds back the popup asked for after it: still closed after 5.9 s, open by 6.9 s,
    // so the mark's limit lies between the two.
    m_manager->marks->AddBusySceneCoroutine("Lost");
    SSSceneManager::PopUp("Popup");
    Run(5.9f);
    EXPECT_FALSE(SSSceneManager::IsSceneActive("Popup"));
    Run(1);
    EXPECT_TRUE(SSSceneManager::IsSceneActive("Popup"));
    Run(2);
    EXPECT_FALSE(m_manager->marks->m_IsBusy());

    // A wait key holds back a close in the same way but for longer: Popup is still there after 9 s
    // and gone by 11 s.
    SSSceneManager::AddWaitSceneCoroutine("Home");
    SSSceneManager::CheckSceneClose("Popup");
    Run(9);
    EXPECT_TRUE(SSSceneManager::IsSceneActive("Popup"));
    Run(2);
    EXPECT_FALSE(SSSceneManager::IsSceneActive("Popup"));
}

// Promises to take 0.05 s but enters SHOW and does nothing to leave it, so whoever waits for the
// state to change waits in vain.
class Endless : public SSMotion {
public:
    float TimeShow() override { return 0.05f; }
    void PlayShow() override { m_State = AnimType::SHOW; }
};
COMPONENT(Endless, SSMotion);

TEST_F(SceneWaits, AMotionThatNeverEndsIsGivenUp) {
    Scene("Endless", "<Endless/>");
    SSSceneManager::PopUp("Endless");
    Run(1);
    // One second is twenty times the promised 0.05 s, so the block follows the motion's state and
    // not its TimeShow.
    EXPECT_TRUE(IsBlocked());
    Run(9);
    EXPECT_FALSE(IsBlocked());
    // Giving up must also mark the animation as ended, or code that asks the controller would go
    // on waiting.
    EXPECT_TRUE(SSSceneManager::GetController("Endless")->IsAnimEnded);
}

/// Anything in any order, also in the middle of each other.
TEST_F(SceneWaits, EverythingComesToRestWhateverWasAskedFor) {
    for (std::string name : {"Kept", "A", "B", "ZiVuriScreen02"})
        Scene(name, "<SSuGUIHorizontalSlideAnimation/>", name == "Kept" ? "cache='true'" : "");
    for (std::string name : {"P", "Q", "KeptPopup", "OpTypedPopup"})
        Scene(name, "<SSuGUIScaleAnimation/>", name == "KeptPopup" ? "cache='true'" : "");
    // The trace of a failed round names an act by its place in this list, counted from 0. Adding
    // or removing an act changes the remainders below and with them the whole sequence.
    const std::vector<std::function<void()>> acts = {
        [] { SSSceneManager::Screen("Home"); },
        [] { SSSceneManager::Screen("Kept"); },
        [] { SSSceneManager::AddScreen("A"); },
        [] { SSSceneManager::AddScreen("B", {}, true); },
        [] { SSSceneManager::PopUp("P"); },
        [] { SSSceneManager::PopUp("Q"); },
        [] { SSSceneManager::PopUp("KeptPopup"); },
        [] { SSSceneManager::Close(); },
        [] { SSSceneManager::CheckSceneClose("A", false); },
        [] { SSSceneManager::CheckSceneClose("P"); },
        [] { SSSceneManager::CheckSceneClose("KeptPopup"); },
        [] { SSSceneManager::CloseAllPopUp(); },
        [] { SSSceneManager::BackToScreenTop(""); },
        [] { SSSceneManager::BackScreen(); },
        [] { SSSceneManager::PopUp("OpTypedPopup"); },
        [] { UILoadScene::ShowWaiter("A"), SSSceneManager::AddScreen("A"); },
        [] { UILoadScene::ShowWaiter("Kept"), SSSceneManager::Screen("Kept"); },
        [] { UILoadScene::ShowWaiter("P"), SSSceneManager::PopUp("P"); },
        [] { SSSceneManager::CheckSceneClose("OpTypedPopup"); },
        [] { SSSceneManager::PopUp("Q", {}, {}, {}, SSSceneManager::GetController("A")); },
    };
    // Left at its default seed, the engine gives the same numbers in each run, so a failure can be
    // repeated. The first draw is 48271, and 48271 % 20 = 11 picks CloseAllPopUp; the second,
    // 182605794, is even and gives 16 frames, so round 0 starts with " 11+16".
    std::minstd_rand random;
    // Rounds build on each other, as nothing is reset between them. The loop stops at the first
    // failure, because later rounds would start from a broken state.
    for (int round = 0; round < 200 && !HasFailure(); ++round) {
        std::string done;  // places of the acts, and how many frames follow each
        for (int i = 0; i < 8; ++i) {
            size_t act = random() % acts.size();
            // An odd draw leaves only 0 to 2 frames, so that the next act falls into the middle of
            // this one; an even draw leaves 16.
            int frames = static_cast<int>(random() % 2 ? random() % 3 : 16);
            done += Format(" {0}+{1}", static_cast<int>(act), frames);
            acts[act]();
            Frames(frames);
        }
        SCOPED_TRACE(Format("round {0}:{1}", round, done));
        int seconds = 0;
        // Two calm seconds in a row are needed, since a block that returns sets the count back to
        // 0. The cap of 40 keeps a stuck round from running forever.
        for (int calm = 0; calm < 2 && seconds < 40; ++seconds) {
            Run(1);
            calm = IsBlocked() ? 0 : calm + 1;
        }
        EXPECT_LT(seconds, 40);
        // Coming to rest because a limit ran out does not count.
        EXPECT_FALSE(Logged("TimeOver"));
        // The stacks say what should be open, the top screen and the popups; the active children
        // of the scene root are what can be seen. Both sets must be equal, so a scene left visible
        // fails just like one that is missing.
        std::set<std::string> open{SceneStacks::Top(m_manager->stacks->Current())}, shown;
        for (auto& popup : m_manager->stacks->PopUps()) open.insert(popup);
        for (auto& scene : m_manager->store->SceneRoot()->Children())
            if (scene->ActiveSelf()) shown.insert(scene->Name());
        EXPECT_EQ(shown, open);
        EXPECT_FALSE(m_manager->GetObject().Find("Shield_17", Object::ACTIVE));
        EXPECT_FALSE(m_manager->GetObject().Find("Shield_20", Object::ACTIVE));
        // Adding up the bools counts the active shields: there must be one for each open popup,
        // with none left over from a closed one.
        size_t shields = 0;
        for (int level = 0; level < 9; ++level) shields += m_manager->shields->IsShieldActive(level);
        EXPECT_EQ(shields, m_manager->stacks->PopUps().size());
    }
}

TEST_F(SceneWaits, TheSpinnerIsSeenLateAndGivesUp) {
    struct Case {
        bool isShort;
        float longest;
    };
    // The short wait must still be there at 10.4 s and gone at 10.8 s, the long one at 29.9 s and
    // 30.3 s.
    for (const Case& c : {Case{true, 10.5f}, Case{false, 30}}) {
        UIWaiter::ShowWaiter(true, "Request", "", c.isShort);
        EXPECT_TRUE(UIWaiter::IsShowingWaiter());
        Run(c.longest - 0.1f);
        EXPECT_TRUE(UIWaiter::IsShowingWaiter());
        Run(0.4f);
        EXPECT_FALSE(UIWaiter::IsShowingWaiter());
    }
    EXPECT_TRUE(Logged("SceneDesc=Request"));

    UIWaiter::ShowWaiter(true, "One");
    UIWaiter::ShowWaiter(false, "One");
    UIWaiter::ShowWaiter(true, "Two");  // while the first one still goes
    Run(1);
    EXPECT_TRUE(UIWaiter::IsShowingWaiter());
    UIWaiter::ShowWaiter(true, "Three");
    // Ending a wait that is already over, or one that never began, must not use up the end that
    // belongs to Three.
    for (const char* ended : {"Two", "One", "Nobody"}) UIWaiter::ShowWaiter(false, ended);
    Run(1);
    EXPECT_TRUE(UIWaiter::IsShowingWaiter()) << "somebody has ended the wait of another";
    UIWaiter::ShowWaiter(false, "Three");
    Run(1);
    EXPECT_FALSE(UIWaiter::IsShowingWaiter());

    UIWaiter::ShowWaiter(true, "One");
    UIWaiter::ShowWaiter(true, "Two");
    // Needs no name and ends both waits at once.
    UIWaiter::HideWaiter();
    EXPECT_FALSE(UIWaiter::IsShowingWaiter());
}

TEST_F(SceneWaits, TheCoverOfALoadGoesWhenAllAreShownOrAfterFiveSeconds) {
    UILoadScene::ShowWaiter("Popup");
    UILoadScene::ShowWaiter("Home");
    // Asking twice for the same scene adds no second wait: Popup is shown once, and that has to be
    // enough.
    UILoadScene::ShowWaiter("Popup");
    SSSceneManager::PopUp("Popup");
    Run(2);
    // Popup is there by now, but the cover also waits for Home.
    EXPECT_TRUE(UILoadScene::IsShowWaiter());
    SSSceneManager::BackToScreenTop("Home");
    Run(2);
    // Only 4 s have passed since the cover came, less than its limit, so it went because both
    // scenes were shown.
    EXPECT_FALSE(UILoadScene::IsShowWaiter());

    UILoadScene::ShowWaiter("Nowhere");
    Run(4.9f);
    EXPECT_TRUE(UILoadScene::IsShowWaiter());
    Run(2);
    EXPECT_FALSE(UILoadScene::IsShowWaiter());
}

TEST_F(SceneWaits, BeforeABattlesResultTheScreenGoesBlack) {
    UILoadScene::ShowWaiter("ZiVuriPopup_BattleResult");
    Ref<Object> overlay = &UILoadScene::Instance()->GetObject();
    Ref<CanvasGroup> black = overlay->Find("BlackFront")->Get<CanvasGroup>();
    EXPECT_EQ(black->Alpha(), 0);
    EXPECT_FALSE(overlay->Find("Loading")->ActiveSelf());
    Run(UILoadScene::BlackDuration() + 0.1f);
    EXPECT_EQ(black->Alpha(), 1);
    // Reports the scene as loaded without opening it, which is enough to let the black go. It goes
    // gradually: still there after 0.2 s, gone by 0.6 s.
    UtilEventManager::hitCheckSceneLoad("ZiVuriPopup_BattleResult");
    Run(0.2f);
    EXPECT_TRUE(UILoadScene::IsShowWaiter());
    Run(0.4f);
    EXPECT_FALSE(UILoadScene::IsShowWaiter());

    // The same overlay object serves the next load, so an ordinary scene must get Loading back and
    // be rid of the black.
    UILoadScene::ShowWaiter("Popup");
    EXPECT_TRUE(overlay->Find("Loading")->ActiveSelf());
    EXPECT_FALSE(overlay->Find("BlackFront")->ActiveSelf());
}

TEST_F(SceneWaits, TheLoadingOverlayStaysAsLongAsAnybodyNeedsIt) {
    auto isShown = [&] { return m_manager->GetObject().Find("LoadingTop")->ActiveSelf(); };
    EXPECT_FALSE(isShown());
    // Shows are counted: after two of them a single hide leaves the overlay up.
    SSSceneManager::ShowLoading(0.5f);
    SSSceneManager::ShowLoading(0.5f);
    SSSceneManager::HideLoading();
    EXPECT_TRUE(isShown());
    SSSceneManager::HideLoading(true);
    EXPECT_FALSE(isShown());

    int ended = 0;
    // The two calls differ only in their limits of 1 s and 3 s. After 2 s one has run out and
    // called back while the other still holds the overlay; after 4 s both have.
    for (float timeOut : {1.f, 3.f}) SSSceneManager::ShowLoading(0.5f, timeOut, [&] { ++ended; });
    Run(2);
    EXPECT_TRUE(isShown());
    EXPECT_EQ(ended, 1);
    Run(2);
    EXPECT_FALSE(isShown());
    EXPECT_EQ(ended, 2);
}

TEST_F(SceneWaits, NothingStaysOverTheScreenWhileTheGameStandsStill) {
    UILoadScene::ShowWaiter("Popup");
    UIWaiter::ShowWaiter(true, "Answered");
    // With a time scale of 0 anything measured in game time stands still. Run goes by real time,
    // so these waits can end only if they do too.
    Clock::SetTimeScale(0);
    SSSceneManager::PopUp("Popup");
    UIWaiter::ShowWaiter(false, "Answered");
    Run(3);
    EXPECT_FALSE(UILoadScene::IsShowWaiter());
    EXPECT_FALSE(UIWaiter::IsShowingWaiter());

    UILoadScene::ShowWaiter("Nowhere");
    UIWaiter::ShowWaiter(true, "Lost");
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, "Lost");
    Run(11);
    EXPECT_FALSE(UILoadScene::IsShowWaiter());
    EXPECT_FALSE(UIWaiter::IsShowingWaiter());
    EXPECT_FALSE(UISceneAnimWaiter::IsShowingWaiter());
}

TEST_F(SceneWaits, WhoHoldsUpMovingScenesIsForgotten) {
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, "Lost");
    Run(5);
    // This name is granted about 30 s, counted from its own start: still held after 29 s, gone
    // after 31 s. The earlier "Lost" has run out long before and must not take it along.
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, "ZiVuriPopup_Event_TreasureHunt.RunHero");
    Run(29);
    EXPECT_TRUE(UISceneAnimWaiter::IsShowingWaiter());
    Run(2);
    EXPECT_FALSE(UISceneAnimWaiter::IsShowingWaiter());
}

}  // namespace
