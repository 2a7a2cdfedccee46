/*
 * Turns a press of the back key into a step back from the top scene, unless something forbids it.
 * OnUpdate takes the press and offers it to FoldedOut first; if nothing was closed there,
 * OnButtonEscape checks the pause and the blockers and goes on to BackScreen. CheckSceneWaitKey
 * gathers the blockers that come from scenes and tutorials.
 */
#include "framework/scenes/BackKey.h"

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Config.h"
#include "engine/screen/input/Input.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/scenes/SceneStore.h"
#include "framework/scenes/TutorialGate.h"
#include "ui/choices/FoldedOut.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/overlays/UITouchEffect.h"

using namespace UtilFunction;

void BackKey::OnUpdate() {
    if (!Input::IsBackPressed()) return;
    Input::UseBack();
    if (!FoldedOut::Close()) OnButtonEscape();
}

void BackKey::OnButtonEscape() {
    constexpr float TOO_SOON = 0.5f;
    // After a press at 4.0, one at 4.5 is still ignored. Ignored presses return before the restart
    // below, so they do not lengthen the pause.
    if (LogTime() <= m_KeyEscapeTime() + TOO_SOON) return;
    bool isBlocked = CheckSceneWaitKey() || UIWaiter::IsShowingWaiter() || UITouchEffect::IsShowingWaiter();
    // Who left now would miss the lesson, and the hand that leads on.
    bool isLessonNext = TutorialGate::IsWaitTutorial() && !TutorialGate::IsShowTutorial();
    if (!isBlocked && !isLessonNext) BackScreen();
    // Refused presses start the pause as well, which also spaces out the message that
    // CheckSceneWaitKey may show.
    RestartKeyEscape();
}

void BackKey::BackScreen() {
    // Without a controller for the top scene there is no OnKeyBack to call, so the scene manager
    // closes directly.
    Ref<SSController> top = Manager().store->GetController(Manager().stacks->TopName());
    if (top)
        top->Guard("OnKeyBack", [&] { top->OnKeyBack(); });
    else
        SSSceneManager::Close();
}

// True means that the key must do nothing. Loading and motion are tested before the tutorial, so
// its message does not appear during them.
bool BackKey::CheckSceneWaitKey() {
    if (Manager().marks->IsWaitSceneCoroutine()) return true;
    auto isBlockedBy = [](const char* what) {
        Log(" ---> SSSceneManager::CheckWaitScene(), TopSceneName=" + SSSceneManager::GetTopSceneName() +
            ", " + what);
        return true;
    };
    if (UILoadScene::IsShowWaiter()) return isBlockedBy("UILoadScene.IsShowWaiter");
    if (UISceneAnimWaiter::IsShowingWaiter()) return isBlockedBy("UISceneAnimWaiter.IsShowingWaiter");
    // The dark of a tutorial takes all touches but those that it asks for.
    if (!TutorialGate::IsShowTutorial() || Input::IsReleased()) return false;
    if (TutorialGate::IsAtBackButton() || SSSceneManager::IsSceneActive("ZiVuriPopup_TutorialStory"))
        return false;

    constexpr int NOT_NOW = 25007;
    // The setting decides about the message alone; the key is blocked either way.
    if (DataMain_Config::GetConfigValue("c_tutorial_android_back_key_msg_onoff") > 0)
        UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(NOT_NOW), 2, 0);
    return isBlockedBy("IsShowTutorial");
}
