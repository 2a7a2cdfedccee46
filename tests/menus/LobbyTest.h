#pragma once
#include "tests/GameTest.h"

/// The game from its home screen on, with the top bar over it.
class LobbyTest : public GameTest {
protected:
    /// Logs in as `LogIn` does, and goes on as the login screen does. The day's popups are closed.
    void GoHome(std::string_view sample = "advanced", const OnAccount& prepare = {});

    /// Closes the greetings of a day that has just begun, until that scene is on top again.
    void HearGreetings(const std::string& scene);

    /// The line breaks during that move, after the server has answered or before it has heard of it, and the
    /// player agrees to try again.
    void CutDuring(const std::function<void()>& move, bool isAnswered = true);
};
