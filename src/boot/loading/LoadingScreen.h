#pragma once
#include "framework/scenes/SSController.h"

/// Base of the screens that cover the way from the menus into a battle. Such a screen ends the menus, opens
/// the battle beneath itself, and closes a moment after that has come up.
class LoadingScreen : public SSController {
public:
    void OnSet(const Value& data) override;
    void OnKeyBack() override {}
    void OnDisable() override;

    /// Ends all hidden scenes but the top bar and these, and opens the battle.
    static void OpenBattle(std::vector<std::string> kept, SSCallBackDelegate onActive);

protected:
    virtual void Fill(const Value& data) = 0;
    virtual void ClosePopups();

    Ref<Object> canvas_ready;
    float waitTimeMin = 1;  // seconds that it stays over the battle

private:
    Routine slideOut();
};
