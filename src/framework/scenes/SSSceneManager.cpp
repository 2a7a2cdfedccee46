/*
 * Gives the rest of the program static calls to open, close and query scenes, and passes the work
 * on to companions on the manager's own object. Most calls look up the one registered instance
 * first and, without it, do nothing or return an empty answer. Opening a screen, and some ways of
 * closing, first ask a door, which gets a closure that makes the request again. OnCreate must
 * register the instance and add the companions before a static call can reach them; OnStart then
 * opens the first scene. Music and menu calls go through the menu's controller when there is one,
 * and fall back to simpler means when not.
 */
#include "framework/scenes/SSSceneManager.h"

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "engine/sound/Music.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/BackKey.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/LoadingOverlay.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSMenuController.h"
#include "framework/scenes/SceneClosing.h"
#include "framework/scenes/SceneDoors.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneMotions.h"
#include "framework/scenes/SceneOpening.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/scenes/SceneStore.h"
#include "framework/settings/PlayerPrefManager.h"

using Manager = Ref<SSSceneManager>;

COMPONENT(SSSceneManager, Component)
FIELDS(m_LoadingSceneName, m_FirstSceneName, m_HomeSceneName, m_ClearOnLoad, m_IsAllAdditive,
       m_NotAdditiveSceneList, m_PopupShieldColor, Is_SSuGUIHorizontalSlideAnimation, Is_SSuGUIScaleAnimation,
       Is_SSuGUIFadeAnimation);

static Static<Manager> s_manager;

Manager SSSceneManager::Instance() {
    return *s_manager;
}

// Its life

void SSSceneManager::OnCreate() {
    Object& object = GetObject();
    // Only the first manager registers. A second one destroys its own object and returns here, so
    // it adds no companions and leaves the registered instance as it is.
    if (Instance()) return object.Destroy();
    *s_manager = this;
    // The references fill in this order, and one is empty until its line has run. A companion that
    // needs another while it is being added can only count on those above it.
    store = object.Add<SceneStore>();
    stacks = object.Add<SceneStacks>();
    marks = object.Add<SceneMarks>();
    shields = object.Add<InputShields>();
    motions = object.Add<SceneMotions>();
    opening = object.Add<SceneOpening>();
    closing = object.Add<SceneClosing>();
    backKey = object.Add<BackKey>();
    loading = object.Add<LoadingOverlay>();

    m_SolidCamera = Templates::Make("SolidCamera", &object);
    Scenes::Keep(object);
    UtilFunction::RestartKeyEscape();
}

void SSSceneManager::OnStart() {
    // With a loading scene named, the first scene opens from the callback of CreateLoadingTop and
    // not before; without one it opens at once.
    if (m_LoadingSceneName.empty()) return OnFirstSceneLoad();
    loading->CreateLoadingTop(m_LoadingSceneName, Safe([this] { OnFirstSceneLoad(); }));
}

void SSSceneManager::OnFirstSceneLoad() {
    // Goes through the static Screen, so the first scene has to pass its door like any later one.
    if (!m_FirstSceneName.empty()) Screen(m_FirstSceneName);
}

// Opening

void SSSceneManager::Screen(const std::string& sceneName, const Value& data, SSCallBackDelegate onActive,
                            SSCallBackDelegate onDeactive) {
    Manager m = Instance();
    if (!m) return;
    // Holds copies of the arguments, so it can outlive this call. Running it starts from the top:
    // the instance is looked up and the door asked again, so what has changed since then counts.
    auto goOn = [=] { Screen(sceneName, data, onActive, onDeactive); };
    // When the door answers false, nothing is opened here and only goOn can continue the request.
    // In the braces the third value is the immediate flag, which this call fixes to false, and the
    // last is the parent controller, which only PopUp fills.
    if (SceneDoors::LetsOpen(sceneName, goOn))
        m->opening->Screen({sceneName, data, false, onActive, onDeactive, {}});
}
void SSSceneManager::AddScreen(const std::string& sceneName, const Value& data, bool imme,
                               SSCallBackDelegate onActive, SSCallBackDelegate onDeactive) {
    Manager m = Instance();
    if (!m) return;
    auto goOn = [=] { AddScreen(sceneName, data, imme, onActive, onDeactive); };
    // Adding has a door check of its own, LetsAdd, where Screen and GoHome ask LetsOpen.
    if (SceneDoors::LetsAdd(sceneName, goOn))
        m->opening->AddScreen({sceneName, data, imme, onActive, onDeactive, {}});
}
void SSSceneManager::PopUp(const std::string& sceneName, const Value& data, SSCallBackDelegate onActive,
                           SSCallBackDelegate onDeactive, Ref<SSController> parentsController) {
    // No door is asked for a popup here, so the request goes straight to the opening companion.
    if (Manager m = Instance())
        m->opening->PopUp({sceneName, data, false, onActive, onDeactive, parentsController});
}
void SSSceneManager::LoadMenu(const std::string& sceneName, SSCallBackDelegate onActive,
                              SSCallBackDelegate onDeactive) {
    if (Manager m = Instance()) m->opening->LoadMenu({sceneName, {}, true, onActive, onDeactive, {}});
}

void SSSceneManager::CheckAddScreen(const std::string& sceneName, const Value& data, bool imme,
                                    SSCallBackDelegate onActive, SSCallBackDelegate onDeactive) {
    // A scene that is shown gets the data directly through OnSet and stays where it is in the
    // stacks. Both delegates and imme then go unused; they matter only when the scene has to be
    // opened.
    Ref<SSController> shown = Get_BeforeScreen(sceneName);
    if (!shown) return AddScreen(sceneName, data, imme, std::move(onActive), std::move(onDeactive));
    shown->OnSet(data);
    UtilEventManager::hitCheckSceneLoad(sceneName);
}
void SSSceneManager::CheckPopUp(const std::string& sceneName, const Value& data, SSCallBackDelegate onActive,
                                SSCallBackDelegate onDeactive) {
    if (Ref<SSController> shown = Get_BeforeScreen(sceneName))
        shown->OnSet(data);
    else
        PopUp(sceneName, data, std::move(onActive), std::move(onDeactive));
}

// Closing

void SSSceneManager::Close(bool immediate, NoParamCallback callback) {
    Manager m = Instance();
    if (!m) return;
    std::string top = m->stacks->TopName();
    // This is the same condition by which SceneClosing::IEClose finds something to close, and the
    // two must stay in step. With a single screen and no popup it is false, so the door is not
    // asked.
    bool hasSomethingToClose = !m->stacks->PopUps().empty() || m->stacks->Current().size() > 1;
    // By its name, then: the question lies over it.
    auto goOn = [=] { CheckSceneClose(top, immediate, callback); };
    // The closure above already has its own copy of the callback, so moving it here takes nothing
    // from goOn.
    if (!hasSomethingToClose || Doors::MayClose(top, goOn)) m->closing->Close(immediate, std::move(callback));
}
void SSSceneManager::CheckSceneClose(const std::string& sceneName, bool imme, NoParamCallback callback) {
    if (Manager m = Instance()) m->closing->CheckSceneClose(sceneName, imme, std::move(callback));
}
void SSSceneManager::CloseAllPopUp() {
    if (Manager m = Instance()) m->closing->CloseAllPopUp();
}
void SSSceneManager::BackToScreenTop(const std::string& bot, SSCallBackDelegate onActive) {
    Manager m = Instance();
    if (m && SceneDoors::LetsGoBackTo(bot, [=] { BackToScreenTop(bot, onActive); }))
        m->closing->BackToScreenTop(bot, std::move(onActive));
}
void SSSceneManager::Reset(const Value& data, SSCallBackDelegate onActive, SSCallBackDelegate onDeactive) {
    CloseAllPopUp();
    // The name of the lowest screen comes back from the call that destroys the stack, and it is
    // all that is needed to open the stack anew. It is empty without a manager, and then nothing
    // is opened.
    std::string bottom = DestroyCurrentStack();
    if (!bottom.empty()) Screen(bottom, data, std::move(onActive), std::move(onDeactive));
}
void SSSceneManager::GoHome() {
    Manager m = Instance();
    if (!m || m->m_HomeSceneName.empty()) return;
    // Only the screens of the current stack count: when home is on top there, a popup over it
    // changes nothing and the call returns.
    if (SceneStacks::Top(m->stacks->Current()) == m->m_HomeSceneName) return;
    if (!SceneDoors::LetsOpen(m->m_HomeSceneName, &GoHome)) return;
    // Calls OpenScreen directly where the static Screen uses the companion's Screen, so the busy
    // mark for the home scene is set here, before the opening begins.
    m->marks->AddBusySceneCoroutine(m->m_HomeSceneName);
    m->opening->OpenScreen({.sceneName = m->m_HomeSceneName});
}

// Questions

bool SSSceneManager::IsSceneActive(const std::string& sceneName) {
    Manager m = Instance();
    return m && m->store->IsShown(sceneName);
}
bool SSSceneManager::IsSceneInAnyStack(const std::string& sceneName) {
    Manager m = Instance();
    // Asks the stacks, while IsSceneActive asks the store. The menu is shown but stands on no
    // stack, so the two can differ.
    return m && (SceneStacks::Has(m->stacks->Current(), sceneName) ||
                 SceneStacks::Has(m->stacks->PopUps(), sceneName));
}
Ref<SSController> SSSceneManager::GetController(const std::string& sceneName) {
    Manager m = Instance();
    return m ? m->store->GetController(sceneName) : Ref<SSController>();
}
Ref<SSController> SSSceneManager::Get_BeforeScreen(const std::string& sceneName) {
    // Narrows GetController, which also finds hidden scenes. CheckAddScreen and CheckPopUp rely on
    // this to choose between OnSet and opening.
    return IsSceneActive(sceneName) ? GetController(sceneName) : Ref<SSController>();
}
int SSSceneManager::GetPopUpCount() {
    Manager m = Instance();
    return m ? static_cast<int>(m->stacks->PopUps().size()) : 0;
}
int SSSceneManager::GetScreenCount() {
    Manager m = Instance();
    return m ? static_cast<int>(m->stacks->Current().size()) : 0;
}
std::string SSSceneManager::GetTopSceneName() {
    Manager m = Instance();
    std::string top = m ? m->stacks->TopName() : "";
    if (!top.empty()) return top;
    // Reached without a manager and also when its stacks are empty. The object's name serves as
    // the scene's name because a controller sits on the root that bears it.
    Ref<SSController> alone = Scenes::FindComponent<SSController>();  // a scene run by itself
    return alone ? alone->GetObject().Name() : "";
}
std::string SSSceneManager::GetCurrentSceneName(Ref<Object> trans) {
    // Looks upwards from the object for a controller. Without an object, or when no controller is
    // found above it, the top scene answers.
    Ref<SSController> owner = trans ? trans->FindAbove<SSController>() : Ref<SSController>();
    return owner ? owner->GetObject().Name() : GetTopSceneName();
}

// Waiting

void SSSceneManager::AddWaitSceneCoroutine(const std::string& sceneName, bool isRepeat) {
    if (Manager m = Instance()) m->marks->AddWaitSceneCoroutine(sceneName, isRepeat);
}
void SSSceneManager::RemoveWaitSceneCoroutine(const std::string& sceneName, bool isRepeat) {
    if (Manager m = Instance()) m->marks->RemoveWaitSceneCoroutine(sceneName, isRepeat);
}
bool SSSceneManager::CheckWaitSceneCoroutine(const std::string& sceneName) {
    Manager m = Instance();
    return m && m->marks->CheckWaitSceneCoroutine(sceneName);
}
void SSSceneManager::DisableWaitSceneCoroutine(const std::string& sceneName) {
    if (Manager m = Instance()) m->marks->DisableWaitSceneCoroutine(sceneName);
}
bool SSSceneManager::IsWaitSceneCoroutine() {
    Manager m = Instance();
    return m && m->marks->IsWaitSceneCoroutine();
}
bool SSSceneManager::CheckSceneWaitKey() {
    Manager m = Instance();
    return m && m->backKey->CheckSceneWaitKey();
}
void SSSceneManager::BackScreen() {
    if (Manager m = Instance()) m->backKey->BackScreen();
}

// The menu

Ref<Object> SSSceneManager::GetMenu() {
    Manager m = Instance();
    return m ? m->opening->GetMenu() : Ref<Object>();
}
Ref<SSMenuController> SSSceneManager::GetLobbyMenu() {
    Ref<Object> menu = GetMenu();
    // A menu can be loaded without having such a controller in it. ShowMenu, HideMenu and
    // CheckActiveMenu then work on the root object itself.
    return menu ? menu->FindIn<SSMenuController>() : Ref<SSMenuController>();
}
void SSSceneManager::ShowMenu() {
    if (Ref<SSMenuController> menu = GetLobbyMenu())
        menu->ShowMenu();
    else if (Ref<Object> root = GetMenu())
        root->SetActive(true);
}
void SSSceneManager::HideMenu() {
    if (Ref<SSMenuController> menu = GetLobbyMenu())
        menu->HideMenu();
    else if (Ref<Object> root = GetMenu())
        root->SetActive(false);
}
bool SSSceneManager::CheckActiveMenu() {
    Ref<SSMenuController> menu = GetLobbyMenu();
    // The conditional binds more loosely than the &&, so the test for a missing root belongs to
    // the fallback only.
    return menu ? menu->CheckActiveMenu() : GetMenu() && GetMenu()->ActiveSelf();
}

// Music

std::string SSSceneManager::Audio_PlayMusic(const std::string& screenName, bool isSaveBgmName) {
    constexpr char SILENCE[] = "bgm_empty";  // of a screen that leaves the music alone
    Manager m = Instance();
    // With the sound setting below 1 the menu is not even asked, and the saved name stays as it
    // was.
    if (!m || PlayerPrefManager::Setting_Sound < 1) return {};
    Ref<SSMenuController> menu = GetLobbyMenu();
    // A menu chooses the music and plays it itself. Without one, the screen's name is taken as the
    // name of the music and played below.
    std::string name = menu ? menu->Audio_PlayMusic(screenName) : screenName;
    // Neither result is saved. If "a" was saved and the next screen yields "bgm_empty", that name
    // is returned, m_beforeBgmName is still "a", and Audio_BeforeMusic brings "a" back.
    if (name.empty() || name == SILENCE) return name;
    if (!menu) Music::Play(name);
    if (isSaveBgmName) m->m_beforeBgmName = name;
    return name;
}
void SSSceneManager::Audio_BeforeMusic() {
    Manager m = Instance();
    if (!m || m->m_beforeBgmName.empty()) return;
    UtilFunction::Trace(" ---> DebugLoadTime, name=SSSceneManager::Audio_LastBgmMusic(), beforeBgmName=" +
                        m->m_beforeBgmName);
    // Played directly, with or without a menu, and the saved name is kept, so the call can be
    // repeated.
    Music::Play(m->m_beforeBgmName);
}
void SSSceneManager::Audio_Destroy() {
    if (Ref<SSMenuController> menu = GetLobbyMenu()) menu->Audio_Destroy();
}

// Between and behind the scenes

void SSSceneManager::ShieldOn(const std::string& sceneName) {
    if (Manager m = Instance()) m->shields->ShieldOn(sceneName);
}
void SSSceneManager::ShieldOff(const std::string& sceneName) {
    if (Manager m = Instance()) m->shields->ShieldOff(sceneName);
}
void SSSceneManager::ShieldColor(const std::string& sceneName, const Color& color) {
    if (Manager m = Instance()) m->shields->ShieldColor(sceneName, color);
}
void SSSceneManager::AllShieldsOff() {
    if (Manager m = Instance()) m->shields->AllShieldsOff();
}
Ref<Object> SSSceneManager::Get_SolidCamera() {
    Manager m = Instance();
    return m ? m->m_SolidCamera : Ref<Object>();
}
Ref<Object> SSSceneManager::SetActive_SolidCamera(bool isActive) {
    Ref<Object> camera = Get_SolidCamera();
    if (camera) camera->SetActive(isActive);
    return camera;
}
Ptr<RunningRoutine> SSSceneManager::StartMotionFade(const std::string& strSceneName, float mMaxTime) {
    Manager m = Instance();
    // The motions companion only makes the routine; it is started on the manager. The caller gets
    // a handle to wait on, or null without a manager, so test it before use.
    return m ? m->StartRoutine(m->motions->StartMotionFade(strSceneName, mMaxTime)) : nullptr;
}
Ptr<RunningRoutine> SSSceneManager::StartMotionFadeOut(const std::string& strSceneName, float mMaxTime) {
    Manager m = Instance();
    return m ? m->StartRoutine(m->motions->StartMotionFadeOut(strSceneName, mMaxTime)) : nullptr;
}
void SSSceneManager::ShowLoading(float alpha, float timeOut, NoParamCallback callBack) {
    if (Manager m = Instance()) m->loading->ShowLoading(alpha, timeOut, std::move(callBack));
}
void SSSceneManager::HideLoading(bool isForceHide) {
    if (Manager m = Instance()) m->loading->HideLoading(isForceHide);
}

// Memory

void SSSceneManager::DestroyInactiveScenes(const std::vector<std::string>& exceptList) {
    if (Manager m = Instance()) m->store->DestroyInactiveScenes(exceptList);
}
std::string SSSceneManager::DestroyCurrentStack() {
    Manager m = Instance();
    return m ? m->store->DestroyCurrentStack() : "";
}
