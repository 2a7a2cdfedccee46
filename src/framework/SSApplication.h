#pragma once
#include <string>

#include "engine/objects/Scenes.h"

/// Loads scenes by name and tells who asked when one stands: with a later frame, before its first update.
namespace SSApplication {

/// Whether there is a scene of that name; when not, the log has a line.
bool CanLoad(const std::string& sceneName);

/// A name that is loading or loaded is refused, until `OnUnloaded`: then `onLoaded` is not called, for the
/// first one who asked gets the scene.
void LoadLevel(const std::string& sceneName, bool isAdditive, Scenes::Arrived onLoaded);
void OnUnloaded(const std::string& sceneName);
bool IsLoaded(const std::string& sceneName);  // or loading; false for what others loaded
void ClearUnloaded();                         // forgets all: the game starts anew

}  // namespace SSApplication
