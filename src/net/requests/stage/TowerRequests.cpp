/*
 * Asks the server for tower state, rankings and cleared decks, and stores the replies in
 * `UserData` before announcing them. The guarded senders compare the time of the last asking with
 * a freshness span, and stamp that time only when `SendRequest` succeeds. A refused info reply
 * sets the time back to 0. The reply handlers must read their packet in a fixed order, and
 * announce once it is decoded. `s_tower` at the end ties each handler to its reply id.
 */
#include "net/requests/stage/TowerRequests.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

// The hard tower's state grows stale ten times sooner than the normal one's: 60 seconds against
// 600.
constexpr int TOWER_FRESH_SECONDS = 600, HARD_TOWER_FRESH_SECONDS = 60, TOWER_RANKING_FRESH_SECONDS = 180;
constexpr const char* TOWER_CHOICE = "ZiVuriPopup_TowerStageMode";

UserValue<int> m_SendUpdateTime_TowerHardRankingList, m_SendUpdateTime_TowerHardMyRanking;

// True means that the data was stale, even when the request could not go out. In that case
// `askedAt` keeps its old value, and the next call tries again.
bool AskForTowerRanking(PacketProtocol::ECLIENTINTER request, UserValue<int>& askedAt, int isCurrentSeason) {
    if (IsRecent(askedAt, TOWER_RANKING_FRESH_SECONDS)) return false;
    if (SendRequest(request, isCurrentSeason)) askedAt = UtilFunction::GetNowGmTimeSecond();
    return true;
}

}  // namespace

bool SendPacket_TowerStageInfo() {
    int now = UtilFunction::GetNowGmTimeSecond();
    // A reset overrides freshness. With `nNextResetTime` at 1000, an asking at 990 and now 1001,
    // the data is only 11 seconds old, yet it is asked for again.
    bool isSameMonth = UserData::sTowerStageData->nNextResetTime >= now;
    if (isSameMonth && IsRecent(UserData::m_SendTowerStageInfoUpdateTime, TOWER_FRESH_SECONDS)) return false;
    // 1 until a reply has brought decks, then 0: `OnResponseTowerModeInfo` sets the flag, so later
    // replies need not carry them again.
    int wantsDecks = UserData::m_FirstSendTowerStageClearDeck == 0;
    if (SendRequest(CI_TowerMode_Info, wantsDecks)) UserData::m_SendTowerStageInfoUpdateTime = now;
    return true;
}

bool SendPacket_TowerHardStageInfo() {
    if (IsRecent(UserData::m_SendTowerHardStageInfoUpdateTime, HARD_TOWER_FRESH_SECONDS)) return false;
    if (SendRequest(CI_TowerMode_Hard_Info))
        UserData::m_SendTowerHardStageInfoUpdateTime = UtilFunction::GetNowGmTimeSecond();
    return true;
}

bool SendPacket_TowerHardRankingList(int nIsCurrentSeasonRank) {
    return AskForTowerRanking(CI_TowerMode_Hard_Ranking, m_SendUpdateTime_TowerHardRankingList,
                              nIsCurrentSeasonRank);
}

bool SendPacket_TowerHardMyRanking(int nIsCurrentSeasonRank) {
    return AskForTowerRanking(CI_TowerMode_Hard_MyRanking, m_SendUpdateTime_TowerHardMyRanking,
                              nIsCurrentSeasonRank);
}

// Needed because a climb can change the ranks while the 180 seconds are still running.
void ForgetTowerRankings() {
    m_SendUpdateTime_TowerHardRankingList = 0;
    m_SendUpdateTime_TowerHardMyRanking = 0;
}

void SendPacket_TowerModeNormalClearDeck(int nMonth, int nStageIndex) {
    SendRequest(CI_TowerMode_Normal_Clear_Deck, nMonth, nStageIndex);
}

void OpenTowerChoice() {
    GoByWayOf("ZiVuriScreen_Area", TOWER_CHOICE, [] { SSSceneManager::CheckPopUp(TOWER_CHOICE); });
}

namespace {

/// The next tap asks again, and does not lead in.
bool RefusedByTower(InPacket& iPacket, UserValue<int>& askedAt) {
    if (!Refused(iPacket)) return false;
    // The time was stamped on sending, so without this a refusal would pass for fresh data until
    // the span ran out.
    askedAt = 0;
    return true;
}

void OnResponseTowerModeInfo(InPacket& iPacket) {
    if (RefusedByTower(iPacket, UserData::m_SendTowerStageInfoUpdateTime)) return;
    // The blocks lie one behind the other in the packet, and each decoder starts where the one
    // before it stopped. A changed order would misread all that follows.
    UserData::sTowerStageData->DecodeData(iPacket);
    UserData::dFriendTowerStageDatas->DecodeData(iPacket);
    UserData::dFriendStageClearAreaProgressDatas->DecodeData(iPacket);
    UserData::sGuildData->DecodeData(iPacket);
    // The character holds its own copy of the guild's number, so this must come after the guild is
    // decoded.
    UserData::sCharacterData->GuildSN = UserData::sGuildData->GuildSN;
    // Decks follow only when this number is above 0. The flag is set only then, so a reply without
    // them leaves the next request asking for them.
    if (iPacket.Decode4() > 0) {
        UserData::m_FirstSendTowerStageClearDeck = 1;
        UserData::sStageClearDeckDatas->DecodeData(iPacket);
    }
    OpenTowerChoice();
    Announce(IC_TowerMode_Info);
}

void OnResponseTowerModeHardInfo(InPacket& iPacket) {
    if (RefusedByTower(iPacket, UserData::m_SendTowerHardStageInfoUpdateTime)) return;
    UserData::sTowerStageData->DecodeData(iPacket);
    Announce(IC_TowerMode_Hard_Info);
}

// The common tail of both ranking replies: the player's own entry, then the total count.
void ReadOwnTowerRanking(InPacket& iPacket) {
    UserData::sMyTowerHardRankingData->DecodeData(iPacket);
    UserData::nTowerHardTotalRankingCount = iPacket.Decode4();
}

void OnResponseTowerModeHardRanking(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The list lies ahead of the player's own entry in this packet, so it has to be read first.
    UserData::lTowerHardRankingData->DecodeData(iPacket);
    ReadOwnTowerRanking(iPacket);
    SSSceneManager::CheckPopUp("ZiVuriPopup_TowerHardRank");
    Announce(IC_TowerMode_Hard_Ranking);
}

void OnResponseTowerModeHardMyRanking(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    ReadOwnTowerRanking(iPacket);
    Announce(IC_TowerMode_Hard_MyRanking);
}

void OnResponseTowerModeNormalClearDeck(InPacket& iPacket) {
    UserData::lTowerStageClearDeckUserData->DecodeData(iPacket);
    // The stage's index follows the decks. When no row is found for it, the decks are still
    // announced and only the quest counter is left alone.
    auto stage = RowOf<DataStage_StageBase>(iPacket.Decode4());
    Announce(IC_TowerMode_Normal_Clear_Deck);
    if (stage) AddQuestValueData(_tagQUESTCATEGORY::VIEW_DUNGEON_INFO, stage->excelData.area);
}

// A new tower reply needs its line here, or the connection finds no handler and only logs a
// warning.
const PacketFamily s_tower([] {
    AddPacketHandler(IC_TowerMode_Info, OnResponseTowerModeInfo);
    AddPacketHandler(IC_TowerMode_Hard_Info, OnResponseTowerModeHardInfo);
    AddPacketHandler(IC_TowerMode_Hard_Ranking, OnResponseTowerModeHardRanking);
    AddPacketHandler(IC_TowerMode_Hard_MyRanking, OnResponseTowerModeHardMyRanking);
    AddPacketHandler(IC_TowerMode_Normal_Clear_Deck, OnResponseTowerModeNormalClearDeck);
});

}  // namespace
}  // namespace NetworkManager
