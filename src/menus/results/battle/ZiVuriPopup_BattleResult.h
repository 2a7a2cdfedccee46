#pragma once
#include "menus/results/battle/BattleOutcome.h"
#include "menus/shared/MenuScene.h"

class Label;
class RepeatLoop;
class ResultArena;
class ResultLevelUp;
class ResultRetry;
class ResultScene;
class ResultTeam;
class SlotBuffIconCard;

/// The screen after a battle of a stage or of the arena; `GoBattleResult` opens it. It shows the outcome and
/// what the team has gained. A touch then leads through whatever else the battle has brought, to the choice
/// of how to go on.
class ZiVuriPopup_BattleResult : public MenuScene {
public:
    static constexpr char SCENE[] = "ZiVuriPopup_BattleResult";

    /// What waits for the player, or for the loop of a run.
    enum class Waiting { NOTHING, TEAM, LEVEL_UP, RETRY };
    Waiting waiting = Waiting::NOTHING;
    bool m_bDrawRetryUI = false;  // the choice has been reached

    BattleOutcome& Outcome() const { return *m_outcome; }

    /// Shows the next thing that is due; each calls this again when it is over.
    void OnButtonRetryDrawUI();
    /// Towers have no choice to make: when a run ends there, a touch leads out.
    void SetTowerModeValidTouch();

    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

    Ref<RepeatLoop> loop;
    Ref<ResultRetry> retry;
    Ref<ResultLevelUp> levelUp;

protected:
    void OnTouch();
    void OnButtonChat();
    void OnButtonBattleReport();
    void OnButtonClearTowerDeck();
    void OnButtonHome();
    void OnButtonWorld();
    void OnButtonStageList();

    Ref<ResultScene> m_scene;
    Ref<ResultTeam> m_team;
    Ref<ResultArena> m_arena;
    Ref<SlotBuffIconCard> ui_BuffEventBtn;
    Ref<Object> ParentPanel, TouchText, TopSpace_Panel;
    Ref<Label> m_hint;
    Ref<Object> objTowerModeButtons, objHomeButtons, objChatButtons, m_BattleReportButton;

private:
    void Read(const Value& data);
    void MakeObjects();
    void DrawBuffs();
    Routine WaitResult();
    void SetTouchValid(bool isValid);

    void ShowFirst(const std::string& popup, const Value& data = {});
    bool ShowRewards();
    bool ShowOpenedPlace();
    bool ShowMiniGame();
    bool ShowFoundRift();
    Routine RiftAlarm();
    void drawRetry();
    void ShowClearDecks();

    Ptr<BattleOutcome> m_outcome = New<BattleOutcome>();
    bool isValidTryTouch = false;
    bool isOpenRiftBroadCast = true;
};
