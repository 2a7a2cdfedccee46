// The part of the arena's session that runs during a battle: neither side carries out an action before the
// server has numbered it and sent it to both.
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/pvp/LiveArenaScenes.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/pvp/RealTimeBattle.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "ui/overlays/UIToastMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using State = _tagRealTimeStateType;
using Action = _tagRealTimePVPAction;

namespace {

// What the busy sign waits for.
constexpr char LOADING[] = "EnterPVPGameComplete";
// Showing and hiding must use the same key, since hiding names the wait that is to end.
constexpr char ABSENCE[] = "OnResponsePVPOtherUserDisconnectSocket";
constexpr int WAITING_FOR_OTHER = 22831, OTHER_HAS_LEFT = 22838;

// The pointer is followed directly, so the room data must exist before a battle packet is handled
// or sent.
RealTimePVPRoomData& BattleRoom() {
    return *UserData::dRealTimePVPRoomData;
}

// Logs the three locks that have setters. ClearLocks and changes of m_bSendAction write no line.
void SetLock(bool& lock, const char* name, bool isOn) {
    lock = isOn;
    UtilFunction::Log(Format("[RealTime] {0} : {1}", name, isOn));
}

}  // namespace

void NetworkPVPManager::ListenToBattle() {
    Listen(IC_EnterPVPGame, &NetworkPVPManager::OnEnterPVPGame);
    Listen(IC_EnterPVPGameComplete, &NetworkPVPManager::OnEnterPVPGameComplete);
    Listen(IC_PVPAction, &NetworkPVPManager::OnPVPAction);
    Listen(IC_PVPActionComplete, &NetworkPVPManager::OnPVPActionComplete);
    Listen(IC_PVPOtherUserDisconnectSocket, &NetworkPVPManager::OnOtherUserDisconnectSocket);
    Listen(IC_PVPOtherUserReconnectSocket, &NetworkPVPManager::OnOtherUserReconnectSocket);
    Listen(IC_PVPEscape, &NetworkPVPManager::OnPVPEscape);
}

// The locks.

void NetworkPVPManager::SetMoveLock(bool isOn) {
    SetLock(m_bMoveLock, "bMoveLock", isOn);
}
void NetworkPVPManager::SetTurnOverLock(bool isOn) {
    SetLock(m_bTurnOverLock, "bTurnOverLock", isOn);
}
void NetworkPVPManager::SetSelectSkillLock(bool isOn) {
    SetLock(m_bSelectSkillLock, "bSelectSkillLock", isOn);
}

// One set flag is enough to hold the player back. ClearLocks leaves bTurnOver alone, so a turn
// that is over stays closed after a completed action, until START arrives or a login starts
// afresh.
bool NetworkPVPManager::PlayOn() const {
    return !bTurnOver && !m_bMoveLock && !m_bTurnOverLock && !m_bSelectSkillLock && !m_bSendAction;
}
void NetworkPVPManager::ClearLocks() {
    m_bMoveLock = m_bTurnOverLock = m_bSelectSkillLock = m_bSendAction = false;
}
void NetworkPVPManager::ResetState() {
    ClearLocks();
    bSendRankMatch = bSendFriendlyMatch = false;
    nDisconnectUser = 0;
}

// Entering.

void NetworkPVPManager::OnEnterPVPGame(InPacket& iPacket) {
    SetCurState(State::Enter);
    // What is left of the last duel must go: a login during this one would send the old result,
    // and TakeResult would take the first reply for a repeated one.
    m_result.reset();
    m_hasResult = m_hasOtherLeft = false;
    m_PVPMatchData.DecodeData(iPacket);
    BattleRoom().nRandomSeed = iPacket.Decode4();
    UtilEventManager::hitCheckPacketResponse(IC_EnterPVPGame, 0);
}

// Turns false when OnEnterPVPGameComplete sets Ingame or when the battle goes away. Either ends
// the loop in ShowThatOtherLoads, which then takes its sign down.
bool NetworkPVPManager::IsWaitingInBattle() const {
    return m_CurState == State::Enter && RealTimeBattle::Current();
}

/// The other side may take longer than the busy sign lasts.
Routine NetworkPVPManager::ShowThatOtherLoads() {
    for (; IsWaitingInBattle(); co_await NextFrame())
        UIWaiter::ShowWaiter(true, LOADING, ResManagerMessage::GetMsg(WAITING_FOR_OTHER), false);
    UIWaiter::ShowWaiter(false, LOADING);
}

void NetworkPVPManager::SendPacket_EnterPVPGameComplete() {
    // The other side left before this battle had loaded, and WinByEscape could only note it. The
    // win is carried out now, and the server is not told that loading is complete.
    if (m_hasOtherLeft) return WinByEscape();
    StartRoutine(ShowThatOtherLoads());
    OutPacket packet(CI_EnterPVPGameComplete);
    packet.Encode4(BattleRoom().nRoomSrl);
    packet.Encode4(UserData::USN);
    SendPacket(packet);
}

void NetworkPVPManager::OnEnterPVPGameComplete(InPacket& iPacket) {
    UIWaiter::ShowWaiter(false, LOADING);
    SetCurState(State::Ingame);
    iPacket.Decode1();
    BattleRoom().nNextTurnTime = iPacket.Decode4();
    // The turn time above is taken from each such packet, but the game starts only if the old
    // value was 0; exchange leaves 1 behind for the next one.
    if (std::exchange(BattleRoom().nEnterComplete, 1) > 0) return;  // told again after a lost connection
    if (auto battle = RealTimeBattle::Current()) battle->StartGame();
}

// Actions.

void NetworkPVPManager::SendPacket_RealTimeAction(RealTimePVPActionData& action) {
    // An action carries the number of the last one that arrived. If it was made at 6 and 7 has
    // come in since, it is dropped before any lock is set.
    if (action.nPVPActiontNum != BattleRoom().nCurrentActionNumer)
        return;  // made before the last one arrived
    // Keeps PlayOn false until the server sends back an action with a new number or the locks are
    // cleared.
    m_bSendAction = true;
    if (auto battle = RealTimeBattle::Current()) {
        action.nCurTurn = battle->GetRemainTurn();
        // An ID of 0 leaves the hero that the caller has entered.
        if (int hero = battle->CurrentHeroID()) action.nCurHeroID = hero;
    }
    OutPacket packet(CI_PVPAction);
    packet.Encode4(BattleRoom().nRoomSrl);
    action.EncodeData(packet);
    SendPacket(packet);
}

void NetworkPVPManager::OnPVPAction(InPacket& iPacket) {
    RealTimePVPActionData action;
    action.DecodeData(iPacket);
    // If 7 is current and 7 arrives again, it is not carried out twice. The completion is repeated
    // only if it was sent and not yet confirmed; otherwise there is nothing to answer here.
    if (action.nPVPActiontNum == BattleRoom().nCurrentActionNumer) {  // it comes again
        if (m_bCompletePacket) SendPacket_RealTimeActionComplete();
        return;
    }
    SetSelectSkillLock(false);
    m_bSendAction = false;
    BattleRoom().nNextTurnTime = action.tNextTurnTime;
    // Must be stored before the completion is sent, which reports this number, and before the
    // battle makes another action, which is checked against it.
    BattleRoom().nCurrentActionNumer = action.nPVPActiontNum;

    // START only opens the next turn and is confirmed at once. Other kinds go to the battle.
    if (action.eActionType == Action::START) {
        bTurnOver = false;
        SetTurnOverLock(false);
        return SendPacket_RealTimeActionComplete();
    }
    if (auto battle = RealTimeBattle::Current()) battle->Take(action);
}

void NetworkPVPManager::SendPacket_RealTimeActionComplete() {
    nDisconnectUser = 0;
    ClearLocks();
    // Stays set until OnPVPActionComplete confirms it or a login starts afresh. Until then a
    // repeated action or a login into Ingame sends the completion again.
    m_bCompletePacket = true;
    auto battle = RealTimeBattle::Current();
    OutPacket packet(CI_PVPActionComplete);
    packet.Encode4(BattleRoom().nRoomSrl);
    packet.Encode4(UserData::USN);
    packet.Encode4(BattleRoom().nCurrentActionNumer);
    packet.Encode4(battle ? battle->GetRemainTurn() : 0);
    packet.Encode4(battle ? battle->CurrentHeroID() : 0);
    SendPacket(packet);
}

void NetworkPVPManager::OnPVPActionComplete(InPacket&) {
    m_bCompletePacket = false;
    nDisconnectUser = 0;
    ClearLocks();
}

// Covers three of the five flags that PlayOn checks. With all three off, bTurnOver or
// m_bSendAction may still hold the player back.
std::string NetworkPVPManager::LocksText() const {
    return Format("bMoveLock : {0} bTurnOverLock : {1} bSelectSkillLock : {2}", m_bMoveLock, m_bTurnOverLock,
                  m_bSelectSkillLock);
}

void NetworkPVPManager::TurnOver() {
    auto battle = RealTimeBattle::Current();
    // Only the side that owns the unit asks for the turn; the other returns here and waits for the
    // START that the server sends.
    if (!sUnit || !battle || !battle->IsOwnUnit(sUnit)) return;
    RealTimePVPActionData action;
    // Taken fresh at each call, so that a repetition after a login passes the number check in
    // SendPacket_RealTimeAction.
    action.nPVPActiontNum = BattleRoom().nCurrentActionNumer;
    action.nCSN = UserData::CSN;
    action.eActionType = Action::START;
    SendPacket_RealTimeAction(action);
}

// The end.

void NetworkPVPManager::SendResult(const OutPacket& result) {
    m_result = result;
    SendPacket(result);
}

bool NetworkPVPManager::TakeResult() {
    m_result.reset();
    nDisconnectUser = 0;
    // The first reply finds false and gives true, a second finds true and gives false.
    // OnEnterPVPGame sets it back for the next duel.
    return !std::exchange(m_hasResult, true);
}

// The other side's connection.

void NetworkPVPManager::OnOtherUserDisconnectSocket(InPacket& iPacket) {
    iPacket.Decode4();
    int passed = iPacket.Decode4();
    nDisconnectUser = iPacket.Decode4();
    // The time left is the limit less what has passed: with a limit of 60 and 20 passed, 40. It
    // can fall below 0 here; ShowAbsence raises it to 0.
    auto seconds = static_cast<float>(Tuning("c_realtime_arena_breakaway_time") - passed);
    if (auto battle = RealTimeBattle::Current())
        battle->ShowDisconnectionTime(seconds);
    else
        m_nDisconnectionTime = seconds;
}

void NetworkPVPManager::ShowAbsence(float& secondsLeft) const {
    constexpr int OWN_CONNECTION_LOST = 20418, OTHER_IS_AWAY = 22864;
    // The caller owns the count, and each call takes one frame's real time off it, so it must be
    // called once a frame. With 0.01 left and a frame of 0.02 it stops at 0.
    secondsLeft = std::max(0.f, secondsLeft - Clock::RealDelta());
    std::string text = nDisconnectUser == UserData::USN
                           ? ResManagerMessage::GetMsg(OWN_CONNECTION_LOST)
                           : ResManagerMessage::GetMsg(OTHER_IS_AWAY, {ToInt(secondsLeft)});
    UIWaiter::ShowWaiter(true, ABSENCE, text);
}
void NetworkPVPManager::HideAbsence() {
    UIWaiter::ShowWaiter(false, ABSENCE);
}
void NetworkPVPManager::EndWaits() {
    for (const char* waiting : {LiveArena::LOBBY, LOADING, ABSENCE}) UIWaiter::ShowWaiter(false, waiting);
}

// The time in the packet belongs to the turn if a battle runs, and otherwise to the choice of
// heroes.
void NetworkPVPManager::OnOtherUserReconnectSocket(InPacket& iPacket) {
    nDisconnectUser = 0;
    HideAbsence();
    (RealTimeBattle::Current() ? BattleRoom().nNextTurnTime : BattleRoom().nSelectHeroTime) =
        iPacket.Decode4();
}

void NetworkPVPManager::OnPVPEscape(InPacket&) {
    nDisconnectUser = 0;
    EndWaits();
    // Scaled along with the clock: at a time scale of 2 it asks for 6, which game time runs
    // through in 3 real seconds.
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(OTHER_HAS_LEFT), 3 * Clock::TimeScale());
    WinByEscape();
}

void NetworkPVPManager::WinByEscape() {
    auto battle = RealTimeBattle::Current();
    // Without a battle the win is only noted, and SendPacket_EnterPVPGameComplete comes back here
    // for it. With one, the note is cleared.
    m_hasOtherLeft = !battle;
    if (!battle) return;  // once it has loaded
    // The battle may still be in Enter, waiting for the other side; leaving that state ends the
    // wait in ShowThatOtherLoads.
    SetCurState(State::Ingame);
    battle->EndGameByEscape();
}
