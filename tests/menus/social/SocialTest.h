#pragma once
#include "sandbox/world/OtherPlayers.h"
#include "tests/menus/LobbyTest.h"

/// The game from its home screen on, among the other players.
class SocialTest : public LobbyTest {
protected:
    /// Taps, and waits for what that brings.
    void Choose(std::string_view path) {
        Tap(path);
        Seconds(1.5f);
    }

    void Write(std::string_view field, std::string_view text) {
        Tap(field);
        Type(text);
    }

    bool Says(std::string_view path, std::string_view part) {
        return Text(path).find(part) != std::string::npos;
    }

    static const OtherPlayer& Stranger() { return OtherPlayers()[3]; }
};
