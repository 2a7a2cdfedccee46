#pragma once
#include "menus/shared/MenuScene.h"

class Label;
class ScrollView;

/// The home screen: where the login ends, and where every way through the menus begins. `HomeButtons` knows
/// where its buttons lead, `LobbyHero` who stands in its middle.
class ZiVuriScreen02 : public MenuScene {
public:
    /// Whether there is a stage that the player won last and can go straight back to.
    static bool CheckExploreShoatcut();
    /// Up to the choice of the team for that stage.
    static void GotoStage(int stageID);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnAnimEnded(const std::string& curSn, const std::string& openType) override;
    void OnKeyBack() override;

protected:
    void OnClick_StageAgain();
    void OnGameQuitButton();

    Ref<ScrollView> m_Background;  // holds the theme
    Ref<Object> m_GuildButton;
    Ref<Object> m_StageAgainButton;
    Ref<Label> m_StageAgainText;

private:
    void LoadTheme();
    void CenterBackground();
    void ShowLayout_StageAgain();
    float BeginFade();
    Routine CheckDailyPopup(float fDailyTime);
    Routine CheckAnimEnded(std::string curSn, std::string openType);
    Routine CheckFirstTutorial();

    int nStageAgain = 0;
    bool isCheck_AnimEnded = false;  // the daily update was asked for once
};
