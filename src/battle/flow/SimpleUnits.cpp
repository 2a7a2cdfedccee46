/*
 * Defines two simple unit types; UserPlayer walks its list of hexes frame by frame and then ends
 * its turn.
 */
#include "battle/flow/SimpleUnits.h"

#include "battle/field/ShowCues.h"
#include "battle/field/map/Hex.h"
#include "battle/flow/TurnFlow.h"
#include "battle/show/UnitFigure.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(EnemyPlayer, PlayerBase);
COMPONENT(UserPlayer, PlayerBase);

void UserPlayer::OnUpdate() {
    constexpr float NEAR_ENOUGH = 10;
    if (m_sAct != ACT::MOVEING) return;
    if (m_lMoveHexs.empty()) {
        // Leaving MOVEING first keeps the next update from ending the turn again.
        SetPlayerAction(ACT::IDLE);
        g_Show->UnitAnimation(this, UnitAniType::END_MOVE, true);
        return TurnFlow::GetInstance()->TurnOver(false);
    }
    glm::vec3 from = GetObject().WorldPosition(), to = m_lMoveHexs.front()->WorldPosition();
    // Within 10 units the figure snaps to the hex, so normalize() below never gets a zero vector.
    if (glm::distance(from, to) <= NEAR_ENOUGH) {
        GetObject().SetWorldPosition(to);
        m_lMoveHexs.erase(m_lMoveHexs.begin());
        return;
    }
    UnitFigure::Of(*this).LookAlong(to - from);
    GetObject().SetWorldPosition(from + glm::normalize(to - from) * (Clock::Delta() * m_nMoveSpeed));
    g_Show->UnitAnimation(this, UnitAniType::MOVE, true);
}
