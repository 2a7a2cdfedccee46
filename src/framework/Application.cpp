#include "framework/Application.h"

#include "engine/base/Format.h"
#include "engine/base/Settings.h"
#include "engine/base/Static.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Input.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/SSApplication.h"
#include "framework/SSSceneManager.h"
#include "framework/UISceneAnimWaiter.h"

namespace UtilFunction {

namespace {

/// The one object that outlives a new beginning, which it carries out.
class Host : public Component {
public:
    static Ref<Host> Instance() {
        static Static<Ref<Host>> s_host;
        if (!*s_host) {
            Ref<Object> object = Object::Make("UtilFunction");
            Scenes::Keep(*object);
            *s_host = object->Add<Host>();
        }
        return *s_host;
    }

    int pauses = 0;

    void OnUpdate() override {
        for (const InputEvent& event : Input::Events()) {
            if (event.kind == InputEvent::PAUSE || event.kind == InputEvent::QUIT) Settings::Save();
            if (event.kind == InputEvent::QUIT) SetShuttingDown(true);
            if (event.kind != InputEvent::RESUME) continue;
            ++pauses;
            if (isShuttingDown()) AppQuit();
        }
    }

    Routine UnloadSceneRoutine(bool isStartInrto) {
        Log("UtilFunction::UnloadSceneRoutine() #1");
        while (SSSceneManager::IsWaitSceneCoroutine()) co_await EndOfFrame();
        SSSceneManager::CloseAllPopUp();
        UISceneAnimWaiter::ClearWaiter();
        co_await EndOfFrame();
        if (isStartInrto) {
            GameClearAll();
            co_return;
        }
        SSSceneManager::DestroyCurrentStack();
        SSSceneManager::HideMenu();
        SSSceneManager::Screen("ZiVuriLoadData");
    }

    /// Everything but this object ends, and the first scene makes it anew.
    void GameClearAll() {
        Log("UtilFunction::GameClear() #1");
        for (auto& root : Scenes::Roots())
            if (root != Ref<Object>(&GetObject())) root->DestroyNow();
        SSApplication::ClearUnloaded();
        Scenes::LoadLater("ZiVuriIntro", false);
    }
};

}  // namespace

void WatchApplication() {
    Host::Instance();
}
int nPauseCount() {
    return Host::Instance()->pauses;
}

void AppQuit() {
    SetShuttingDown(true);
    Input::Add({InputEvent::QUIT});
}

void GameReStart(bool isStartInrto) {
    Log(Format("UtilFunction::GameReLogin() #1, isStartInrto={0}", isStartInrto));
    Host::Instance()->StartRoutine(Host::Instance()->UnloadSceneRoutine(isStartInrto));
}

}  // namespace UtilFunction
