#pragma once
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"

/// The screen of every battle, ZiVuriPlay02. `BattleEntry` leads to it; what is fought stands in
/// `GameManager::Battle()`.
class InGamePlay03 : public SSController, public Leavable {
public:
    static constexpr char SCENE[] = "ZiVuriPlay02";

    void OnEnable() override;
    void OnShow() override;
    void OnHide() override;
    void OnKeyBack() override;
    Objection OnLeave(Leaving how) override;

    void OnPauseButtonTap();
    void OnExitButtonTap();  // the battle is lost at once
    /// A plain popup of the result, which leads home.
    void OnGameResult(int resultStar);
};
