#pragma once
#include "tests/menus/LobbyTest.h"

/// The way from the home screen to a battle.
class AdventureTest : public LobbyTest {
protected:
    static constexpr char START[] = "ZiVuriPopup_Start_Explore";

    /// Waits for it, and until it can be pressed.
    void TapWhenReady(std::string_view path);
    void OpenWorldMap();
    void OpenStartOf(int stage, int run = 0);
    /// Lets the heroes fight, and says yes to all that is asked, until that is so.
    void GoOnUntil(const std::function<bool()>& isSo);
    std::string Toast() { return Text("UIToastMsg"); }
    bool IsTold(int message);  // in the generic popup

    /// A row of the real tables, for this test to change.
    template <class Table>
    static auto& Edit(int key) {
        return const_cast<typename Table::groupData&>(*Table::Instance()->GetResource(key));
    }
};
