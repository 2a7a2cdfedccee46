/*
 * Tracks how far a scene has come in opening and decides where the back key leads from it. The
 * hooks of the engine and the scene manager set the state flags, and CheckSceneWaitKey holds the
 * key back until the scene is enabled and its animation has ended. OnKeyBack then closes a popup,
 * or asks Doors and lets GoBackFrom choose between closing the screen, opening its hub and
 * replacing it.
 */
#include "framework/scenes/SSController.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/LanguageFonts.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/scenes/UIPatch.h"
#include "ui/tooltips/bl_ToolTip.h"

using namespace UtilFunction;

using Bgm = SSController::Bgm;
ENUM_NAMES(Bgm, NONE, SAME, PLAY, CUSTOM);
COMPONENT(SSController, Component) FIELDS(BgmType, BgmName, IsCache) HANDLERS(OnKeyBack);

void SSController::TraceHook(std::string_view hook) const {
    if (!IsDebugTime()) return;
    UtilFunction::Trace(
        Format(" ---> DebugLoadTime, name={0}, SSController::{1}\n, IsOpenFocus={2}, IsOpenShow={3}, "
               "IsAnimEnded={4}",
               LogComponentName(this), hook, IsOpenFocus, IsOpenShow, IsAnimEnded));
}

void SSController::StartUIPatch() {
    // OnCreate, OnEnable and OnSet all call this; whichever comes first does the work, and the
    // flag turns the others away.
    if (std::exchange(bPatched, true)) return;
    ChangeTextFont(&GetObject());
    UIPatch::Start(*this);
}

// Hooks of the engine

void SSController::OnCreate() {
    TraceHook("OnCreate() #1");
    StartUIPatch();
}

void SSController::OnStart() {
    RestartKeyEscape();
    if (!SSSceneManager::Instance()) OnStartWithoutSceneManager();
    OnEnableFS();
    // Set after the first OnEnableFS. OnEnable skips that call until then, so enable, start,
    // disable, enable gives two calls: one from here and one from the second OnEnable.
    IsStarted = true;
}

void SSController::OnEnable() {
    TraceHook("OnEnable()");
    IsOpenFocus = true;
    RestartKeyEscape();
    if (IsStarted) OnEnableFS();
    bl_ToolTip::HideNow();
    StartUIPatch();
}

void SSController::OnDisable() {
    TraceHook("OnDisable()");
    SSSceneManager::DisableWaitSceneCoroutine(GetObject().Name());
    // A scene that is enabled again needs another OnAnimEnded before CheckSceneWaitKey lets the
    // back key through.
    IsAnimEnded = false;
    IsOpenFocus = false;
    bl_ToolTip::HideNow();
}

// Hooks of the scene manager

void SSController::OnLoaded(const std::string& curSn, const std::string& openType) {
    TraceHook(Format("OnLoaded() #2, openType={0}, curSn={1}", openType, curSn));
}

void SSController::OnSet(const Value&) {
    RestartKeyEscape();
    StartUIPatch();
}

void SSController::OnAnimEnded(const std::string& curSn, const std::string& openType) {
    TraceHook(Format("OnAnimEnded() #3, openType={0}, curSn={1}", openType, curSn));
    // Set before the event below, so whoever hears it finds the scene ready.
    IsAnimEnded = true;
    RestartKeyEscape();
    UtilEventManager::hitCheckSceneAnimEnded(curSn);
    if (!SSSceneManager::Instance()) return;
    IsCheckTutorial = false;
    TutorialGate::CheckTutorial(curSn, *this);
}

// Leaves IsOpenFocus alone: that flag follows OnEnable and OnDisable.
void SSController::OnFocus(bool isFocus) {
    TraceHook(Format("OnFocus(), isFocus={0}", isFocus));
}

void SSController::OnShow() {
    TraceHook("OnShow()");
    IsOpenShow = true;
    UtilEventManager::hitCheckSceneLoad(GetObject().Name());
}

void SSController::OnHide() {
    TraceHook("OnHide()");
    IsOpenShow = false;
}

void SSController::OnTutorialEnter() {
    std::string step = TutorialGate::DescribeStep();
    if (!step.empty()) UtilFunction::Trace(" ---> SSController::OnTutorialEnter(), " + step);
}

bool SSController::CheckSceneWaitKey() {
    // If both are missing, the log names IsAnimEnded. The scene manager is asked when the scene
    // itself is ready.
    const char* missing = !IsAnimEnded ? "IsAnimEnded" : !IsOpenFocus ? "IsOpenFocus" : nullptr;
    if (!missing) return SSSceneManager::CheckSceneWaitKey();
    Log(Format(" ---> SSController::CheckWaitScene(), name={0}, {1}", LogComponentName(this), missing));
    return true;
}

// What it was opened with

Value SSController::ParamAt(const Value& data, size_t place) const {
    // Data that is no list counts as a list of one: for 5, place 0 gives 5 and place 1 an empty
    // Value. A place beyond the end of a list gives an empty Value, too.
    if (!data.Is<List>()) return place == 0 ? data : Value();
    List values = data.As<List>();
    return place < values.size() ? values[place] : Value();
}

void SSController::LogParam(const Value& value) const {
    LogError("*** Error " + LogComponentName(this) + "::OnSet(), unexpected " + value.Describe());
}

// Scenes that go with another one

void SSController::SetParentController(Ref<SSController> pc) {
    if (!pc) return;
    _parentController = pc;
    auto& children = pc->GetChildControllerList();
    // The search keeps a child from being listed twice when the same parent is set again.
    if (std::find(children.begin(), children.end(), this) == children.end()) children.push_back(this);
}

// The back key

namespace {

/// Some screens belong to another one, their hub. When that is not open, the back key opens it: its name, or
/// empty.
std::string HubOf(const std::string& sceneName) {
    // The defence lobby is a hub and has one itself: from the explore stage with neither open, the
    // key leads to the lobby, and the lobby's own hub is the area.
    constexpr char DEFENSE[] = "ZiVuriScreen_Arena_DefenseLobby", AREA[] = "ZiVuriScreen_Area";
    if (sceneName == "ZiVuriScreen_Arena_ExploreStage")
        return SSSceneManager::IsSceneInAnyStack(DEFENSE) ? "" : DEFENSE;
    bool isOfArea = sceneName == DEFENSE || sceneName == "ZiVuriScreen_Arena_Lobby" ||
                    sceneName == "ZiVuriScreen_BossRaid_Area";
    return isOfArea && !SSSceneManager::IsSceneInAnyStack(AREA) ? AREA : "";
}

Value HubData(const std::string& hub) {
    return hub == "ZiVuriScreen_Arena_DefenseLobby" ? Value(0) : Value();
}

/// From a screen with no popup over it.
void GoBackFrom(const std::string& name) {
    constexpr char HOME[] = "ZiVuriScreen02", BATTLE[] = "ZiVuriPlay02", HEROES[] = "ZiVuriScreen_HeroList";
    std::string hub = HubOf(name);
    bool isAlone = SSSceneManager::GetScreenCount() <= 1;
    if (!isAlone && hub.empty()) return SSSceneManager::Close();
    // This comes before the hub is used, so a lone arena lobby closes when the home or battle
    // scene is in a stack, although its area is not open.
    if (isAlone && (SSSceneManager::IsSceneInAnyStack(BATTLE) || SSSceneManager::IsSceneInAnyStack(HOME)))
        return SSSceneManager::Close();

    // Other screens lie below, but the hub is not among them: it is added to them instead of
    // replacing this one.
    if (!isAlone) {
        SSSceneManager::CheckSceneClose(name);
        return SSSceneManager::AddScreen(hub, HubData(hub));
    }
    // From here on the next screen takes the place of this one.
    if (!hub.empty()) return SSSceneManager::Screen(hub, HubData(hub));
    // The hero book leads to the hero list if that is not open; if it is, the way goes home like
    // that of other screens without a hub.
    bool isHeroBook = name == "ZiVuriPopup_HeroBook" && !SSSceneManager::IsSceneInAnyStack(HEROES);
    std::string next = isHeroBook ? HEROES : HOME;
    // BackKey refuses presses as long as UILoadScene reports a waiter, so the key does not act
    // twice during the change.
    UILoadScene::ShowWaiter(next);
    SSSceneManager::Screen(next, isHeroBook ? Value(false) : Value());
}

}  // namespace

void SSController::OnKeyBack() {
    // BackKey has its own test before it calls this, but the flags of this scene are looked at
    // here.
    if (CheckSceneWaitKey()) return;
    if (SSSceneManager::GetPopUpCount() > 0) return SSSceneManager::Close();
    std::string name = GetObject().Name();
    // Asked before GoBackFrom, because that may show a waiter or call CheckSceneClose before it
    // opens the next screen, when an objection would come too late. If the player is asked, his
    // yes runs the callback later; it holds a copy of the name and does not need this controller.
    if (Doors::MayClose(name, [name] { GoBackFrom(name); })) GoBackFrom(name);
}
