#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/objects/Scenes.h"

/// Loads scenes, of which a bundle may bring one under another name.
namespace UtilFunction {

OrderedMap<std::string, std::string>& SceneAssetBundle();  // what is loaded in place of a name

Ref<Object> LoadScene_AssetBundle(const std::string& sceneName, bool isAdditive);
Ptr<Scenes::Loading> LoadSceneAsync_AssetBundle(const std::string& sceneName, bool isAdditive,
                                                Scenes::Arrived arrived = {});

}  // namespace UtilFunction
