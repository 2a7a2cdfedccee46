/*
 * Defines the variables that StageStore.h declares, so that one copy of each is shared by the
 * whole program. The header only forward-declares the record types; they are complete here, where
 * the variables are constructed. Construction follows the order written below, but C++ promises no
 * order towards globals of other source files, so the initializer of another global should not
 * read them.
 */
#include "state/stage/StageStore.h"

#include "state/stage/BestPlayTimeData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageClearHeroDeckStatsData.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"

namespace UserData {

UserRecord<LastBattleData> sLastBattleData;
UserRecord<BestPlayTimeDatas> dBestPlayTimeDatas;
UserRecord<StageClearGrades> dStageClearGrades;
UserRecord<StageClearAreaProgressDatas> dStageClearAreaProgressDatas;
UserRecord<StageClearStatStageDatas> dStageClearStatStageDatas;
UserRecord<MultiUserStageClearAreaProgressDatas> dFriendStageClearAreaProgressDatas;

UserRecord<TowerStageData> sTowerStageData;
UserRecord<TowerStageDatas> dFriendTowerStageDatas;
UserRecord<TowerStageClearDeckUserDatas> lTowerStageClearDeckUserData;
// Plain numbers, not records. Each name must match its extern declaration letter by letter, or
// users of the header fail to link.
UserValue<int> nPrevTowerHardFloor, nPrevTowerHardRanking, nPrewTowerHardRankingRatio;

UserRecord<RiftDungeonDatas> lRiftDungeonDatas;
UserRecord<RiftDungeonData> SelectRiftDungeonData;
UserRecord<RiftUserDungeonDatas> dRiftUserDungeonDatas;
UserRecord<RiftDungeonData> m_sFindRiftDungeonData;
UserRecord<RiftDungeonAlarmDatas> dRiftDungeonAlarmDatas;
UserRecord<SpecialDungeonTicketDatas> dSpecialDungeonTicketDatas;

StoredRecord<BossRaidDungeonDatas> dBossRaidDungeonDatas;
StoredRecord<BossRaidDeckUseDatas> dBossRaidDeckUseDatas;
// All fifteen boss raid rankings have the same type, so the compiler won't notice when one element
// or kind is taken for another.
StoredRecord<BossRaidRankingDatas> dBossRaidWaterRankingDatas, dBossRaidFireRankingDatas,
    dBossRaidNatureRankingDatas, dBossRaidLightRankingDatas, dBossRaidDarkRankingDatas;
StoredRecord<BossRaidRankingDatas> dBossRaidWaterMyRankingDatas, dBossRaidFireMyRankingDatas,
    dBossRaidNatureMyRankingDatas, dBossRaidLightMyRankingDatas, dBossRaidDarkMyRankingDatas;
StoredRecord<BossRaidRankingDatas> dBossRaidWaterFindRankUserDatas, dBossRaidFireFindRankUserDatas,
    dBossRaidNatureFindRankUserDatas, dBossRaidLightFindRankUserDatas, dBossRaidDarkFindRankUserDatas;

}  // namespace UserData
