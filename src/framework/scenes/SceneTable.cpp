/*
 * Passes scene loads on to Scenes, at once or later, after swapping the name for the one the table
 * gives; a name without an entry is loaded as it is.
 */
#include "framework/scenes/SceneTable.h"

#include "engine/base/Static.h"
#include "engine/objects/Object.h"

namespace UtilFunction {

OrderedMap<std::string, std::string>& SceneAssetBundle() {
    static Static<OrderedMap<std::string, std::string>> s_table;
    return *s_table;
}

static const std::string& NameInBundle(const std::string& sceneName) {
    // Looks up once only: with A to B and B to C in the table, asking for A loads B.
    const std::string* other = SceneAssetBundle().Find(sceneName);
    return other ? *other : sceneName;
}

Ref<Object> LoadScene_AssetBundle(const std::string& sceneName, bool isAdditive) {
    return Scenes::Load(NameInBundle(sceneName), isAdditive);
}

Ptr<Scenes::Loading> LoadSceneAsync_AssetBundle(const std::string& sceneName, bool isAdditive,
                                                Scenes::Arrived arrived) {
    return Scenes::LoadLater(NameInBundle(sceneName), isAdditive, std::move(arrived));
}

}  // namespace UtilFunction
