/*
 * Shows both teams' total health and the remaining turns of a real-time battle. SetOverlay binds
 * each side to a name and a team, as seen by the local user; after that each component polls the
 * managers in its own OnLateUpdate, so no one has to announce a change.
 */
#include "battle/hud/overlays/UIRealTimeArenaUnitOverlay.h"

#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "battle/hud/overlays/HealthBars.h"
#include "battle/rules/effects/ModeBuffs.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"

COMPONENT(LiveTeamGauge, Component)
FIELDS(m_name, m_hpRate, m_bars, m_rageMode) NEEDS(m_name, m_hpRate, m_bars, m_rageMode);
COMPONENT(UIRealTimeArenaUnitOverlay, Component)
FIELDS(m_left, m_right, turnText) NEEDS(m_left, m_right, turnText);

void LiveTeamGauge::SetTeam(std::string_view name, bool isPlayerTeam) {
    m_isPlayerTeam = isPlayerTeam;
    m_name->SetText(EscapeMarks(name));
}

void LiveTeamGauge::OnLateUpdate() {
    const PlayerManager& units = *PlayerManager::GetInstance();
    // The floor of 1 keeps a team with no maximum from dividing by zero.
    float share = static_cast<float>(units.GetTeamTotalCurHP(m_isPlayerTeam)) /
                  static_cast<float>(std::max(units.GetTeamTotalMaxHP(m_isPlayerTeam), 1));
    bool rages = ModeBuffs::IsActiveRageMode(m_isPlayerTeam);
    // The share passed twice gives both sliders the same goal, so no shield shows.
    m_bars->Show(share, share);
    m_bars->SetFill(rages ? "GaugeGold" : m_isPlayerTeam ? "GaugeGreen" : "GaugeRed");
    m_hpRate->SetText(Format("{0:0}%", share * 100));
    m_rageMode->SetActive(rages);
}

void UIRealTimeArenaUnitOverlay::SetOverlay() {
    const RealTimePVPRoomData& room = *UserData::dRealTimePVPRoomData;
    bool isCreator = room.nCreatorCSN == UserData::CSN;
    // If the local user did not create the room, the left gauge follows the enemy team, and is red
    // unless that team rages.
    m_left->SetTeam(room.mPlayer1->sName, isCreator);
    m_right->SetTeam(room.mPlayer2->sName, !isCreator);
    GetObject().SetActive(true);
}

void UIRealTimeArenaUnitOverlay::OnLateUpdate() {
    turnText->SetText(std::to_string(TurnManager::GetInstance()->GetRemainTurn()));
}
