#pragma once
#include "menus/shared/MenuScene.h"

class Label;

/// The battle waits: go on, give it up, change the settings, or lock the screen. Its opener holds the battle.
class ZiVuriPopup_IngamePause : public MenuScene {
public:
    void OnDisable() override;

protected:
    void Draw() override;
    void OnButton_Back() { Close(); }
    void OnButton_Exit();
    void OnButton_Setting();
    void OnButton_IngameSetting();
    void OnButton_ScreenLock();

    Ref<Label> m_pauseText, m_stageText, m_exitBtnText;
    Ref<Object> m_goesOn, m_exitBtn, m_settingBtn, m_ingameSettingBtn;

private:
    void CloseForGood();

    bool m_bExit = false;  // the battle's speed is not to come back
};
