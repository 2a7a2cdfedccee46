#pragma once
#include <string>

#include "engine/objects/Scenes.h"

/// Loads scenes by name. They arrive in a later frame.
namespace SSApplication {

/// Whether there is a scene of that name; when not, the log has a line.
bool CanLoad(const std::string& sceneName);

/// Calls `onLoaded` when the scene has arrived, before its first update. A scene that is loading or loaded
/// already is not loaded again, and `onLoaded` never runs: whoever asked first gets the scene. `OnUnloaded`
/// frees its name.
void LoadLevel(const std::string& sceneName, bool isAdditive, Scenes::Arrived onLoaded);
void OnUnloaded(const std::string& sceneName);
bool IsLoaded(const std::string& sceneName);  // or loading; false for what others loaded
void ClearUnloaded();                         // forgets all: the game starts anew

}  // namespace SSApplication
