/*
 * Fetches arena rankings, fight records, revenge opponents and replays, and brings the player into
 * the matching screen or battle. Senders for the lists and for revenge first look at what is
 * already held and return false when nothing needs to be asked. Replies store their data in
 * `UserData` before they announce it or open a screen. Both ways to a replay meet in `PlayReplay`,
 * which goes through `ArenaEntry`.
 */
#include "net/requests/arena/ArenaRecordRequests.h"

#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/pvp/RealTimeBattle.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/arena/ArenaEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/hero/HeroStore.h"
#include "state/social/OtherUserData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "util/arena/ArenaChecks.h"
#include "util/arena/stArenaMatchShowData.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

// Rankings count as fresh for ten minutes, the log for one.
constexpr int ARENA_RANKINGS_FRESH_SECONDS = 600, ARENA_LOG_FRESH_SECONDS = 60;
// The values by which a reply says what it holds. The flag in the request matches them: false is
// 0, true is 1.
constexpr int RANKINGS_AND_LOG = 0, LOG_ONLY = 1;
constexpr int REPLAY_DOES_NOT_PLAY = 22718;

// When each list was last asked for, in GMT seconds. Sending sets them, not the reply.
UserValue<int> m_SendUpdateTime_ArenaRankingList, m_SendUpdateTime_ArenaResultList,
    m_SendUpdateTime_ArenaBattleLogList;

}  // namespace

bool SendPacket_ArenaResultList() {
    // Rankings asked for 300 seconds ago and a log 90 seconds ago give a request for the log only.
    // If the log was asked for 30 seconds ago, nothing is sent. Rankings 700 seconds old bring
    // both, however new the log is.
    bool isLogOnly = IsRecent(m_SendUpdateTime_ArenaRankingList, ARENA_RANKINGS_FRESH_SECONDS);
    if (isLogOnly && IsRecent(m_SendUpdateTime_ArenaResultList, ARENA_LOG_FRESH_SECONDS)) return false;
    // A request that could not be sent still returns true but leaves the times alone, so the next
    // call tries again.
    if (!SendRequest(CI_Arena_RankingAndRecord, isLogOnly)) return true;
    int now = UtilFunction::GetNowGmTimeSecond();
    m_SendUpdateTime_ArenaResultList = now;
    if (!isLogOnly) m_SendUpdateTime_ArenaRankingList = now;
    return true;
}

void ForgetArenaBattleLogTime() {
    m_SendUpdateTime_ArenaBattleLogList = 0;
    // With the rankings no longer recent, `SendPacket_ArenaResultList` asks for everything and
    // does not look at its log time, which is why that one need not be reset.
    m_SendUpdateTime_ArenaRankingList = 0;
}

bool SendPacket_ArenaBattleLog() {
    if (IsRecent(m_SendUpdateTime_ArenaBattleLogList, ARENA_LOG_FRESH_SECONDS)) return false;
    if (SendRequest(CI_Arena_GetBattleLogList))
        m_SendUpdateTime_ArenaBattleLogList = UtilFunction::GetNowGmTimeSecond();
    return true;
}

bool SendPacket_ArenaRevengeData(int nResultSN) {
    // Opponents are kept by the number of the fight. False means that this one is here already and
    // `GetRevengeDeckInfo` can be used at once.
    if (UserData::sRevengeArenaMatchUserDatas->GetData(nResultSN)) return false;
    SendRequest(CI_Arena_Revenge_Data, nResultSN);
    return true;
}

List GetRevengeDeckInfo(int nResultSN) {
    auto own = stArenaMatchShowData::OfPlayer();
    auto opponent =
        stArenaMatchShowData::OfOpponent(1, UserData::sRevengeArenaMatchUserDatas->GetData(nResultSN));
    auto fight = UserData::sArenaResultDatas->GetData(nResultSN);
    // The braces copy the two pointers, not what they point to, so the changes reach the objects
    // returned below. The stars are 0 when the fight is not in the list or the side has no match
    // data.
    for (auto& side : {own, opponent}) {
        side->nRewardArenaStar = fight && side->sArenaMatchUserData ? fight->nRewardArenaStar : 0;
        side->isDisable = false;
    }
    return {own, opponent};
}

bool SendPacket_Arena_GetReplayLog(int nRSN) {
    return SendRequest(CI_Arena_GetReplayData, nRSN);
}
void SendPacket_Arena_GetReplayDataAll(int nRSN) {
    SendRequest(CI_Arena_GetReplayDataAll, nRSN);
}
void SendPacket_Arena_SetReplayDataError(int nRSN) {
    SendRequest(CI_Arena_SetReplayDataError, nRSN);
}
void SendPacket_RealTimeAction(const RealTimePVPActionData& sRealTimePVPActionData) {
    SendRequest(CI_PVPAction, sRealTimePVPActionData);
}

namespace {

// The order is that of the wire, with the ranking parts on both sides of the fight records.
// `hasRankings` must therefore be the same for both blocks, or the later reads start at the wrong
// place.
void ReadArenaLog(InPacket& iPacket, bool hasRankings) {
    if (hasRankings) {
        UserData::lWorldRankingData->DecodeData(iPacket);
        UserData::lPrevWorldRankingData->DecodeData(iPacket);
        UserData::lMyRankingData->DecodeData(iPacket);
    }
    UserData::sArenaResultDatas->DecodeData(iPacket);
    UserData::dArenaRevengeCountDatas->DecodeData(iPacket);
    if (hasRankings) {
        UserData::nCurrentArenaRankMasterGradeUserCount = iPacket.Decode4();
        UserData::nPrevArenaRankMasterGradeUserCount = iPacket.Decode4();
    }
    UserData::sArenaReplayDatas->DecodeData(iPacket);
}

void OnResponseArenaRankingAndRecord(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int kind = iPacket.Decode1();
    // Another kind reads nothing more, but both events below still go out.
    if (kind == RANKINGS_AND_LOG || kind == LOG_ONLY) ReadArenaLog(iPacket, kind == RANKINGS_AND_LOG);
    UtilEventManager::hitCheckArenaRank(kind);
    Announce(IC_Arena_RankingAndRecord);
}

void OnResponseArenaRevengeData(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int fight = iPacket.Decode4();
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Arena_Revenge");
    auto opponent = Read<ArenaMatchUserData>(iPacket);
    UserData::dOtherHeroAccountStat->SetData(opponent->sHeroAccountStat);
    // Must precede the new screen: `GetRevengeDeckInfo` finds the opponent under this number.
    UserData::sRevengeArenaMatchUserDatas->Datas.Set(fight, opponent);
    SSSceneManager::AddScreen("ZiVuriScreen_Arena_ExploreDeck", List{GetRevengeDeckInfo(fight), 1, fight});
}

void OnResponseArenaBattleLog(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Fills the same replay list as `ReadArenaLog`, so either reply provides what
    // `OnResponseArenaReplayLog` searches.
    UserData::sArenaReplayDatas->DecodeData(iPacket);
    Announce(IC_Arena_GetBattleLogList);
}

void PlayReplay(const Ptr<ReplayData>& replay, const Ptr<ReplayInGameData>& moves) {
    // Set first, because both `CheckCostumes` and the battle's start read the opponent from here.
    // `replay` must not be null.
    UserData::sCurrentBattleMatchUserData = replay->GetDefenderArenaMatchUserData();
    ArenaEntry::CheckCostumes();
    ArenaEntry::StartReplay(replay, moves);
}

void OnResponseArenaReplayLog(InPacket& iPacket) {
    // Only a failure is announced; after a success the battle itself opens.
    if (int nResult = ReadResult(iPacket)) return Announce(IC_Arena_GetReplayData, nResult);
    auto moves = Read<ReplayInGameData>(iPacket);
    // This reply holds the moves alone, and the replay they belong to comes from the list. If it
    // is not there, nothing starts.
    if (auto replay = UserData::sArenaReplayDatas->GetData(moves->nRSN)) PlayReplay(replay, moves);
}

void OnResponseArenaReplayDataAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Here the replay travels with its moves, so it need not be in the player's list.
    auto replay = Read<ReplayData>(iPacket);
    auto moves = Read<ReplayInGameData>(iPacket);
    if (UtilFunction::CheckReplayDataAndShowToolTip(replay)) PlayReplay(replay, moves);
}

void OnResponseArenaSetReplayDataError(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Marks the replay if the list has it; the popup appears either way.
    if (auto replay = UserData::sArenaReplayDatas->GetData(iPacket.Decode4())) replay->nReplayDataError = 1;
    // The battle scene is closed before the lobby is opened, in the popup's callback.
    ShowResultPopup(REPLAY_DOES_NOT_PLAY, [](SSController&) {
        SSSceneManager::CheckSceneClose("ZiVuriPlay02");
        GoToScreen("ZiVuriScreen_Arena_Lobby");
    });
}

void OnResponsePVPAction(InPacket& iPacket) {
    // This packet has no result in front; the action starts with the first byte. It is dropped
    // when no battle is running.
    auto action = Read<RealTimePVPActionData>(iPacket);
    if (auto battle = RealTimeBattle::Current()) battle->TouchHex(action->TouchPoint);
}

const PacketFamily s_arenaRecords([] {
    AddPacketHandler(IC_Arena_RankingAndRecord, OnResponseArenaRankingAndRecord);
    AddPacketHandler(IC_Arena_Revenge_Data, OnResponseArenaRevengeData);
    AddPacketHandler(IC_Arena_GetBattleLogList, OnResponseArenaBattleLog);
    AddPacketHandler(IC_Arena_GetReplayData, OnResponseArenaReplayLog);
    AddPacketHandler(IC_Arena_GetReplayDataAll, OnResponseArenaReplayDataAll);
    AddPacketHandler(IC_Arena_SetReplayDataError, OnResponseArenaSetReplayDataError);
    AddPacketHandler(IC_PVPAction, OnResponsePVPAction);
});

}  // namespace
}  // namespace NetworkManager
