#pragma once
#include "framework/scenes/Leaving.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/shared/MenuScene.h"

class CanvasGroup;
class Image;
class Label;
class ZiVuriPopup_Start_Explore_Info;

/// The last screen before a battle of any mode. Its opener writes the stage into `g_SelectStageInfo`, or
/// gives `List{stage, run}`. It draws the title and the buttons; beside it stand `TeamSlots` (the player's
/// side), `EnemyLineUp` and `BattleStarter`.
class ZiVuriPopup_Start_Explore : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;
    void OnClosed() override;

    StartPlan plan;
    int m_nUseTowerIndex = 0;  // guild war: the tower that attacks; its panel changes it

protected:
    void Draw() override;
    void OnClickHelp();
    void OnClickInfo();
    void OnButton_Pratice();

    Ref<Label> StageText, StartButtonText, MyteamName, OtherTeamName, RepeatWarBtnText;
    Ref<Label> costText, eventCostText, enterCountText, FriendHelpEmptyMessage;
    Ref<Image> costIcon, m_landscape;
    Ref<Object> startCostPanel, eventArrow, eventMarker, PracticeBtn, PracticeCheck, helpButton, m_infoButton,
        m_infoPanel;
    Ref<Object> m_helpers, friendHelpItemListEmpty, guildPvpTowerList;
    Ref<CanvasGroup> RepeatWarBtn;
    Ref<ZiVuriPopup_Start_Explore_Info> m_info;

private:
    std::string Title() const;
    void DrawNames();
    void DrawCost();
    void DrawEntries();
    void DrawSidePanel();
};
