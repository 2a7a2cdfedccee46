/*
 * Listens to the cues of the screen and keeps two panels up to date, which are meant for
 * `GuildDungeon` only. A new round redraws both, a counted turn only the jump, because that
 * depends on the turns used so far. Apart from this it moves down once in a boss war.
 */
#include "battle/hud/MissionManager.h"

#include "battle/field/GameManager.h"
#include "battle/field/TurnManager.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"

COMPONENT(MissionManager, Component)
FIELDS(m_RoundPanel, m_RoundJumpPanel, m_RoundText, m_RoundJumpText)
NEEDS(m_RoundPanel, m_RoundJumpPanel, m_RoundText, m_RoundJumpText);

void MissionManager::OnEnable() {
    Listen(g_Screen->CreateRound, &MissionManager::OnRound);
    Listen(g_Screen->TurnCounted, &MissionManager::DrawJump);
    Listen(g_Screen->StageModeSet, &MissionManager::MakeRoomForBoss);
}

void MissionManager::OnRound(int round, int, bool, bool) {
    UpdateRound(round);
    DrawJump();
}

// In other modes the panel is hidden, though its text is still set.
void MissionManager::UpdateRound(int nCurRound) {
    m_RoundPanel->SetActive(GameManager::Mode() == AreaModeType::GuildDungeon);
    m_RoundText->SetText(std::to_string(nCurRound));
}

void MissionManager::DrawJump() {
    if (GameManager::Mode() != AreaModeType::GuildDungeon) return;
    UpdateJumpRound(GameManager::GetInstance()->GetJumpRound(TurnManager::GetInstance()->m_nUsedRoundTurn));
}

// A jump of 1 is just the next round, so the panel appears from 2 on.
void MissionManager::UpdateJumpRound(int nJumpRound) {
    constexpr int ROUNDS_AHEAD = 21345;
    m_RoundJumpPanel->SetActive(nJumpRound > 1);
    m_RoundJumpText->SetText(ResManagerMessage::GetMsg(ROUNDS_AHEAD, {nJumpRound}));
}

void MissionManager::MakeRoomForBoss() {
    constexpr float HEIGHT_OF_HIS_BAR = 32;
    if (GameManager::GetInstance()->m_eStageMode != GameManager::StageClearType::BOSS_WAR) return;
    // The shift is relative to the present position, so a second cue would move it from 32 to 64
    // units down.
    if (std::exchange(m_hasMadeRoom, true)) return;
    GetObject().SetPosition(GetObject().Position() - glm::vec3(0, HEIGHT_OF_HIS_BAR, 0));
}
