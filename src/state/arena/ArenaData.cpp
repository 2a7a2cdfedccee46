/*
 * Describes the arena record and finds the reward row that fits the player's standing. The row and
 * its rank index are derived from the points and the master ratio together, so they are current
 * only as of the last FindBaseData.
 */
#include "state/arena/ArenaData.h"

#include "engine/base/Describe.h"

DESCRIBE(ArenaData, nAttackStage, nRemainResetTime, nAttackSuccessCount, nPrevAttackSuccessCount,
         nBestAttackSuccessCount, nAttackFailCount, nPrevAttackFailCount, nBestAttackFailCount,
         nDefenseSuccessCount, nPrevDefenseSuccessCount, nBestDefenseSuccessCount, nDefenseFailCount,
         nPrevDefenseFailCount, nBestDefenseFailCount, nArenaPoint, nPrevArenaPoint, nBestArenaPoint,
         nBufferDefenseArenaPoint, nRanking, nPrevArenaRanking, nBestArenaRanking, nWeekRewardArenaPoint,
         nSeason, nMasterGradeRatio, nPrevMasterGradeRatio, nBestMasterGradeRatio, nArenaStar, LOCAL,
         _nArenaRankIndex, _findArenaRankReward)

void ArenaData::FindBaseData() {
    auto& ranks = DataStage_Arena_Rank_Reward::Instance();
    // The row is null when the table is absent or has none that fits. The index then becomes 0, so
    // it can be read without a check, but the row cannot.
    _findArenaRankReward = ranks ? ranks->GetRankPoint(nArenaPoint, nMasterGradeRatio) : nullptr;
    _nArenaRankIndex = _findArenaRankReward ? _findArenaRankReward->excelData.rank_index : 0;
}
