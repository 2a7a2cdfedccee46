#pragma once
#include "sandbox/world/OtherPlayers.h"
#include "tests/menus/LobbyTest.h"

/// The game from its home screen on, among the other players.
class SocialTest : public LobbyTest {
protected:
    SocialTest() { pace = 1.5f; }

    bool Says(std::string_view path, std::string_view part) {
        return Text(path).find(part) != std::string::npos;
    }

    static const OtherPlayer& Stranger() { return OtherPlayers()[3]; }
};
