#pragma once
#include "tests/menus/LobbyTest.h"

/// The shops, played by taps.
class ShopTest : public LobbyTest {
protected:
    /// Each with time for what follows.
    void Visit(std::initializer_list<std::string_view> taps) {
        for (auto path : taps) {
            Tap(path);
            Seconds(2);
        }
    }
};
