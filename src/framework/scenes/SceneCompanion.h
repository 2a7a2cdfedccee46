#pragma once
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"

/// Base of the scene manager's companions, which reach each other through it. They live and die with it.
class SceneCompanion : public Component {
protected:
    static SSSceneManager& Manager() { return *SSSceneManager::Instance(); }

    /// "SSSceneManager::OpenScreen() #1, sceneName=…", while load times are traced.
    static void Trace(std::string_view step, std::string_view sceneName,
                      UtilFunction::Place from = UtilFunction::Place::current()) {
        UtilFunction::Trace(Format("SSSceneManager::{0}, sceneName={1}", step, sceneName), from);
    }
};
