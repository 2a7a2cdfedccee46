#pragma once
#include "framework/scenes/SSSceneManager.h"

/// The game's scene manager. The scene of the same name brings it, and says which screen is the first one.
class ZiVuriManager : public SSSceneManager {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnUpdate() override;

    /// The title, which it shows until the login screen brings its own.
    void DestroyGameLoading();
    /// Before its first frame: a page for developers is the first screen, and home.
    void BeginWithPage(const std::string& page);

protected:
    Ref<Object> GameLoading;

private:
    void OnForceClose(const std::string& msg);
};
