/*
 * Checks an order and writes it into the unit's state, path and attack data, then tells the scene,
 * the map and the flow. A move is accepted only from the current unit while it is in MOVEHILIGHT,
 * and accepting it leaves that state, so the same order cannot be taken twice in a row.
 */
#include "battle/rules/UnitOrders.h"

#include "battle/field/FlowCues.h"
#include "battle/field/GameManager.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapPaths.h"
#include "battle/field/map/MapRanges.h"
#include "util/hero/InstantHero.h"

bool UnitOrders::MovePlayer(const Ref<Hex>& start, const Ref<Hex>& Dest) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->m_sCurrentPlayer;
    if (!unit || unit->m_sAct != ACT::MOVEHILIGHT || !Dest || !Dest->m_bMovable) return false;

    unit->m_lMoveHexs = MapPaths::GetPath(start, Dest, nullptr, true, false);
    bool hasWay = !unit->m_lMoveHexs.empty();
    // The unit holds its new hex from the start of the walk, not from its end.
    if (hasWay) unit->SetCurHex(Dest, false);
    unit->SetPlayerAction(ACT::MOVEING);
    // An order without a path still counts as taken: the state has changed, but there is no
    // animation and no recorded move.
    if (!hasWay) return true;

    g_Show->UnitAnimation(unit, UnitAniType::MOVE, true);
    MapManager::GetInstance()->ResetHexAttackState();
    g_Flow->AddActionData_Move(unit);
    return true;
}

void UnitOrders::updateActionState(PlayerBase& unit, ACT act, bool bReadyAttack,
                                   Ref<PlayerBase> sTargetPlayer) {
    unit.SetPlayerAction(act);
    unit.m_sReadyAttackData = {bReadyAttack, sTargetPlayer};
    if (bReadyAttack) return;
    MapManager::GetInstance()->m_lAttackTargetHexs.clear();
    OverlayManager::ClearAttackTargetIndicator();
    if (!GameManager::GetInstance()->m_bDrawAttackRangeTile) RedrawAttackRange(unit);
}

void UnitOrders::RedrawAttackRange(PlayerBase& unit) {
    // The move range is asked afresh, so passives that change it during battle are included.
    MapRanges::RedrawAttackHexbyAttackRange(&unit, unit.m_sBeforeMoveHex, unit.m_nAttackRange,
                                            unit.m_sInstantHero->GetMoveRange(unit));
}
