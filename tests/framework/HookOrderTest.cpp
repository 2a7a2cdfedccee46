/*
 * Pins the exact order in which scenes hear their hooks while SSSceneManager opens, covers and
 * closes them. The fixture declares five scenes and starts with Home, then each test hands Check a
 * list of steps. A step acts, lets the frames run and compares everything heard since the step
 * before. Steps build on each other, so the scenes that one leaves open or cached decide what the
 * next one hears.
 */
#include "tests/framework/ScenesUnderTest.h"

namespace {

/// What screens and popups hear when they open, cover each other, close and open again.
class HookOrder : public ScenesUnderTest {
protected:
    HookOrder() {
        constexpr char SCALE[] = "<SSuGUIScaleAnimation/>", SLIDE[] = "<SSuGUIHorizontalSlideAnimation/>";
        Scene("Home", SLIDE);
        Scene("Kept", SLIDE, "cache='true'");
        Scene("Added", SLIDE);
        Scene("Popup", SCALE);
        Scene("KeptPopup", SCALE, "cache='true'");
        m_manager->m_FirstSceneName = "Home";
        Run(2);
        // Drops what was heard during the start, so that the first step sees only its own hooks.
        Heard();
    }

    struct Step {
        std::function<void()> act;
        const char* heard;
    };
    void Check(const std::vector<Step>& steps) {
        for (size_t i = 0; i < steps.size(); ++i) {
            steps[i].act();
            // Opening and closing take several frames, so the log is complete only after they have
            // run.
            Run(1);
            EXPECT_EQ(Heard(), steps[i].heard) << "step " << i;
        }
    }
};

// The new screen is shown before the old one loses focus and closes. Kept is cached: it hears no
// OnDestroy and, on its second opening, neither OnCreate nor OnStart. Home is destroyed and
// created anew. Base screens change with NO_ANIM although their scenes have a slide.
TEST_F(HookOrder, OfBaseScreens) {
    Check({
        {[] { SSSceneManager::Screen("Kept", 7); },
         "Kept.OnCreate Kept.OnEnable Kept.OnLoaded(OpenScreen) Kept.OnSet(int 7) Kept.OnAnimEnded(NO_ANIM) "
         "Kept.OnFocus(1) Kept.OnShow Home.OnFocus(0) Home.OnHide Home.OnDisable Home.OnClosed Kept.OnStart "
         "Home.OnDestroy"},
        {[] { SSSceneManager::Screen("Home"); },
         "Home.OnCreate Home.OnEnable Home.OnLoaded(OpenScreen) Home.OnSet Home.OnAnimEnded(NO_ANIM) "
         "Home.OnFocus(1) Home.OnShow Kept.OnFocus(0) Kept.OnHide Kept.OnDisable Kept.OnClosed Home.OnStart"},
        {[] { SSSceneManager::Screen("Kept"); },
         "Kept.OnEnable Kept.OnLoaded(OpenScreen) Kept.OnSet Kept.OnAnimEnded(NO_ANIM) Kept.OnFocus(1) "
         "Kept.OnShow Home.OnFocus(0) Home.OnHide Home.OnDisable Home.OnClosed Home.OnDestroy"},
    });
}

// The screen below is disabled while it is covered. Close slides back, so Home is enabled before
// Added goes and ends with SHOW_BACK; CheckSceneClose removes Added first and ends with NO_ANIM.
// Added isn't destroyed by either, which is why its second opening has no OnCreate.
TEST_F(HookOrder, OfAddedScreens) {
    auto add = [] { SSSceneManager::AddScreen("Added"); };
    Check({
        {add,
         "Added.OnCreate Added.OnEnable Added.OnLoaded(OpenScreenAdd) Home.OnFocus(0) Added.OnSet "
         "Added.OnStart "
         "Home.OnDisable Added.OnAnimEnded(SHOW) Added.OnFocus(1) Added.OnShow"},
        {[] { SSSceneManager::Close(); },
         "Added.OnFocus(0) Added.OnHide Home.OnEnable Added.OnDisable Added.OnClosed "
         "Home.OnAnimEnded(SHOW_BACK) Home.OnFocus(1)"},
        {add,
         "Added.OnEnable Added.OnLoaded(OpenScreenAdd) Home.OnFocus(0) Added.OnSet Home.OnDisable "
         "Added.OnAnimEnded(SHOW) Added.OnFocus(1) Added.OnShow"},
        {[] { SSSceneManager::CheckSceneClose("Added"); },
         "Added.OnFocus(0) Added.OnHide Added.OnDisable Added.OnClosed Home.OnEnable "
         "Home.OnAnimEnded(NO_ANIM) Home.OnFocus(1)"},
    });
}

// A popup takes the focus of what lies below but doesn't disable it. CloseAllPopUp works from the
// top down and destroys only the popup that isn't cached. Home hears no OnFocus(1) after it, yet
// hears OnFocus(0) again at the next popup.
TEST_F(HookOrder, OfPopups) {
    Check({
        {[] { SSSceneManager::PopUp("Popup"); },
         "Popup.OnCreate Popup.OnEnable Popup.OnLoaded(OpenPopUp) Popup.OnSet Popup.OnStart "
         "Popup.OnAnimEnded(SHOW) Popup.OnFocus(1) Popup.OnShow Home.OnFocus(0)"},
        {[] { SSSceneManager::PopUp("KeptPopup"); },
         "KeptPopup.OnCreate KeptPopup.OnEnable KeptPopup.OnLoaded(OpenPopUp) KeptPopup.OnSet "
         "KeptPopup.OnStart "
         "KeptPopup.OnAnimEnded(SHOW) KeptPopup.OnFocus(1) KeptPopup.OnShow Popup.OnFocus(0)"},
        {[] { SSSceneManager::CloseAllPopUp(); },
         "KeptPopup.OnFocus(0) KeptPopup.OnHide KeptPopup.OnDisable KeptPopup.OnClosed Popup.OnFocus(0) "
         "Popup.OnHide Popup.OnDisable Popup.OnClosed Popup.OnDestroy"},
        {[] { SSSceneManager::PopUp("KeptPopup"); },
         "KeptPopup.OnEnable KeptPopup.OnLoaded(OpenPopUp) KeptPopup.OnSet KeptPopup.OnAnimEnded(SHOW) "
         "KeptPopup.OnFocus(1) KeptPopup.OnShow Home.OnFocus(0)"},
    });
}

// The popup waits until Added is shown, so it takes the focus from Added and not from Home.
TEST_F(HookOrder, OfTwoOpensInOneFrame) {
    Check({{[] {
                SSSceneManager::AddScreen("Added");
                SSSceneManager::PopUp("Popup");
            },
            "Added.OnCreate Added.OnEnable Added.OnLoaded(OpenScreenAdd) Home.OnFocus(0) Added.OnSet "
            "Added.OnStart "
            "Home.OnDisable Added.OnAnimEnded(SHOW) Added.OnFocus(1) Added.OnShow Popup.OnCreate "
            "Popup.OnEnable "
            "Popup.OnLoaded(OpenPopUp) Popup.OnSet Popup.OnStart Popup.OnAnimEnded(SHOW) Popup.OnFocus(1) "
            "Popup.OnShow Added.OnFocus(0)"}});
}

// The second screen waits in the same way, then covers and disables the first one.
TEST_F(HookOrder, OfTwoScreensAddedInOneFrame) {
    Check({{[] {
                SSSceneManager::AddScreen("Added");
                SSSceneManager::AddScreen("Kept");
            },
            "Added.OnCreate Added.OnEnable Added.OnLoaded(OpenScreenAdd) Home.OnFocus(0) Added.OnSet "
            "Added.OnStart Home.OnDisable Added.OnAnimEnded(SHOW) Added.OnFocus(1) Added.OnShow "
            "Kept.OnCreate Kept.OnEnable Kept.OnLoaded(OpenScreenAdd) Added.OnFocus(0) Kept.OnSet "
            "Kept.OnStart Added.OnDisable Kept.OnAnimEnded(SHOW) Kept.OnFocus(1) Kept.OnShow"}});
}

TEST_F(HookOrder, OfACloseDuringAnOpen) {
    // Opened outside Check, so the hooks of these three frames count towards the first step. The
    // close then waits for the opening to end: OnAnimEnded and OnShow still come before OnHide.
    SSSceneManager::PopUp("Popup");
    Frames(3);
    Check({{[] { SSSceneManager::CheckSceneClose("Popup"); },
            "Popup.OnCreate Popup.OnEnable Popup.OnLoaded(OpenPopUp) Popup.OnSet Popup.OnStart "
            "Popup.OnAnimEnded(SHOW) Popup.OnFocus(1) Popup.OnShow Home.OnFocus(0) Popup.OnFocus(0) "
            "Popup.OnHide Popup.OnDisable Popup.OnClosed Popup.OnDestroy"}});
}

TEST_F(HookOrder, OfACloseOfAllDuringAnOpen) {
    auto popUp = [] { SSSceneManager::PopUp("KeptPopup"); };
    Check({
        {[&] {
             popUp();
             // Closed this early, the popup hears neither OnLoaded nor OnSet nor OnStart. It is
             // cached, so the OnStart that it missed comes with the next opening.
             SSSceneManager::CloseAllPopUp();  // before it has loaded
         },
         "KeptPopup.OnCreate KeptPopup.OnEnable KeptPopup.OnDisable KeptPopup.OnClosed"},
        {[&] {
             popUp();
             Frames(3);
             // The close cuts the movement short, so the first opening has no OnAnimEnded and no
             // OnShow. The popup requested right after it goes through a full opening of its own.
             SSSceneManager::CloseAllPopUp();  // while it moves
             popUp();
         },
         "KeptPopup.OnEnable KeptPopup.OnLoaded(OpenPopUp) KeptPopup.OnSet KeptPopup.OnStart "
         "KeptPopup.OnFocus(0) KeptPopup.OnHide KeptPopup.OnDisable KeptPopup.OnClosed KeptPopup.OnEnable "
         "KeptPopup.OnLoaded(OpenPopUp) KeptPopup.OnSet KeptPopup.OnAnimEnded(SHOW) KeptPopup.OnFocus(1) "
         "KeptPopup.OnShow Home.OnFocus(0)"},
    });
}

TEST_F(HookOrder, OfAPopupOpenedInOnSet) {
    m_onSet = [](SSController& scene) {
        // The hook runs for every scene, Popup too; without the check of the name, Popup would ask
        // for itself again. The request made inside OnSet waits until Added has been shown and
        // started.
        if (scene.GetObject().Name() == "Added") SSSceneManager::PopUp("Popup");
    };
    Check({{[] { SSSceneManager::AddScreen("Added", {}, true); },
            "Added.OnCreate Added.OnEnable Added.OnLoaded(OpenScreenAdd) Home.OnFocus(0) Home.OnDisable "
            "Added.OnSet "
            "Added.OnAnimEnded(NO_ANIM) Added.OnFocus(1) Added.OnShow Added.OnStart Popup.OnCreate "
            "Popup.OnEnable "
            "Popup.OnLoaded(OpenPopUp) Popup.OnSet Popup.OnStart Popup.OnAnimEnded(SHOW) Popup.OnFocus(1) "
            "Popup.OnShow Added.OnFocus(0)"}});
}

}  // namespace
