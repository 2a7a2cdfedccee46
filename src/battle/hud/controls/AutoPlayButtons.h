#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;

/// A button that is still locked is pale, and says so when it is tapped.
void DimUnless(Object& button, bool isOpen);

/// Whom the automatic play prefers after a tap, when it preferred `target`; and the text that says so.
struct NextAutoTarget {
    int target = 0, text = 0;

    static NextAutoTarget After(int target, bool isAgainstPlayers, bool isRaid);
};

/// The control bar's buttons for the automatic play: on and off, whom it prefers, and the run of repeated
/// battles. Whether it is on stands in `GameManager::m_bAuto`.
class AutoPlayButtons : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

    /// Hands the choice, or what the mode makes of it, to the player's units.
    void UpdateHeroAuto(bool arrangeMode);
    void ReloadAutoInfo(bool arrangeMode);  // as it is saved
    void updateAutoTargetBtn();             // for who has changed the setting
    void SetActiveAutoTargetBtn(bool bActive);
    void UpdateRepeatBtn();
    /// Whether the unit whose turn it is must finish its action first.
    static bool CheckAutoDisableState();

    void OnAutoClick();
    void OnAutoTargetClick();
    void OnRepeatWarClick();

protected:
    Ref<Image> m_sGameAutoBtn, m_sGameAutoBtnIcon, m_targetMark;
    Ref<Label> m_autoText, m_sRepeatText;
    Ref<Object> m_sGameAutoTargetBtn, m_sRepeatBtn;

private:
    void OnOptionsLoaded();
    void OnArrangement() { SetActiveAutoTargetBtn(false); }
    void OnPlay() { SetActiveAutoTargetBtn(true); }
    void SetAuto(bool isOn);
    void ToggleDuringTurn();
    void DrawAuto();

    bool m_bTempAuto = false;  // a tap waits for the end of an action
};
