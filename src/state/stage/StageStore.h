#pragma once
#include "state/Stored.h"

struct BestPlayTimeDatas;
struct BossRaidDeckUseDatas;
struct BossRaidDungeonDatas;
struct BossRaidRankingDatas;
struct LastBattleData;
struct MultiUserStageClearAreaProgressDatas;
struct RiftDungeonAlarmDatas;
struct RiftDungeonData;
struct RiftDungeonDatas;
struct RiftUserDungeonDatas;
struct SpecialDungeonTicketDatas;
struct StageClearAreaProgressDatas;
struct StageClearGrades;
struct StageClearStatStageDatas;
struct TowerStageClearDeckUserDatas;
struct TowerStageData;
struct TowerStageDatas;

/// How far the player has come: in stages, towers, rifts and boss raids.
namespace UserData {

extern UserRecord<LastBattleData> sLastBattleData;
extern UserRecord<BestPlayTimeDatas> dBestPlayTimeDatas;
extern UserRecord<StageClearGrades> dStageClearGrades;
extern UserRecord<StageClearAreaProgressDatas> dStageClearAreaProgressDatas;
extern UserRecord<StageClearStatStageDatas> dStageClearStatStageDatas;
extern UserRecord<MultiUserStageClearAreaProgressDatas> dFriendStageClearAreaProgressDatas;

extern UserRecord<TowerStageData> sTowerStageData;
extern UserRecord<TowerStageDatas> dFriendTowerStageDatas;
extern UserRecord<TowerStageClearDeckUserDatas> lTowerStageClearDeckUserData;
/// How the last month ended in the hard tower; the home screen tells of it once.
extern UserValue<int> nPrevTowerHardFloor, nPrevTowerHardRanking, nPrewTowerHardRankingRatio;

extern UserRecord<RiftDungeonDatas> lRiftDungeonDatas;
extern UserRecord<RiftDungeonData> SelectRiftDungeonData;       // the one to be played
extern UserRecord<RiftUserDungeonDatas> dRiftUserDungeonDatas;  // and who has been in it
extern UserRecord<RiftDungeonData> m_sFindRiftDungeonData;      // the one found last
extern UserRecord<RiftDungeonAlarmDatas> dRiftDungeonAlarmDatas;
extern UserRecord<SpecialDungeonTicketDatas> dSpecialDungeonTicketDatas;

extern StoredRecord<BossRaidDungeonDatas> dBossRaidDungeonDatas;
extern StoredRecord<BossRaidDeckUseDatas> dBossRaidDeckUseDatas;
/// For each boss: the best players, the player's own rows, and those that a search has found.
extern StoredRecord<BossRaidRankingDatas> dBossRaidWaterRankingDatas, dBossRaidFireRankingDatas,
    dBossRaidNatureRankingDatas, dBossRaidLightRankingDatas, dBossRaidDarkRankingDatas;
extern StoredRecord<BossRaidRankingDatas> dBossRaidWaterMyRankingDatas, dBossRaidFireMyRankingDatas,
    dBossRaidNatureMyRankingDatas, dBossRaidLightMyRankingDatas, dBossRaidDarkMyRankingDatas;
extern StoredRecord<BossRaidRankingDatas> dBossRaidWaterFindRankUserDatas, dBossRaidFireFindRankUserDatas,
    dBossRaidNatureFindRankUserDatas, dBossRaidLightFindRankUserDatas, dBossRaidDarkFindRankUserDatas;

}  // namespace UserData
