/*
 * Translates the orders of a real-time arena session into calls on the battle's managers. The turn
 * itself stays with TurnFlow, the choice of a hex with HexOrders and the skills with SkillManager;
 * this class forwards to them and answers questions about the unit in turn. The session is looked
 * up anew where it is needed, because there may be none.
 */
#include "battle/flow/LiveBattle.h"

#include "battle/end/BattleEnd.h"
#include "battle/end/LiveArenaResult.h"
#include "battle/field/TurnManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/BattleStart.h"
#include "battle/flow/TurnFlow.h"
#include "battle/hud/controls/SkillManager.h"
#include "battle/terrain/HexOrders.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/wire/PacketProtocol.h"

COMPONENT(LiveBattle, Component);

void LiveBattle::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    RealTimeBattle::OnCreate();
    // Both packets end the battle through the same handler, whether a regular result or a loss by
    // disconnection.
    if (auto live = LiveSession())
        for (auto reply : {IC_PVP_ResultStage, IC_PVPDisconnectLose})
            live->AddPacketHandler(reply, LiveArenaResult::OnResponsePVP_ResultStage);
}

void LiveBattle::StartGame() {
    BattleStart::GetInstance()->StartGame();
}

void LiveBattle::EndGameByEscape() {
    BattleEnd::EndGame(_tagGAME_RESULT_TYPE::WIN, true);
}

int LiveBattle::GetRemainTurn() const {
    return TurnManager::GetInstance()->GetRemainTurn();
}

int LiveBattle::CurrentHeroID() const {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    // Zero means that no unit has the turn.
    return unit ? unit->HeroID() : 0;
}

bool LiveBattle::IsOwnUnit(const Ref<Component>& unit) const {
    return unit.As<PlayerBase>() && unit.As<PlayerBase>()->m_bPlayerTeam;
}

void LiveBattle::ShowDisconnectionTime(float seconds) {
    TurnManager::GetInstance()->m_nDisconnectionTime = seconds;
}

bool LiveBattle::AwaitsAction() const {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    // A unit on automatic play awaits nothing from the player, and neither does any unit once the
    // game is over.
    return unit && unit->IsAwaitingOrders() && !unit->GetAutoState() &&
           !GameManager::GetInstance()->m_bGameOver;
}

void LiveBattle::TouchHex(const MapPoint& point) {
    if (Ref<Hex> hex = MapManager::GetInstance()->GetHex(point)) return HexOrders::OnReceivePVPAction(hex);
    // A point without a hex gives nothing to carry out, so the action is reported complete at
    // once.
    if (auto live = LiveSession()) live->SendPacket_RealTimeActionComplete();
}

void LiveBattle::ApplyAbility(int slot) {
    SkillManager::GetInstance()->ApplyAbility(slot);
}

void LiveBattle::PassTurn() {
    AudioController::PlayEffect("CLICK_passturn");
    // Call this only while a unit has the turn.
    PlayerManager::GetInstance()->GetCurrentTurnPlayer()->SetPlayerAction(ACT::PASS);
}

void LiveBattle::RealTimeTurnOver(bool bAttackerDead) {
    TurnFlow::GetInstance()->RealTimeTurnOver(bAttackerDead);
}
