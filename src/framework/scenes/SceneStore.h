#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "framework/scenes/SceneCompanion.h"

/// Every scene that is loaded, shown or kept hidden, by name, and what becomes of it when it closes.
class SceneStore : public SceneCompanion {
public:
    /// Whether it is loaded or can be; when not, the log has a line.
    bool Exists(const std::string& sceneName) const;
    /// Shows the scene: at once when it was kept, else as soon as it has loaded. Then it calls `onLoaded`.
    void LoadOrActive(const std::string& sceneName, NoParamCallback onLoaded, SSCallBackDelegate onActive,
                      SSCallBackDelegate onDeactive, Ref<SSController> parentsController);
    /// Loads it hidden, so that it opens at once later.
    void PreLoadScene(const std::string& sceneName, SSCallBackDelegate onLoadScene = {});
    /// Whether it is loaded. When it is hidden, all other hidden scenes but the menu go.
    bool IsSceneBefore(const std::string& sceneName);
    void ActiveAScene(const std::string& sceneName);
    void DeactiveAScene(const std::string& sceneName);

    Ref<Object> GetRoot(const std::string& sceneName) const;
    Ref<SSController> GetController(const std::string& sceneName) const;
    bool IsShown(const std::string& sceneName) const;
    Ref<Object> SceneRoot();  // all scenes stand below it

    /// After a close.
    void DestroyOrCache(const std::string& sceneName);
    void TellClosed(const std::string& sceneName);         // once for each time that it was opened
    bool IsKept(const std::string& sceneName) const;       // when it closes
    void DestroyScenesFrom(const std::string& sceneName);  // with all that stands on it
    void DestroyInactiveScenes(const std::vector<std::string>& exceptList);
    void DestroyClosedScenes();  // that were kept, to open at once
    std::string DestroyCurrentStack();

    void OnDestroy() override;

private:
    bool IsAdditive(const std::string& sceneName) const;
    void SetCallbacks(const std::string& sceneName, SSCallBackDelegate onActive,
                      SSCallBackDelegate onDeactive, Ref<SSController> parentsController);
    void DestroyScene(const std::string& sceneName);

    OrderedMap<std::string, Ref<Object>> m_DictAllScene;
    std::set<std::string> m_open;  // until they close, also while they are covered
    Ref<Object> m_Scenes;
};
