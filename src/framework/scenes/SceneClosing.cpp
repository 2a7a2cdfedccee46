/*
 * Closes scenes: one from the top, one by name, or several at once. A name is taken off its stack
 * first; then ClosePopUp or CloseScreen runs CmClose, which calls the controller's hooks, plays
 * the motion, hides the scene and lets the store destroy or keep it. CloseScreen also starts
 * ComeBack for the screen that is now on top. Closes that may have to queue wait on the marks
 * before they read the stacks, since these can change during a wait.
 */
#include "framework/scenes/SceneClosing.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "framework/AppState.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneMotions.h"
#include "framework/scenes/SceneOpening.h"
#include "framework/scenes/SceneStore.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;

// Taking the name off before its close starts lets everything after see the stack as it will be.
// From [A, B] it returns B and leaves [A], so CloseScreen finds A as the screen to bring back.
static std::string TakeTop(SceneStacks::Stack& stack) {
    std::string top = SceneStacks::Top(stack);
    if (!stack.empty()) stack.pop_back();
    return top;
}

// One scene

Routine SceneClosing::CmClose(std::string sceneName, bool imme, bool forceDontDestroy) {
    // The shield, the waiter and the mark set below are undone at the end of this routine. An
    // early exit added in between has to undo them too.
    Manager().shields->ShowEmptyShield();
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, sceneName);
    // A scene without a controller only misses the hooks; it is still hidden and then destroyed or
    // kept.
    if (Ref<SSController> controller = Manager().store->GetController(sceneName)) {
        controller->Guard("OnFocus", [&] { controller->OnFocus(false); });
        controller->Guard("OnHide", [&] { controller->OnHide(); });
    }
    // A mark that is there already belongs to an open: one that still runs, or that waits for this close.
    bool isOpening = Manager().marks->IsMarkedBusy(sceneName);
    if (!isOpening) Manager().marks->AddBusySceneCoroutine(sceneName);
    co_await Manager().motions->IEPlayAnimation(sceneName, false, imme ? AnimType::NO_ANIM : AnimType::HIDE);
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, sceneName);
    Manager().store->DeactiveAScene(sceneName);
    // HideAll skips this step, because it decides for the whole stack whether its scenes are kept
    // or destroyed.
    if (!forceDontDestroy) Manager().store->DestroyOrCache(sceneName);
    Manager().shields->HideEmptyShield();
    // Uses the answer from before the mark was added, so a close removes only a mark that it set
    // itself.
    if (!isOpening) Manager().marks->RemoveBusySceneCoroutine(sceneName);
}

/// Popups are gone at once: the second half of a double tap must not reach what lay below the button.
Routine SceneClosing::HoldTouches() {
    constexpr float DOUBLE_TAP = 0.2f;  // seconds
    Manager().shields->ShowEmptyShield();
    co_await RealSeconds(DOUBLE_TAP);
    Manager().shields->HideEmptyShield();
}

Routine SceneClosing::ClosePopUp(std::string curSn) {
    // Started but not awaited: the 0.2 seconds run beside the close and do not lengthen it.
    StartRoutine(HoldTouches());
    // The popup is off its stack already, so this is the scene that comes to light below it.
    std::string top = Manager().stacks->TopName();
    if (!top.empty()) DebugOpenSceneName() = top;
    co_await CmClose(curSn, true, false);
    Manager().shields->ShieldOff(curSn);
    co_await EndOfFrame();
}

Routine SceneClosing::CloseScreen(std::string curSn, bool imme) {
    std::string preSn = SceneStacks::Top(Manager().stacks->Current());
    Log(Format("SSSceneManager::CloseScreen() {0}, curSn={1}, preSn={2}, imme={3}",
               preSn.empty() ? "#2 IsNullOrEmpty" : "#1", curSn, preSn, imme));
    // Both routines start before the wait, so the leaving and the returning screen move together.
    // Only the close is awaited; ComeBack may still be running when this routine ends.
    Ptr<RunningRoutine> closing = StartRoutine(CmClose(curSn, imme, false));
    if (!preSn.empty()) StartRoutine(ComeBack(preSn, imme));
    while (closing && closing->IsRunning()) co_await NextFrame();
}

Routine SceneClosing::ComeBack(std::string preSn, bool imme) {
    // Comes before the screen is activated, so that a covering still under way does not work
    // against its return.
    Manager().opening->StopCovering(preSn);
    Manager().store->ActiveAScene(preSn);
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, preSn);
    DebugOpenSceneName() = preSn;
    co_await Manager().motions->IEPlayAnimation(preSn, true, imme ? AnimType::NO_ANIM : AnimType::SHOW_BACK);
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, preSn);
    Manager().motions->ShowAndBgmChangeClose(preSn);
}

// The top

void SceneClosing::Close(bool immediate, NoParamCallback callback) {
    UIToastMsg::HideTooltip();
    Overlay::Hide("UIGMMsg");
    StartRoutine(IEClose(immediate, std::move(callback)));
}

Routine SceneClosing::IEClose(bool immediate, NoParamCallback callback) {
    // The top is read only after this wait, so what closes is the scene on top then, not the one
    // at the time of the call.
    co_await Manager().marks->IEWaitToClose("CloseAny");
    Manager().marks->AddBusySceneCoroutine("CloseAny");
    SceneStacks& stacks = *Manager().stacks;
    // With one screen and no popup this turns false: nothing closes and the callback is dropped,
    // but the mark is still removed.
    bool isClosing = true;
    if (!stacks.PopUps().empty())
        co_await ClosePopUp(TakeTop(stacks.PopUps()));
    else if (stacks.Current().size() > 1)
        co_await CloseScreen(TakeTop(stacks.Current()), immediate);
    else
        isClosing = false;
    Manager().marks->RemoveBusySceneCoroutine("CloseAny");
    if (isClosing && callback) callback();
}

// A named one

void SceneClosing::CheckSceneClose(const std::string& sceneName, bool imme, NoParamCallback callback) {
    if (Manager().store->IsShown(sceneName))
        StartRoutine(IECheckSceneClose(sceneName, imme, std::move(callback)));
    else if (callback)
        callback();
}

Routine SceneClosing::IECheckSceneClose(std::string sceneName, bool imme, NoParamCallback callback) {
    Ref<Object> wanted = Manager().store->GetRoot(sceneName);
    Manager().shields->ShowEmptyShield();  // what waits to close must not be answered once more
    while (Manager().marks->IsWaitSceneCoroutine()) co_await NextFrame();
    co_await Manager().marks->IEWaitToClose(sceneName);
    Manager().shields->HideEmptyShield();
    SceneStacks& stacks = *Manager().stacks;
    // These two are closed as screens even when they stand on no stack; CloseScreen then brings
    // back the top of the current stack.
    bool isLoadingScreen = sceneName == "ZiVuriLoadingTip" || sceneName == "ZiVuriLoading_arena";
    // Meanwhile it may have closed, and another of its name may have opened.
    if (wanted && wanted == Manager().store->GetRoot(sceneName) && wanted->ActiveInScene()) {
        if (SceneStacks::Remove(stacks.PopUps(), sceneName))
            co_await ClosePopUp(sceneName);
        else if (SceneStacks::Remove(stacks.Current(), sceneName) || isLoadingScreen)
            co_await CloseScreen(sceneName, imme);
        else
            co_return;  // on no stack: the menu
    }
    // Also reached when the scene went or was replaced during the waits, so the caller still hears
    // that it is gone.
    if (callback) callback();
}

// Several

void SceneClosing::CloseAllPopUp() {
    // A reference to the real stack: each TakeTop shortens it at once, which ends the loop
    // although the closes run as routines of their own.
    SceneStacks::Stack& popups = Manager().stacks->PopUps();
    while (!popups.empty()) StartRoutine(ClosePopUp(TakeTop(popups)));
}

void SceneClosing::BackToScreenTop(const std::string& bot, SSCallBackDelegate onActive) {
    StartRoutine(IEBackScreenTop(bot, std::move(onActive)));
}

Routine SceneClosing::IEBackScreenTop(std::string bot, SSCallBackDelegate onActive) {
    constexpr double LONGEST = 6;
    co_await Manager().marks->IEWaitForNotBusy("IEBackScreen");
    SceneStacks& stacks = *Manager().stacks;
    while (!stacks.PopUps().empty()) co_await ClosePopUp(TakeTop(stacks.PopUps()));
    // From [A, B, C] with A wanted, C and then B close without motion. If the wanted screen is not
    // in the stack, the lowest one remains.
    while (stacks.Current().size() > 1 && SceneStacks::Top(stacks.Current()) != bot)
        co_await CloseScreen(TakeTop(stacks.Current()), true);

    Ref<SSController> controller = Manager().store->GetController(bot);
    // The limit of 6 seconds keeps the mark from staying for good when the wanted scene does not
    // reach the top. Without a controller there is no wait and onActive is not called.
    double start = Clock::RealTime();
    while (controller && stacks.TopName() != bot && Clock::RealTime() < start + LONGEST) co_await NextFrame();
    Manager().marks->RemoveBusySceneCoroutine("IEBackScreen");
    if (controller && onActive) controller->Guard("onActive", [&] { onActive(*controller); });
    if (!bot.empty()) UtilEventManager::hitCheckSceneLoad(bot);
}

void SceneClosing::HideAll(std::shared_ptr<SceneStacks::Stack> stackScreen) {
    CloseAllPopUp();
    std::string bottom = SceneStacks::Bottom(*stackScreen);
    if (bottom.empty()) return;
    // The lowest screen decides for all: if it is kept, the stack keeps its names and each scene
    // is told that it closed; otherwise its scenes are destroyed and the list is emptied.
    bool isKept = Manager().store->IsKept(bottom);
    // Only the top screen needs the full close, as those beneath it are covered already. The
    // routine holds its own copy of the name, so clearing the stack below does not affect it.
    StartRoutine(CmClose(stackScreen->back(), true, true));
    if (isKept) {
        for (const std::string& name : *stackScreen) Manager().store->TellClosed(name);
        return;
    }
    Manager().store->DestroyScenesFrom(bottom);
    stackScreen->clear();
}
