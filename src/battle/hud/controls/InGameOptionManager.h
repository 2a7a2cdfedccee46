#pragma once
#include "battle/hud/HudPart.h"

class Image;

/// The buttons that stand over every battle, and in which modes and moments each is shown. Those that set how
/// it is played are `AutoPlayButtons` and `PaceButtons`, on the same object.
class InGameOptionManager : public HudPart<InGameOptionManager> {
public:
    void OnEnable() override;

    void Show(bool isShown);  // all of it
    void UpdatePassTurnAndInfoBtn(bool bEnable);
    void SetActiveInfoBtn(bool bActive);
    bool ActiveAutoButton() const;
    bool ActiveSpeedButton() const;
    bool ActiveChatButton() const { return ActiveAutoButton(); }

    void OnPassClick();
    void OnDrawClick();
    void OnExitClick();
    /// Asks before it leaves; only where the exit button is shown.
    void OnAutoBackgroundExitClick();
    void OnButtonSetting();
    void OnButtonChat();
    void OnButton_Info() { OnInfoBtnClick(); }
    /// Stops the battle for the details of a unit. False when that cannot be now.
    bool OnInfoBtnClick();

protected:
    Ref<Object> m_shown, m_sPassBtn, m_sInfoBtn, m_sDrawBtn, m_sAutoBtn, m_sSpeedBtn, m_sCameraBtn,
        m_sGameChatBtn;
    Ref<Image> m_sGameExitBtn, m_sGameSettingBtn, m_settingMark;

private:
    void OnModeKnown();
    void OnOptionsLoaded();
    void OnArrangement();
    void OnPlay();
    void OnRoundOver() { UpdatePassTurnAndInfoBtn(false); }
};
