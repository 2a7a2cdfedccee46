#pragma once
#include "tests/menus/LobbyTest.h"

/// The summon screen, played by taps.
class SummonTest : public LobbyTest {
protected:
    void OpenSummon(int drawID, int tab = 0);
    void Press(std::initializer_list<std::string_view> buttons);  // each with time for what follows
};
