/*
 * Keeps a set of scene names so that a scene is not requested again before its name is freed.
 * LoadLevel enters a name and starts the load; OnUnloaded removes one name and ClearUnloaded the
 * whole set, and neither unloads anything itself.
 */
#include "framework/scenes/SSApplication.h"

#include <set>

#include "engine/base/Format.h"
#include "engine/base/Static.h"
#include "engine/objects/SceneText.h"
#include "framework/Logging.h"
#include "framework/scenes/SceneTable.h"

using namespace UtilFunction;

static Static<std::set<std::string>> s_loaded;

bool SSApplication::CanLoad(const std::string& sceneName) {
    return SceneTexts::Read("scenes/" + sceneName) != nullptr;
}

void SSApplication::LoadLevel(const std::string& sceneName, bool isAdditive, Scenes::Arrived onLoaded) {
    // The insertion is test and entry in one: `second` is false if the name was there. Entering it
    // before the load begins also stops a repeated call while the scene is on its way.
    if (!s_loaded->insert(sceneName).second) {
        LogWarning("Loaded this scene before. Please check again. name=" + sceneName);
        return;
    }
    Trace(Format("SSApplication::LoadLevel() #1, sceneName={0}, isAdditive={1}", sceneName, isAdditive));
    LoadSceneAsync_AssetBundle(sceneName, isAdditive, std::move(onLoaded));
}

void SSApplication::OnUnloaded(const std::string& sceneName) {
    s_loaded->erase(sceneName);
}
bool SSApplication::IsLoaded(const std::string& sceneName) {
    return s_loaded->count(sceneName) > 0;
}
void SSApplication::ClearUnloaded() {
    s_loaded->clear();
}
