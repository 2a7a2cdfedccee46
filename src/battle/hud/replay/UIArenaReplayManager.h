#pragma once
#include "battle/field/PlayerBase.h"

class Image;
class Label;
class SlotArenaTeam;
class SlotReplayKillLogCard;

/// What the HUD adds in a replay: both sides' health, whose turn it is, who has felled whom, and the button
/// that halts it. A halted replay is the battle's look at its units.
class UIArenaReplayManager : public Component {
public:
    void OnEnable() override;
    void OnLateUpdate() override;

protected:
    void OnButtonReplay();
    void OnButtonLeaderSkill();

    Ref<Object> m_shown, m_content, m_goLeaderSkillBtn, m_CurrentTeamUI;
    Ref<SlotArenaTeam> AttackTeamUI, DefenseTeamUI;
    Ref<Label> TurnText, m_CurrentTeamText;
    Ref<Image> m_ReplayBtn, m_CurrentTeamBG;
    Ref<SlotReplayKillLogCard> m_SlotItemCard;

private:
    void Init();
    void UpdateCurrentTeamUI();
    void UpdateReplayBtn();
    void ShowPaused(bool isPaused);
    void AddKillLog(Ref<PlayerBase> sAttackerHero, Ref<PlayerBase> sDefenderHero);

    std::vector<Ref<SlotReplayKillLogCard>> m_lKillLogCard;
    bool bReserveInfoBtn = false;  // it is to halt as soon as it can
    bool m_showsPause = false;
};
