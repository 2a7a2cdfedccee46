#pragma once
#include "framework/Logging.h"
#include "framework/SSSceneManager.h"

/// Base of the scene manager's companions, which reach each other through it. They live and die with it.
class SceneCompanion : public Component {
protected:
    static SSSceneManager& Manager() { return *SSSceneManager::Instance(); }
};
