#pragma once
#include "menus/shared/MenuScene.h"

/// The way from any screen to every other one. A locked entry says what is missing and leaves the menu open.
class ZiVuriPopup_NaviMenu : public MenuScene {
public:
    void OnEnable() override;
    void OnKeyBack() override;

protected:
    void Draw() override;

    void OnButtonExit();
    void OnButtonHome();
    void OnButtonWorldMap();
    void OnButtonTower();
    void OnButtonArena();
    void OnButtonLabyrinth();
    void OnButtonGuild();
    void OnButtonHeroList();
    void OnButtonHeroBook();
    void OnButtonRune();
    void OnButtonItemwarehouse();
    void OnButtonProduction();
    void OnButtonGacha();
    void OnButtonHeroPiece();
    void OnButtonShop();
    void OnButtonCostume();
    void OnButtonQuest();
    void OnButtonRequestMission();
    void OnButtonEvent();
    void OnButtonStory();
    void OnButtonFriend();
    void OnButtonMail();
    void OnButtonCafe();
    void OnButtonSetting();

    // The entries that can be locked; each holds a "Lock".
    Ref<Object> m_Guild, m_RequestMission, m_Tower, m_Arena, m_Labyrinth, m_Production;

private:
    /// Closes the menu. False when the player is at `screen` already, or a new day sends him home first.
    bool Leave(const std::string& screen = {});
    void OpenSummons(int tab);

    double m_openedAt = 0;
};
