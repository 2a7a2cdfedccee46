#pragma once
#include "framework/scenes/SceneCompanion.h"

/// The back key, and touches beside a popup, which mean the same: the top scene hears `OnKeyBack`. Nothing
/// happens while something loads or moves, and within half a second of the last one.
class BackKey : public SceneCompanion {
public:
    void OnUpdate() override;
    void OnButtonEscape();
    void OnButtonShield() { OnButtonEscape(); }
    void BackScreen();
    bool CheckSceneWaitKey();
};
