/*
 * Keeps the turn manager that was created last for `GetInstance`, and tells the HUD whenever
 * `SetRemainTurn` stores a new count.
 */
#include "battle/field/TurnManager.h"

#include "battle/field/HudCues.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(TurnManager, Component);

static Static<Ref<TurnManager>> s_turnManager;

Ref<TurnManager> TurnManager::GetInstance() {
    return *s_turnManager;
}

void TurnManager::OnCreate() {
    *s_turnManager = this;
}

void TurnManager::SetRemainTurn(int nRemainTurn) {
    m_nRemainTurn = nRemainTurn;
    g_Hud->RemainTurnSet();
}
