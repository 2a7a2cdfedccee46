#pragma once
#include "engine/objects/Component.h"

class Label;
class ZiVuriPopup_BattleResult;

/// Celebrates the player's new level, over the result screen.
class ResultLevelUp : public Component {
public:
    void Show();
    void OnButtonLevelUp();  // once it has been seen long enough

    Ref<ZiVuriPopup_BattleResult> screen;

protected:
    Ref<Label> LevelUp_PlayerLv, LevelUp_Ap_After, LevelUp_Ap_Before;
    Ref<Object> LevelUp_Tourch;

private:
    Routine WaitLevelUp();
};
