#pragma once
#include "tests/menus/LobbyTest.h"

/// The shops, played by taps.
class ShopTest : public LobbyTest {
protected:
};
