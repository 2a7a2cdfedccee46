/*
 * Opens base screens, added screens, popups and the menu. Each kind has a routine that waits its
 * turn in SceneMarks, checks the stacks and fills in Steps; CmOpen then loads the scene, Place
 * sets it up and Show plays its motion. The callbacks in Steps hold what differs between the
 * kinds, and isWanted is asked after loading and after the motion, since the stacks can change
 * during both. An open holds a busy mark under its name until Show is done, and a way that ends
 * early has to release it, mostly through StopWaiting.
 */
#include "framework/scenes/SceneOpening.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/board/Board.h"
#include "engine/objects/Scenes.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneClosing.h"
#include "framework/scenes/SceneLayers.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneMotions.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/scenes/SceneStore.h"
#include "ui/UICommonLogic.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;

namespace {

constexpr float MENU_LAYER = 0.8f, ADDED_LAYER = 0.3f;
constexpr char BATTLE[] = "ZiVuriPlay02";    // the screens before it stay as they are
constexpr char QUESTION[] = "OpTypedPopup";  // asks or tells something else each time

void SetFocus(const Ref<SSController>& controller, bool isFocus) {
    if (controller) controller->Guard("OnFocus", [&] { controller->OnFocus(isFocus); });
}

}  // namespace

// Steps of every open

void SceneOpening::CmOpen(const Order& order, const Steps& steps) {
    DebugOpenSceneName() = order.sceneName;
    // Loading may end after this call has returned, so the order and the steps are captured as
    // copies.
    auto onLoaded = [=, this] { Place(order, steps); };
    Manager().store->LoadOrActive(order.sceneName, Safe(onLoaded), order.onActive, order.onDeactive,
                                  order.parentsController);
}

void SceneOpening::Place(const Order& order, const Steps& steps) {
    const std::string& name = order.sceneName;
    // The screen may have been left while this scene loaded.
    if (!steps.isWanted()) return GiveUp(name);
    Ref<Object> root = Manager().store->GetRoot(name);
    Ref<SSController> controller = Manager().store->GetController(name);
    if (controller && *steps.openType)
        controller->Guard("OnLoaded", [&] { controller->OnLoaded(name, steps.openType); });
    else if (*steps.openType)
        LogWarning(Format("*** Warning SSSceneManager::{0}() #3 OnLoaded, curSn={1}", steps.openType, name));
    steps.onLoaded();

    SceneLayers::SetLayer(*root, steps.layer);
    Board::SetAmbientLight({1, 1, 1, 1});  // the last battle may have left it dark
    // OnSet comes after OnLoaded and onLoaded, and before the motion starts, so the scene has its
    // data when it moves in.
    if (controller) controller->Guard("OnSet", [&] { controller->OnSet(order.data); });
    Manager().shields->Shade(name);
    StartRoutine(Show(name, order.imme ? AnimType::NO_ANIM : AnimType::SHOW, steps));
}

Routine SceneOpening::Show(std::string name, AnimType animType, Steps steps) {
    Manager().shields->ShowEmptyShield();
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, name);
    co_await Manager().motions->IEPlayAnimation(name, true, animType);
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, name);
    bool isOpen = Manager().store->IsShown(name) && steps.isWanted();
    if (isOpen) Manager().motions->ShowAndBgmChangeOpen(name);
    // The shield has to come down whether or not the scene survived its motion, so this stands
    // outside both branches.
    Manager().shields->HideEmptyShield();
    if (isOpen) {
        // The steps come before the mark is removed: an added screen enters its stack here, and
        // the next open must find it there.
        steps.onAnimEnded();
        Manager().marks->RemoveBusySceneCoroutine(name);
    } else {
        GiveUp(name);
    }
}

void SceneOpening::GiveUp(const std::string& name) {
    if (Manager().store->IsShown(name)) {
        Manager().store->DeactiveAScene(name);
        Manager().store->DestroyOrCache(name);
    }
    StopWaiting(name);
}

void SceneOpening::StopWaiting(const std::string& name) {
    UILoadScene::StopAwaiting(name);
    Manager().marks->RemoveBusySceneCoroutine(name);
}

// Base screens

void SceneOpening::Screen(Order order) {
    RestartKeyEscape();
    UICommonLogic::Instance().SceneName = order.sceneName;
    StartRoutine(IEScreen(std::move(order)));
}

Routine SceneOpening::IEScreen(Order order) {
    co_await Manager().marks->IEWaitForNotBusy(order.sceneName);
    while (UISceneAnimWaiter::IsShowingWaiter()) co_await NextFrame();
    OpenScreen(std::move(order));
}

void SceneOpening::OpenScreen(Order order) {
    SceneStacks& stacks = *Manager().stacks;
    const std::string& name = order.sceneName;
    Trace("OpenScreen() #1", name);
    if (SceneStacks::Has(stacks.Current(), name)) {
        Trace("OpenScreen() #2", name);
        Manager().closing->BackToScreenTop(name, order.onActive);
        return Manager().marks->RemoveBusySceneCoroutine(name);
    }
    if (!Manager().store->Exists(name)) return StopWaiting(name);
    // Shared, because StackScreen puts another stack in its place and HideAll may need the old one
    // only after the motion.
    auto previous = stacks.CurrentShared();
    stacks.StackScreen(name);
    Guard("onScreenStartChange", [&] { Manager().onScreenStartChange.Raise(name); });
    // Read once: the old stack must not be hidden both here and later, even if the setting changes
    // while the screen loads.
    bool hidesFirst = Manager().m_ClearOnLoad;
    if (hidesFirst) Manager().closing->HideAll(previous);
    Scenes::EndOthers();  // what was loaded beside the manager

    // StackScreen brought back a stack that was kept, with other screens on top of this one. With
    // A and B kept and A asked for, B is shown.
    if (SceneStacks::Top(stacks.Current()) != name) {
        Trace("OpenScreen() #4", name);
        if (!hidesFirst) Manager().closing->HideAll(previous);
        return ShowStack(name);
    }
    Trace("OpenScreen() #3", name);
    order.imme = true;
    Steps steps{.openType = "OpenScreen"};
    steps.onLoaded = [=, this] {
        Manager().motions->MakeCover();  // the first one comes up without it
        // Or its stack would outlive it, and no screen of that stack could be added anywhere again.
        Ref<SSController> controller = Manager().store->GetController(name);
        if (m_cachedByAdding.erase(name) && controller) controller->IsCache = false;
    };
    steps.onAnimEnded = [=, this] {
        // The old screens stay until the new one is there, so that no gap shows between them.
        if (!hidesFirst && name != BATTLE) Manager().closing->HideAll(previous);
    };
    steps.isWanted = [=, this] { return SceneStacks::Has(Manager().stacks->Current(), name); };
    CmOpen(order, steps);
}

void SceneOpening::ShowStack(const std::string& sceneName) {
    std::string top = SceneStacks::Top(Manager().stacks->Current());
    Manager().store->ActiveAScene(top);
    DebugOpenSceneName() = top;
    // There is no motion, but its end must come: until `OnAnimEnded` the screen takes no input.
    StartRoutine(Manager().motions->IEPlayAnimation(top, true, AnimType::NO_ANIM));
    Manager().motions->ShowAndBgmChangeOpen(top);
    StopWaiting(sceneName);  // it stays below
}

// Added screens

void SceneOpening::AddScreen(Order order) {
    Trace("AddScreen() ", order.sceneName);
    RestartKeyEscape();
    UICommonLogic::Instance().SceneName = order.sceneName;
    UIToastMsg::HideTooltip();
    Overlay::Hide("UIGMMsg");
    StartRoutine(IEAddScreen(std::move(order)));
}

Routine SceneOpening::IEAddScreen(Order order) {
    constexpr float LONGEST = 5;
    std::string name = order.sceneName;
    while (UISceneAnimWaiter::IsShowingWaiter()) co_await NextFrame();
    // Adds queue here one at a time, before any of them marks itself busy. After 5 seconds the
    // list is cleared, so that one stuck add does not block the rest.
    for (float waited = 0; !listAddAcreen.empty(); waited += Clock::Delta()) {
        if (waited > LONGEST) {
            LogError(Format("IEAddScreen #2,  AddScene - {0}, DelayTime ={1}, PrevScene - {2}", name, waited,
                            listAddAcreen.back()));
            listAddAcreen.clear();
            break;
        }
        co_await NextFrame();
    }
    listAddAcreen.push_back(name);
    co_await Manager().marks->IEWaitForNotBusy(name);
    OpenScreenAdd(order);
    co_await EndOfFrame();
    std::erase(listAddAcreen, name);
}

void SceneOpening::OpenScreenAdd(const Order& order) {
    SceneStacks& stacks = *Manager().stacks;
    const std::string& name = order.sceneName;
    Trace("OpenScreenAdd() #1", name);
    if (SceneStacks::Has(stacks.Current(), name) && SceneStacks::Top(stacks.Current()) != name) {
        // A button high above leads to it once more: the player goes back, or the button would be dead.
        StopWaiting(name);
        return Manager().closing->BackToScreenTop(name, [order](SSController& screen) {
            screen.OnSet(order.data);
            if (order.onActive) order.onActive(screen);
        });
    }
    bool isOpen = stacks.IsOnAny(name);
    if (isOpen || stacks.Current().empty()) {
        LogWarning(isOpen ? "This screen was added to stack! name=" + name
                          : "Main screen is not exist, can't add this screen above!");
        return StopWaiting(name);
    }
    if (!Manager().store->Exists(name)) return StopWaiting(name);

    std::string preSn = SceneStacks::Top(stacks.Current());
    bool imme = order.imme;
    // With one screen in the stack the layer is 0.31, so its numbering starts at 32; the menu
    // starts at 81. With fewer than 50 screens the layer stays below the menu's.
    Steps steps{.openType = "OpenScreenAdd",
                .layer = static_cast<float>(stacks.Current().size()) / 100 + ADDED_LAYER};
    steps.onLoaded = [=, this] {
        SetFocus(Manager().store->GetController(preSn), false);
        m_covered = preSn;
        // The old screen moves out while the new one moves in; the routine is kept so that
        // StopCovering can end it.
        m_covering = StartRoutine(Cover(preSn, imme));
    };
    steps.onAnimEnded = [=, this] {
        Ref<SSController> controller = Manager().store->GetController(name);
        bool isKept = name != BATTLE;  // each battle is another one
        // Remembered only when caching was off before, so that OpenScreen can switch it off again.
        if (controller && isKept && !std::exchange(controller->IsCache, true)) m_cachedByAdding.insert(name);
        // Joins the stack only now. Until then preSn is still the top, which is what isWanted
        // checks.
        Manager().stacks->Current().push_back(name);
    };
    steps.isWanted = [=, this] { return SceneStacks::Top(Manager().stacks->Current()) == preSn; };
    CmOpen(order, steps);
}

Routine SceneOpening::Cover(std::string preSn, bool imme) {
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, preSn);
    co_await Manager().motions->IEPlayAnimation(preSn, false, imme ? AnimType::NO_ANIM : AnimType::HIDE_BACK);
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, preSn);
    Manager().store->DeactiveAScene(preSn);
}

void SceneOpening::StopCovering(const std::string& preSn) {
    // Matters when preSn is shown again while it is still moving out: a routine that ran on would
    // deactivate it at its end.
    if (preSn != m_covered || !m_covering || !m_covering->IsRunning()) return;
    m_covering->Stop();
    // The stopped routine does not come to its own call that hides the waiter.
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, preSn);
}

// Popups

void SceneOpening::PopUp(Order order) {
    Trace("PopUp() ", order.sceneName);
    RestartKeyEscape();
    UIToastMsg::HideTooltip();
    StartRoutine(IEPopUp(std::move(order)));
}

Routine SceneOpening::IEPopUp(Order order) {
    std::string name = order.sceneName;
    co_await Manager().marks->IEWaitForNotBusy(name);
    if (name == QUESTION)
        co_await AwaitTurn(name);
    else if (Manager().store->IsShown(name))
        co_await AwaitClose(name);
    OpenPopUp(order);
}

/// It is about to close: then it opens again.
Routine SceneOpening::AwaitClose(std::string name) {
    constexpr double LONGEST = 4;
    // IEPopUp has marked this name as busy. The close would wait for that mark, while the mark's
    // owner waits for the close.
    Manager().marks->m_CanClose = true;
    CloseCovered(name);
    double start = Clock::RealTime();
    while (Manager().store->IsShown(name) && Clock::RealTime() < start + LONGEST) co_await NextFrame();
    // After 4 seconds OpenPopUp runs all the same, and refuses the popup if its name is still in
    // the stack.
    if (Manager().store->IsShown(name)) LogWarning("*** Warning SSSceneManager::IEPopUp() sceneName=" + name);
    Manager().marks->m_CanClose = false;
}

/// None may be lost, however long the player reads the one before it. Nobody else has to wait meanwhile.
Routine SceneOpening::AwaitTurn(std::string name) {
    while (Manager().store->IsShown(name)) {
        Manager().marks->RemoveBusySceneCoroutine(name);
        CloseCovered(name);
        while (Manager().store->IsShown(name)) co_await NextFrame();
        // Another question may have opened during this wait, so the outer loop looks again.
        co_await Manager().marks->IEWaitForNotBusy(name);
    }
}

/// Under other popups nobody could close it.
void SceneOpening::CloseCovered(const std::string& name) {
    if (Manager().stacks->TopName() != name) SSSceneManager::CheckSceneClose(name);
}

void SceneOpening::OpenPopUp(const Order& order) {
    SceneStacks& stacks = *Manager().stacks;
    const std::string& name = order.sceneName;
    Trace("OpenPopUp() #1", name);
    bool isOpen = SceneStacks::Has(stacks.PopUps(), name);
    if (isOpen) LogWarning("This popup was added to stack! name=" + name);
    if (isOpen || !Manager().store->Exists(name)) {
        StopWaiting(name);
        if (isOpen || !order.onDeactive) return;
        // Its opener must not wait for ever: it hears of a popup that has closed without an answer.
        Ref<Object> standIn = Object::MakeApart(name);
        Guard("onDeactive", [&] { order.onDeactive(*standIn->Add<SSController>()); });
        return standIn->DestroyNow();
    }
    RestartKeyEscape();
    // Taken before the push, or TopName would name the new popup itself.
    Ref<SSController> below = Manager().store->GetController(stacks.TopName());
    int popups = below ? static_cast<int>(stacks.PopUps().size()) : 0;
    int shield = Manager().shields->ShieldOn(popups, name);
    // Unlike an added screen, a popup is in its stack before it loads, so a close can take it out
    // and isWanted then stops the open.
    stacks.PopUps().push_back(name);

    // Shield 0 gives layer 1, shield 1 gives layer 2.
    Steps steps{.openType = "OpenPopUp", .layer = static_cast<float>(shield) + 1};
    steps.onAnimEnded = [=] { SetFocus(below, false); };
    steps.isWanted = [=, this] { return SceneStacks::Has(Manager().stacks->PopUps(), name); };
    CmOpen(order, steps);
}

// The menu

void SceneOpening::LoadMenu(Order order) {
    StartRoutine(IELoadMenu(std::move(order)));
}

Routine SceneOpening::IELoadMenu(Order order) {
    std::string name = order.sceneName;
    co_await Manager().marks->IEWaitForNotBusy(name);
    if (!Manager().store->Exists(name)) co_return StopWaiting(name);
    order.imme = true;
    Steps steps;
    steps.layer = MENU_LAYER;
    // The menu is put in no stack here; m_Menu is set before SetLayer and OnSet run.
    steps.onLoaded = [=, this] { m_Menu = Manager().store->GetRoot(name); };
    CmOpen(order, steps);
}
