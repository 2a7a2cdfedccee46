/*
 * Packs a skill choice or a pass into one action packet for the real-time arena's server. Both go
 * through SendLiveOrder, which drops the order unless session, clock and locks allow it.
 */
#include "battle/hud/controls/LiveOrders.h"

#include "battle/field/TurnManager.h"
#include "battle/flow/BattleParts.h"
#include "framework/Logging.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"

static void SendLiveOrder(_tagRealTimePVPAction kind, int slot) {
    Ref<NetworkPVPManager> live = LiveSession();
    // A time of 0 still lets an order out; from -1 on it is too late.
    if (!live || TurnManager::GetInstance()->m_nCurAutoChangeTurnTime <= -1) return;
    if (!live->PlayOn()) return UtilFunction::Log(live->LocksText());
    // Locked before the packet leaves, and for a skill only; a pass sets no lock.
    if (kind == _tagRealTimePVPAction::SELECT_SKILL) live->SetSelectSkillLock(true);
    RealTimePVPActionData action;
    action.nPVPActiontNum = UserData::dRealTimePVPRoomData->nCurrentActionNumer;
    action.nCSN = UserData::CSN;
    action.eActionType = kind;
    action.nSelectSkillSlot = slot;
    live->SendPacket_RealTimeAction(action);
}

void LiveOrders::SelectSkill(int slot) {
    SendLiveOrder(_tagRealTimePVPAction::SELECT_SKILL, slot);
}

void LiveOrders::Pass() {
    SendLiveOrder(_tagRealTimePVPAction::PASS, 0);
}
