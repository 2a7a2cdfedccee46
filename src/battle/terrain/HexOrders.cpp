/*
 * Turns a tapped hex into the next act of a unit, depending on the hex's movable and attackable
 * marks and on what the unit is doing. A target is first approached or aimed at and remembered in
 * m_sReadyAttackData; a tap on the same one while aiming strikes. Orders that end at once are
 * reported to the server of a live battle from here, while those under way report their own end. A
 * tap on a unit out of range only explains itself with a message.
 */
#include "battle/terrain/HexOrders.h"

#include "battle/ai/MapQueries.h"
#include "battle/field/FlowCues.h"
#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "battle/rules/UnitOrders.h"
#include "battle/rules/attack/Attack.h"
#include "data/ResManagerMessage.h"
#include "framework/AudioController.h"
#include "net/pvp/NetworkPVPManager.h"

namespace HexOrders {
namespace {

constexpr int TARGET_IS_HIDDEN = 23606;

/// Whether an order is carried out when the call returns, or goes on and reports its end itself.
enum class Order { DONE, UNDER_WAY };

bool IsLive() {
    return GameManager::Mode() == AreaModeType::RealTime_PVPDungeon;
}

void TellServerDone() {
    if (auto arena = NetworkPVPManager::GetInstance(); arena && IsLive())
        arena->SendPacket_RealTimeActionComplete();
}

Ref<PlayerBase> UnitOn(const Ref<Hex>& hex) {
    return PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true);
}

// GoFor fills m_sReadyAttackData while the unit is still walking, so that alone is not enough: the
// unit must also be aiming. The hex must hold the very unit aimed at; another target is a new
// choice, not a strike.
bool ConfirmsAttack(const Ref<Hex>& hex, const PlayerBase& unit) {
    return unit.m_sAct == ACT::ATTACKHILIGHT && hex->m_bAttackable && unit.m_sReadyAttackData.bReadyAttack &&
           unit.m_sReadyAttackData.sTargetPlayer == UnitOn(hex);
}

// Dropping the path keeps an earlier walk from lingering. A unit that aims at itself has nobody to
// turn to.
Order Aim(PlayerBase& unit, const Ref<PlayerBase>& target) {
    unit.m_lMoveHexs.clear();
    unit.SetPlayerAction(ACT::ATTACKHILIGHT);
    unit.m_sReadyAttackData = {true, target};
    if (target != &unit) g_Show->updateAttackRotation(&unit, target);
    MapTargets::drawAttackTargetHex(&unit, target);
    return Order::DONE;
}

Order GoOrPass(const Ref<Hex>& hex, PlayerBase& unit, bool isExact) {
    if (hex == unit.m_sCurHex) {
        AudioController::PlayEffect("CLICK_passturn");
        unit.SetPlayerAction(ACT::PASS);
        return Order::UNDER_WAY;
    }
    if (isExact) AudioController::PlayEffect("CLICK_move");
    // A move that does not start counts as done, so that the server still hears of the end of the
    // order.
    return UnitOrders::MovePlayer(unit.m_sCurHex, hex) ? Order::UNDER_WAY : Order::DONE;
}

Order GoFor(const Ref<PlayerBase>& target, PlayerBase& unit, bool isExact) {
    if (!target) return Order::DONE;
    if (target->CheckHideSkillState(unit.m_eSelectSkillType)) {
        // A hidden unit of one's own side is passed over without a message, and so is any when
        // these tips are off.
        if (PlayerManager::GetInstance()->m_AttackDistanceOutTip &&
            target->m_bPlayerTeam != unit.m_bPlayerTeam)
            g_Hud->DrawUnitMessage(target, ResManagerMessage::GetMsg(TARGET_IS_HIDDEN));
        return Order::DONE;
    }
    unit.m_lMoveHexs = isExact ? MapQueries::FindTargetPlayerEqualAttackDistanceablePath(unit, *target)
                               : MapQueries::FindTargetPlayerAttackablePath(unit, *target);
    // No path is read as standing in the right place already, so the unit aims from where it is.
    if (unit.m_lMoveHexs.empty()) return Aim(unit, target);

    if (isExact) AudioController::PlayEffect("CLICK_select_enemy");
    unit.SetPlayerAction(ACT::MOVEING);
    unit.m_sReadyAttackData = {true, target};
    g_Show->UnitAnimation(&unit, UnitAniType::MOVE, true);
    g_Show->updateAttackRotation(&unit, target);
    g_Flow->AddActionData_Move(&unit);
    return Order::UNDER_WAY;
}

// Returning early reports nothing to the server. A hex with neither mark does nothing either, but
// its order counts as done and is reported.
void MoveOrAim(const Ref<Hex>& hex, PlayerBase& unit, bool isExact) {
    // In a live battle the same order also runs for the opponent's unit, which this player does
    // not control, so the test of the team is left out there.
    if (unit.GetAutoState() || (!IsLive() && !unit.CheckPlayControlTeam())) return;
    Order order = Order::DONE;
    if (hex->m_bMovable)
        order = hex->m_bAttackable ? Aim(unit, &unit) : GoOrPass(hex, unit, isExact);
    else if (hex->m_bAttackable)
        order = GoFor(UnitOn(hex), unit, isExact);
    if (order == Order::DONE) TellServerDone();
}

bool IsOutOfRange(const Ref<Hex>& hex, const PlayerBase& unit) {
    Ref<GameManager> game = GameManager::GetInstance();
    return PlayerManager::GetInstance()->m_AttackDistanceOutTip && unit.CheckPlayControlTeam() &&
           !(game && game->m_bAuto) && !hex->m_bAttackable && !hex->m_bMovable;
}

/// Why a player's unit cannot choose that one. A skill without a distance is only for the unit itself.
std::string WhyNot(const PlayerBase& target, const PlayerBase& unit) {
    constexpr int OUT_OF_REACH = 20594, ON_YOUR_SIDE = 20595;
    using ResManagerMessage::GetMsg;
    const bool helps = OverlayManager::IsFriendly(unit.m_eSelectSkillType);
    if (!helps && target.m_bPlayerTeam) return GetMsg(ON_YOUR_SIDE);
    // True for a helping skill on the player's side and for a striking one on the enemy. Only then
    // can distance be the reason; a helping skill on an enemy gets the message about the wrong
    // skill.
    const bool isForThatSide = helps == target.m_bPlayerTeam;
    return isForThatSide && unit.m_nAttackRange > 0 ? GetMsg(OUT_OF_REACH)
                                                    : GetMsg("Battle_NotWithThisSkill");
}

}  // namespace

void Give(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer) {
    if (ConfirmsAttack(hex, sCurrentPlayer)) {
        AttackProcess(hex, sCurrentPlayer);
    } else if (sCurrentPlayer.IsAwaitingOrders()) {
        // A new choice while aiming first goes back to choosing a move, and only then are the
        // marks of the hex read.
        if (sCurrentPlayer.m_sAct == ACT::ATTACKHILIGHT)
            UnitOrders::updateActionState(sCurrentPlayer, ACT::MOVEHILIGHT, false, {});
        MoveOrAim(hex, sCurrentPlayer, !MapRanges::ReachesNearer(sCurrentPlayer));
    }

    Ref<PlayerBase> tapped = UnitOn(hex);
    // Looked at after the order, so a unit that has just set off or struck shows no message.
    bool isWaiting = sCurrentPlayer.m_sAct == ACT::IDLE || sCurrentPlayer.IsAwaitingOrders();
    if (!tapped || !isWaiting || !IsOutOfRange(hex, sCurrentPlayer)) return;
    ++tapped->m_nInfoClickCount;
    g_Hud->DrawUnitMessage(tapped, WhyNot(*tapped, sCurrentPlayer));
}

void OnReceivePVPAction(const Ref<Hex>& hex) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    if (!hex || !unit) return;
    Give(hex, *unit);
}

// Must agree with Give and GoOrPass on what ends a turn: a pass on the unit's own hex, or a
// confirmed strike. HexTap uses the answer to lock further taps and to choose the action it sends.
bool IsPassAction(const Ref<Hex>& hex, const PlayerBase& sCurrentPlayer) {
    bool passes = hex == sCurrentPlayer.m_sCurHex && hex->m_bMovable && !hex->m_bAttackable;
    return (passes && sCurrentPlayer.IsAwaitingOrders()) || ConfirmsAttack(hex, sCurrentPlayer);
}

void MoveProcess(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer) {
    MoveOrAim(hex, sCurrentPlayer, false);
}

void EqualAttackDistanceMoveProcess(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer) {
    MoveOrAim(hex, sCurrentPlayer, true);
}

// Does not check that the unit was aiming. Give does so through ConfirmsAttack; other callers must
// do it themselves.
void AttackProcess(const Ref<Hex>& hex, PlayerBase& sCurrentPlayer) {
    Attack::AttackPlayer(&sCurrentPlayer, UnitOn(hex));
}

}  // namespace HexOrders
