#pragma once
#include "tests/menus/LobbyTest.h"

/// The summon screen, played by taps.
class SummonTest : public LobbyTest {
protected:
    SummonTest() { pace = 1.5f; }

    void OpenSummon(int drawID, int tab = 0);
};
