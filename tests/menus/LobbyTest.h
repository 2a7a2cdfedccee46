#pragma once
#include "tests/GameTest.h"

/// The game from its home screen on, with the top bar over it.
class LobbyTest : public GameTest {
protected:
    /// Logs in as `LogIn` does, and goes on as the login screen does. The day's popups are closed.
    void GoHome(std::string_view sample = "advanced", const OnAccount& prepare = {});
};
