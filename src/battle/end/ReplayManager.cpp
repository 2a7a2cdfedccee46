/*
 * Keeps an arena fight as a list of actions and can play such a list back. While recording, cues
 * from g_Flow append actions as they happen; while playing, a routine waits until a unit of the
 * player's needs orders and gives it the next action. Both sides work on m_sReplayInGameData and
 * leave out the same units, those that do not obey the player, which keeps the list in step with
 * the turns. An action that does not fit ends the playback and marks the record as faulty.
 */
#include "battle/end/ReplayManager.h"

#include "battle/end/BattleEnd.h"
#include "battle/field/FlowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/rules/UnitOrders.h"
#include "battle/rules/attack/Attack.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "ui/popups/Ask.h"
#include "util/hero/InstantHero.h"

COMPONENT(ReplayManager, Component);

Ref<ReplayManager> ReplayManager::GetInstance() {
    return BesideGame<ReplayManager>();
}

// Recording

void ReplayManager::InitRecord(int nRandomSeed) {
    m_sReplayData->InitRecord(*UserData::sCurrentBattleMatchUserData);
    m_sReplayInGameData->InitRecord(nRandomSeed, GameManager::Battle().nLastArenaWeekBuffIndex);
    Listen(g_Flow->AddActionData_Pass, &ReplayManager::AddActionData_Pass);
    Listen(g_Flow->AddActionData_Move, &ReplayManager::AddActionData_Move);
    Listen(g_Flow->AddActionData_Skill, &ReplayManager::AddActionData_Skill);
    Listen(g_Flow->AddActionData_Escape, &ReplayManager::AddActionData_Escape);
}

Ptr<ReplayActionData> ReplayManager::AddActionData(const Ref<PlayerBase>& unit, Kind kind) {
    // Returns null for units that fight on their own, and callers must check for it. A missing
    // unit is allowed: an escape belongs to nobody and is stored with nHSN 0.
    if (unit && !unit->ObeysPlayer()) return nullptr;
    auto action = New<ReplayActionData>();
    action->nHSN = unit ? unit->m_nHSN : 0;
    action->ActionType = kind;
    m_sReplayInGameData->AddReplayTurnActionInfo(action);
    return action;
}

void ReplayManager::AddActionData_Move(Ref<PlayerBase> unit) {
    const auto& actions = m_sReplayInGameData->lReplayActionDatas;
    // Has to be fetched before AddActionData, which appends the new action; afterwards the last
    // entry would be the new one.
    Ptr<ReplayActionData> last = actions.empty() ? nullptr : actions.back();
    Ptr<ReplayActionData> action = AddActionData(unit, Kind::Move);
    if (!action) return;
    bool goesOn = last && last->ActionType == Kind::Move && last->nHSN == action->nHSN;
    // A unit that moves again directly after its own move starts where that move ended. Going from
    // A to B and then to C is recorded as A to B and B to C, so each step matches the hex the unit
    // stands on during playback.
    action->sMoveData->from = goesOn ? last->sMoveData->to : unit->m_sBeforeMoveHex->m_sMapPos;
    action->sMoveData->to = unit->m_lMoveHexs.back()->m_sMapPos;
}

void ReplayManager::AddActionData_Skill(Ref<PlayerBase> unit, int nSkillSlot, Ref<Hex> target) {
    Ptr<ReplayActionData> action = AddActionData(unit, Kind::Skill);
    if (!action) return;
    action->sSkillData->nSkillSlot = nSkillSlot;
    action->sSkillData->target = target->m_sMapPos;
}

// Playing. A record comes from another player: each of these is false when it cannot have happened.

static bool ReplayMove(PlayerBase& unit, const ReplayMoveData& move) {
    Ref<Hex> from = MapManager::GetInstance()->GetHex(move.from),
             to = MapManager::GetInstance()->GetHex(move.to);
    // The unit must stand exactly where the record says, and the goal must exist on this map. A
    // move to its own hex counts as done without giving an order.
    if (from != unit.m_sCurHex || !to) return false;
    if (to == from) return true;
    // The range is drawn and the unit put into its move state before the order is given.
    // MovePlayer then has the last word on whether the move fits.
    MapRanges::DrawMoveHexbyMoveRange(&unit, unit.m_sInstantHero->GetMoveRange(unit), false);
    unit.SetPlayerAction(ACT::MOVEHILIGHT);
    return UnitOrders::MovePlayer(from, to);
}

static bool ReplaySkill(PlayerBase& unit, const ReplaySkillData& use) {
    Ref<Hex> hex = MapManager::GetInstance()->GetHex(use.target);
    Ref<PlayerBase> target = hex ? PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true) : nullptr;
    // Checked before anything is changed on the unit. With three skills the slots 0 to 2 pass, and
    // 3 or a negative one is refused; so is a hex outside the map or without a target.
    if (!target || use.nSkillSlot < 0 || use.nSkillSlot >= std::ssize(unit.m_lSkillData)) return false;
    unit.setSkillSlot(use.nSkillSlot);
    g_Screen->OnUnitSelected(&unit);
    unit.m_lMoveHexs.clear();
    unit.SetPlayerAction(ACT::ATTACKHILIGHT);
    unit.m_sReadyAttackData = {true, target};
    MapTargets::drawAttackTargetHex(&unit, target);
    return Attack::AttackPlayer(&unit, target);
}

static bool ReplayAction(PlayerBase& unit, const ReplayActionData& action) {
    using enum ReplayActionData::eActionType;
    // The action must belong to the hero whose turn it is. This is where a battle that has drifted
    // away from its record is noticed.
    if (action.nHSN != unit.m_nHSN) return false;
    if (action.ActionType == Move) return ReplayMove(unit, *action.sMoveData);
    if (action.ActionType == Skill) return ReplaySkill(unit, *action.sSkillData);
    if (action.ActionType == Pass) unit.SetPlayerAction(ACT::PASS);
    // Only a pass gets here as a success. An escape is dealt with in Run before this is called.
    return action.ActionType == Pass;
}

void ReplayManager::InitReplay() {
    m_sReplayData = GameManager::Battle().sReplayData;
    // If no actions were handed over, the empty list from construction stays, and Run reports the
    // record as faulty at the first turn it should play.
    if (Ptr<ReplayInGameData> actions = GameManager::Battle().sReplayInGameData)
        m_sReplayInGameData = actions;
    Listen(g_Screen->ReplayTurnOverLock, &ReplayManager::SetTurnOverLock);
    // Stops Run when the battle is over, so that it does not look for further actions.
    Listen(g_Screen->ClearHeroTurnUI, &ReplayManager::OnBattleOver);
    StartRoutine(Run());
}

Routine ReplayManager::Run() {
    constexpr float BEAT = 0.5f;
    // This refers into the record itself, so m_sReplayInGameData must not be replaced while the
    // routine runs; InitReplay sets it before starting.
    const auto& actions = m_sReplayInGameData->lReplayActionDatas;
    for (size_t next = 0;;) {
        // Sits at the top of the loop so that every continue passes through it: it paces the
        // actions and also keeps the waiting from spinning.
        co_await Seconds(BEAT);
        Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
        // The lock is on from the start, so nothing is played until the first cue releases it.
        if (ReplayTurnOverLock || !GameManager::GetInstance()->checkGameInplayStatus()) continue;
        if (!unit || !unit->IsAwaitingOrders() || !unit->ObeysPlayer()) continue;

        // The index moves on only once a unit is ready for orders. After the last of three actions
        // it is 3, and a further turn gets null, which counts as a record that does not fit.
        Ptr<ReplayActionData> action = next < actions.size() ? actions[next++] : nullptr;
        if (action && action->ActionType == Kind::Escape) co_return ShowEscape();
        // After a success the same unit may still await orders, as with a move followed by a
        // skill; the next round then gives it the next action.
        if (action && ReplayAction(*unit, *action)) continue;
        UtilFunction::Log(Format("[Replay-Play] {0} of {1} does not fit {2}", next, actions.size(),
                                 unit->GetObject().Name()));
        co_return SetReplayDataError();
    }
}

void ReplayManager::ShowEscape() {
    constexpr int ATTACKER_HAS_LEFT = 25190;
    // The battle ends only from the message's callback, with the time scale put back to 1 first.
    // The recorded side is the player's here, so its escape counts as a defeat.
    Tell(this, ResManagerMessage::GetMsg(ATTACKER_HAS_LEFT), [] {
        Clock::SetTimeScale(1);
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, true);
    });
}

void ReplayManager::SetReplayDataError() {
    GameManager::GetInstance()->SetGamePlayStatus(GamePlayStutas::NoTouch);
    // The record may be missing from the local list, in which case only the server is told. The
    // mark in the list shows the fault without waiting for an answer.
    if (Ptr<ReplayData> listed = UserData::sArenaReplayDatas->GetData(m_sReplayData->nRSN))
        listed->nReplayDataError = 1;
    NetworkManager::SendPacket_Arena_SetReplayDataError(m_sReplayData->nRSN);
}
