#pragma once
#include <string>

#include "engine/objects/Scenes.h"

/// Loads scenes by name and tells the loader when one stands. A name that is loading or loaded is refused
/// until `OnUnloaded`.
namespace SSApplication {

void LoadLevel(const std::string& sceneName, bool isAsync, bool isAdditive, Scenes::Arrived onLoaded);
void OnUnloaded(const std::string& sceneName);
void ClearUnloaded();  // forgets all: for the restart of the game

}  // namespace SSApplication
