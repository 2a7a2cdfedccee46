/*
 * Watches pauses, returns and quitting, and begins the game anew on request. One kept object, made
 * on first use, does both: each frame it looks through the input events, and it runs the restart
 * as a routine spread over several frames. That routine lets scenes come to rest, closes what lies
 * over them and stops sounds. Then it either ends the managers and loads the first scene, or drops
 * the current stack and opens the login screen. The flag from `AppState` tells others that the
 * client is quitting.
 */
#include "framework/Application.h"

#include "engine/base/Format.h"
#include "engine/base/Settings.h"
#include "engine/base/Static.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/input/Input.h"
#include "engine/sound/Sounds.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSApplication.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/GameConfig.h"
#include "ui/overlays/UITouchEffect.h"

namespace UtilFunction {

namespace {

Static<int> s_pauses;

void TraceStep(std::string_view step) {
    Trace(
        Format(" ---> DebugLoadTime, name=UtilFunction, {0}, StepGameConfig={1}, nPauseCount={2}, "
               "isShuttingDown={3}",
               step, GetGameConfig().StepGameConfig, nPauseCount(), isShuttingDown()));
}

/// Managers: they end when the game begins anew, and are then made again.
bool IsManager(std::string_view name) {
    // These names must match in full, those in the next loop only at their start: "UILoading2" is
    // a manager, "NetworkManager2" is not. A new manager that must not outlive a full restart has
    // to be added to one of the two lists.
    for (const char* manager : {"ResManager", "GameUI_Notice", "ZiVuriManager", "NetworkManager"})
        if (name == manager) return true;
    for (const char* start : {"NetworkChatManager", "NetworkPVPManager", "UILoading", "_UnScaledTime"})
        if (name.starts_with(start)) return true;
    return false;
}

/// The one object that stays when the game begins anew: it sees to that.
class Host : public Component {
public:
    static Ref<Host> Instance() {
        static Static<Ref<Host>> s_host;
        // Makes the object at the first call, and again if the reference has become empty. Its
        // name "UtilFunction" is in neither manager list, so `GameClearAll` does not destroy it
        // while its own routine is running.
        if (!*s_host) {
            Ref<Object> object = Object::Make("UtilFunction");
            Scenes::Keep(*object);
            *s_host = object->Add<Host>();
        }
        return *s_host;
    }

    void OnCreate() override { TraceStep("Awake() #1"); }
    void OnEnable() override { TraceStep("OnEnable() #1"); }
    void OnDisable() override { TraceStep("OnDisable() #1"); }
    void OnUpdate() override {
        for (const InputEvent& event : Input::Events()) {
            if (event.kind == InputEvent::PAUSE) OnPause();
            if (event.kind == InputEvent::RESUME) OnResume();
            if (event.kind == InputEvent::QUIT) OnQuit();
        }
    }

    void ReStart(bool isStartInrto) {
        // A second request while one is running is dropped, together with its `isStartInrto`; the
        // first decides where the game begins.
        if (m_restart && m_restart->IsRunning()) return;
        m_restart = StartRoutine(UnloadSceneRoutine(isStartInrto));
    }

private:
    void OnPause() {
        TraceStep("OnApplicationPause(), pauseStatus=True");
        Settings::Save();
    }
    void OnResume() {
        TraceStep("OnApplicationPause(), pauseStatus=False");
        ++*s_pauses;
        // If quitting had begun before the client was left, it is asked for again on return.
        if (isShuttingDown()) AppQuit();
    }
    void OnQuit() {
        TraceStep("OnApplicationQuit() #1");
        Settings::Save();
        // Set here as well as in `AppQuit`, because a QUIT event need not come from there.
        SetShuttingDown(true);
    }

    static Routine WaitForScenes() {
        for (bool isWaiting = true; isWaiting;) {
            // Asks first and then waits, so even with idle scenes one frame passes, and one more
            // passes after the scenes have come to rest.
            isWaiting = SSSceneManager::IsWaitSceneCoroutine();
            co_await EndOfFrame();
        }
    }

    Routine UnloadSceneRoutine(bool isStartInrto) {
        Log("UtilFunction::UnloadSceneRoutine() #1");
        // Popups are closed only after running scene changes have ended; the second wait lets
        // whatever the closing has started end too.
        co_await WaitForScenes();
        SSSceneManager::CloseAllPopUp();
        UISceneAnimWaiter::ClearWaiter();
        UIWaiter::HideWaiter();
        co_await WaitForScenes();
        if (UITouchEffect::IsShowingWaiter()) UITouchEffect::SetBlackScreen(false, false);
        Sounds::StopAll();
        co_await EndOfFrame();
        // Both ways of restarting need this, so it stands before they part.
        ForgetScreenChoices();

        if (isStartInrto) {
            GameClearAll();
            // The rest is for the login screen only; here the first scene is already on its way.
            co_return;
        }
        SSSceneManager::DestroyCurrentStack();
        SSSceneManager::HideMenu();
        SSSceneManager::Screen("ZiVuriLoadData");
    }

    /// The managers end with all that they hold, and the first scene makes them anew.
    static void GameClearAll() {
        Log("UtilFunction::GameClear() #1");
        // The check for empty comes before the name is read, as destroying one root may take
        // others with it.
        for (auto& root : Scenes::Roots())
            if (root && IsManager(root->Name())) root->DestroyNow();
        SSApplication::ClearUnloaded();
        Scenes::LoadLater("ZiVuriIntro", false);
        Log("UtilFunction::GameClear() #9");
    }

    Ptr<RunningRoutine> m_restart;
};

}  // namespace

void WatchApplication() {
    Host::Instance();
}
int nPauseCount() {
    return *s_pauses;
}

void AppQuit() {
    TraceStep("AppQuit() #1");
    SetShuttingDown(true);
    // Only queues the event; saving happens in `OnQuit`, when the host next goes through the
    // events.
    Input::Add({InputEvent::QUIT});
}

void GameReStart(bool isStartInrto) {
    Log(Format("UtilFunction::GameReLogin() #1, isStartInrto={0}", isStartInrto));
    Host::Instance()->ReStart(isStartInrto);
}

}  // namespace UtilFunction
