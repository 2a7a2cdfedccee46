/*
 * Ends a real-time battle in two steps: the local side reports its outcome over the live session,
 * and the answer opens the arena's result popup. The handler is not tied to the report, since an
 * answer may arrive without one, so TakeResult lets a result through only when it is still due.
 * The popup is opened by a routine on the GameManager, because it may have to wait for a toast to
 * go.
 */
#include "battle/end/LiveArenaResult.h"

#include "battle/end/BattleEnd.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/BattleParts.h"
#include "engine/base/Clock.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/requests/Reply.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleResultData.h"
#include "ui/overlays/UIToastMsg.h"

namespace LiveArenaResult {
namespace {

void Report(bool isEscape) {
    using enum PacketProtocol::ECLIENTINTER;
    _tagGAME_RESULT_TYPE outcome = GameManager::GetInstance()->m_sBattleResultData->eResult;
    // A win by escape means the other side has left, so the player's living units, towers
    // excepted, play their victory animation here.
    if (isEscape && outcome == _tagGAME_RESULT_TYPE::WIN)
        for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
            if (unit->m_bPlayerTeam && !unit->m_bTowerHero && !unit->bDead)
                g_Show->UnitAnimation(unit, UnitAniType::VICTORY, true);

    // Only an escape that loses goes out as CI_PVPEscape; one that wins is sent as an ordinary
    // result. The contents are the same for both.
    OutPacket packet(isEscape && outcome == _tagGAME_RESULT_TYPE::LOSE ? CI_PVPEscape : CI_PVP_ResultStage);
    packet.Encode4(UserData::dRealTimePVPRoomData->nRoomSrl);
    packet.Encode4(UserData::USN);
    ResultRequest::AddResult(packet);
    if (auto live = LiveSession()) live->SendResult(packet);
}

/// A toast may be saying that the other player has left.
Routine GoRealTimePVPBattleResult(List shown) {
    constexpr double LONGEST_WAIT = 3;
    // Waits a frame at a time while the toast is up, but not much beyond three seconds: begun at
    // 10.0, it goes on at the first frame after 13.0 even if the toast is still there.
    for (double end = Clock::RealTime() + LONGEST_WAIT;
         UIToastMsg::IsShowingToolTip() && Clock::RealTime() <= end;)
        co_await NextFrame();
    SSSceneManager::PopUp("ZiVuriPopup_RealTimeArena_Result", shown);
}

const ModeEnd s_liveArena(AreaModeType::RealTime_PVPDungeon, Report);

}  // namespace

void OnResponsePVP_ResultStage(InPacket& iPacket) {
    if (!NetworkPVPManager::GetInstance()->TakeResult()) {
        // Moving the position to the end counts the unread rest as consumed.
        iPacket.Position = iPacket.Length();  // it is counted already
        return;
    }
    Ref<GameManager> game = GameManager::GetInstance();
    if (game) {
        // The battle is closed before the code is read, so that it is over and takes no more input
        // even when the answer is an error.
        game->m_bGameOver = true;
        BattleEnd::CloseOutcome();
        game->SetGamePlayStatus(GamePlayStutas::NoTouch);
    }
    NetworkPVPManager::EndWaits();
    if (int code = iPacket.Decode4()) return NetworkManager::ShowResultAndLeave(code, ResultRequest::HOME);

    ResultRequest::ForgetLastBattle();
    _tagGAME_RESULT_TYPE outcome = ResultRequest::ReadResult(iPacket)->eResult;
    UserData::dMyRealTimePVPData->DecodeData(iPacket);
    int addArenaPoint1 = iPacket.Decode4();
    int addArenaPoint2 = iPacket.Decode4();
    int reward = NetworkManager::TakeGain(iPacket)->Amount;
    // The routine takes its list by value, so the values outlive this handler. Without a battle
    // the arena data is still updated, but no popup follows.
    if (game)
        game->StartRoutine(GoRealTimePVPBattleResult(List{outcome, addArenaPoint1, addArenaPoint2, reward}));
}

}  // namespace LiveArenaResult
