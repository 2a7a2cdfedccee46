#pragma once
#include "framework/scenes/SSController.h"

/// What the scene manager asks of the menu that stays over all screens. The game's is `ZiVuriLobbyMenu`.
class SSMenuController : public SSController {
public:
    virtual void ShowMenu() = 0;
    virtual void HideMenu() = 0;
    virtual bool CheckActiveMenu() = 0;
    /// Plays the music of that screen; its name, or empty.
    virtual std::string Audio_PlayMusic(const std::string& screenName) = 0;
    virtual void Audio_Destroy() = 0;
};
