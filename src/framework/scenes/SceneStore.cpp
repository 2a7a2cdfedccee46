/*
 * Holds the root object of each loaded scene by name and takes scenes through loading, showing,
 * hiding and destruction. Opening goes through LoadOrActive, which reuses a kept root or registers
 * a new one before it is shown, since the later steps find the scene by name alone. A close ends
 * in DestroyOrCache, which keeps the scene hidden or destroys it. The bulk clean-ups go through
 * DestroyScenesFrom, which consults SceneStacks and refuses whatever is a popup or stands in the
 * current stack.
 */
#include "framework/scenes/SceneStore.h"

#include "framework/Logging.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSApplication.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneMotions.h"
#include "framework/scenes/SceneStacks.h"

using namespace UtilFunction;

bool SceneStore::Exists(const std::string& sceneName) const {
    return GetRoot(sceneName) || SSApplication::CanLoad(sceneName);
}

void SceneStore::LoadOrActive(const std::string& sceneName, NoParamCallback onLoaded,
                              SSCallBackDelegate onActive, SSCallBackDelegate onDeactive,
                              Ref<SSController> parentsController) {
    // Captures by value, because the load may finish after this method has returned. The callbacks
    // are set before the scene is activated, as ActiveAScene calls OnActive.
    auto comeUp = [=, this] {
        SetCallbacks(sceneName, onActive, onDeactive, parentsController);
        ActiveAScene(sceneName);
        onLoaded();
    };
    if (GetRoot(sceneName)) return comeUp();
    auto arrived = [=, this](Ref<Object> root) {
        Trace("LoadOrActive() #1", sceneName);
        SceneMotions::BringAnimationToVeryFar(*root);
        // The root must be in the table before comeUp runs: SetCallbacks and ActiveAScene both
        // look it up there and do nothing for a name they don't find.
        m_DictAllScene.Set(sceneName, root);
        root->SetParent(SceneRoot());
        comeUp();
    };
    SSApplication::LoadLevel(sceneName, IsAdditive(sceneName), Safe(arrived));
}

// A preloaded scene is in the table but not in m_open, so until it is opened DestroyClosedScenes
// treats it like any closed one.
void SceneStore::PreLoadScene(const std::string& sceneName, SSCallBackDelegate onLoadScene) {
    auto arrived = [=, this](Ref<Object> root) {
        m_DictAllScene.Set(sceneName, root);
        root->SetParent(SceneRoot());
        root->SetActive(false);
        if (auto controller = GetController(sceneName); controller && onLoadScene) onLoadScene(*controller);
    };
    SSApplication::LoadLevel(sceneName, IsAdditive(sceneName), Safe(arrived));
}

bool SceneStore::IsSceneBefore(const std::string& sceneName) {
    if (!GetRoot(sceneName)) return false;
    if (!IsShown(sceneName)) DestroyInactiveScenes({"ZiVuriLobbyMenu", sceneName});
    return true;
}

void SceneStore::SetCallbacks(const std::string& sceneName, SSCallBackDelegate onActive,
                              SSCallBackDelegate onDeactive, Ref<SSController> parentsController) {
    Ref<SSController> controller = GetController(sceneName);
    if (!controller) return;
    // Empty callbacks are assigned too, so a kept scene never runs those left from an earlier
    // opening.
    controller->OnActive = std::move(onActive);
    controller->OnDeactive = std::move(onDeactive);
    controller->SetParentController(parentsController);
}

void SceneStore::ActiveAScene(const std::string& sceneName) {
    Ref<SSController> controller = GetController(sceneName);
    if (controller) m_open.insert(sceneName);
    // The callback is taken out before it is called, so it runs once per opening. It runs before
    // the root is activated below.
    if (auto call = controller ? std::exchange(controller->OnActive, {}) : nullptr)
        controller->Guard("OnActive", [&] { call(*controller); });
    if (Ref<Object> root = GetRoot(sceneName)) root->SetActive(true);
}

// The scene stays in m_open here, because being hidden under another screen doesn't count as
// closed. OnDeactive runs while the root hasn't yet been switched off by this method.
void SceneStore::DeactiveAScene(const std::string& sceneName) {
    Ref<SSController> controller = GetController(sceneName);
    if (auto call = controller ? std::exchange(controller->OnDeactive, {}) : nullptr)
        controller->Guard("OnDeactive", [&] { call(*controller); });
    if (Ref<Object> root = GetRoot(sceneName)) root->SetActive(false);
}

Ref<Object> SceneStore::GetRoot(const std::string& sceneName) const {
    const Ref<Object>* root = m_DictAllScene.Find(sceneName);
    return root ? *root : Ref<Object>();
}
Ref<SSController> SceneStore::GetController(const std::string& sceneName) const {
    Ref<Object> root = GetRoot(sceneName);
    return root ? root->FindIn<SSController>() : Ref<SSController>();
}
bool SceneStore::IsShown(const std::string& sceneName) const {
    Ref<Object> root = GetRoot(sceneName);
    return root && root->ActiveInScene();
}
Ref<Object> SceneStore::SceneRoot() {
    if (!m_Scenes) m_Scenes = Object::Make("Scenes", &GetObject());
    return m_Scenes;
}

bool SceneStore::IsAdditive(const std::string& sceneName) const {
    SSSceneManager& manager = Manager();
    return manager.m_IsAllAdditive || !SceneStacks::Has(manager.m_NotAdditiveSceneList, sceneName);
}

// A non-additive scene is never kept; an additive one is kept unless its controller has IsCache
// off. Without a controller it is kept.
bool SceneStore::IsKept(const std::string& sceneName) const {
    Ref<SSController> controller = GetController(sceneName);
    return IsAdditive(sceneName) && (!controller || controller->IsCache);
}

void SceneStore::TellClosed(const std::string& sceneName) {
    // The erase doubles as the test for a first call: DestroyOrCache and DestroyScene both come
    // through here, yet OnClosed runs once for each opening.
    if (m_open.erase(sceneName) == 0) return;
    Ref<SSController> controller = GetController(sceneName);
    if (auto* leavable = dynamic_cast<Leavable*>(controller.Get()))
        controller->Guard("OnClosed", [&] { leavable->OnClosed(); });
}

void SceneStore::DestroyOrCache(const std::string& sceneName) {
    TellClosed(sceneName);
    Ref<SSController> controller = GetController(sceneName);
    if (Ref<Object> root = GetRoot(sceneName))  // what has lasted under other screens ends here
        root->Visit(Object::ALL, [](Object& object) {
            for (Component* component : object.Components()) component->StopAllRoutines();
        });
    // A scene with a parent controller stays loaded until DestroyScene of the parent walks its
    // list of children.
    if (controller && controller->ParentController()) return;  // it goes with that one
    if (!IsKept(sceneName)) DestroyScene(sceneName);
}

void SceneStore::DestroyScene(const std::string& sceneName) {
    TellClosed(sceneName);
    // Root and controller are fetched first, because after the removal from the table they can't
    // be found by name.
    Ref<Object> root = GetRoot(sceneName);
    Ref<SSController> controller = GetController(sceneName);
    m_DictAllScene.Remove(sceneName);
    SSApplication::OnUnloaded(sceneName);
    // The list is moved out of the controller before the loop, so nothing that happens while a
    // child is destroyed can change the list being walked.
    if (controller)
        for (auto& child : std::exchange(controller->GetChildControllerList(), {}))
            if (child) DestroyScenesFrom(std::string(child->GetObject().Name()));
    if (root) root->Destroy();
}

void SceneStore::DestroyScenesFrom(const std::string& sceneName) {
    SceneStacks& stacks = *Manager().stacks;
    if (!m_DictAllScene.Has(sceneName)) return LogWarning("No exist scene to destroy: " + sceneName);
    if (SceneStacks::Has(stacks.PopUps(), sceneName))
        return LogWarning("This pop up is active now: " + sceneName);
    for (auto& [base, stack] : stacks.All()) {
        if (!SceneStacks::Has(*stack, sceneName)) continue;
        // Compares the pointers, not the contents: only the very stack that is current is
        // protected.
        if (stack == stacks.CurrentShared())
            return LogWarning("Can't destroy this scene. It's in an active stack: " + sceneName);
        // Takes the stack down from the top to the scene itself. With A, B, C and B asked for, C
        // goes first, then B, and A remains.
        while (SceneStacks::Has(*stack, sceneName)) {
            std::string top = stack->back();
            stack->pop_back();
            DestroyScene(top);
        }
        break;
    }
    // False when the loop above has already destroyed the scene; true for one that stood on no
    // stack.
    if (m_DictAllScene.Has(sceneName)) DestroyScene(sceneName);
}

void SceneStore::DestroyInactiveScenes(const std::vector<std::string>& exceptList) {
    // The names are collected first, since destroying scenes changes the table. A name may be in
    // the list twice or go along with an earlier one, hence the second look into the table before
    // each call.
    std::vector<std::string> names;
    for (auto& [base, stack] : Manager().stacks->All())
        if (!stack->empty()) names.push_back(base);
    for (auto& [name, root] : m_DictAllScene) names.push_back(name);
    for (auto& name : names)
        if (!SceneStacks::Has(exceptList, name) && m_DictAllScene.Has(name) &&
            !Manager().marks->IsMarkedBusy(name))  // it is about to open
            DestroyScenesFrom(name);
}

void SceneStore::DestroyClosedScenes() {
    std::vector<std::string> open(m_open.begin(), m_open.end());
    open.push_back("ZiVuriLobbyMenu");
    DestroyInactiveScenes(open);
}

std::string SceneStore::DestroyCurrentStack() {
    SceneStacks& stacks = *Manager().stacks;
    // Empties the stack object that the table may still hold for this base screen, then makes a
    // fresh one current that the table doesn't know. StackScreen later finds the empty one and
    // puts the base screen back on it.
    auto old = std::exchange(stacks.Current(), {});
    stacks.SetCurrent(std::make_shared<SceneStacks::Stack>());
    // Counts down so that the upper screens go before those they stand on: A, B is destroyed as B,
    // then A, and "A" is returned.
    for (size_t i = old.size(); i-- > 0;) DestroyScene(old[i]);
    return SceneStacks::Bottom(old);
}

void SceneStore::OnDestroy() {
    SSApplication::ClearUnloaded();
}
