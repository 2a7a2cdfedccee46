/*
 * Queues the actions that the server sends and turns each into a call on the battle, in order of
 * arrival. Take appends an action and tries at once; OnUpdate works from the front for as long as
 * AwaitsAction holds, and what is left stays for a later call.
 */
#include "net/pvp/RealTimeBattle.h"

#include "engine/base/Static.h"
#include "net/pvp/NetworkPVPManager.h"

static Static<Ref<RealTimeBattle>> s_current;

Ref<RealTimeBattle> RealTimeBattle::Current() {
    return *s_current;
}
void RealTimeBattle::OnCreate() {
    *s_current = this;
}

void RealTimeBattle::Take(const RealTimePVPActionData& action) {
    m_actions.push_back(action);
    OnUpdate();
}

void RealTimeBattle::OnUpdate() {
    while (!m_actions.empty() && AwaitsAction()) {
        // Copied and removed before it is carried out, so a nested OnUpdate cannot carry it out
        // twice.
        RealTimePVPActionData action = m_actions.front();
        m_actions.pop_front();
        CarryOut(action);
    }
}

void RealTimeBattle::CarryOut(const RealTimePVPActionData& action) {
    using enum _tagRealTimePVPAction;
    // Hero 0 binds an action to no turn. One for hero 12 while 15 has the turn becomes NONE, which
    // falls to the default and is merely reported as complete.
    bool isForPastTurn = action.nCurHeroID != 0 && action.nCurHeroID != CurrentHeroID();
    switch (isForPastTurn ? NONE : action.eActionType) {
        case PLAY:
        case PLAY_PASS:
            return TouchHex(action.TouchPoint);
        case SELECT_SKILL:
            return ApplyAbility(action.nSelectSkillSlot);
        case PASS:
        case AUTO_PASS:
            return PassTurn();
        case TURN_END:
            return RealTimeTurnOver(action.nAttackerDead == 1);
        default:  // it must not hold up the other player
            if (auto session = NetworkPVPManager::GetInstance()) session->SendPacket_RealTimeActionComplete();
    }
}
