#pragma once
#include "state/Stored.h"

struct RankingData;
struct RankingDatas;
struct RealTimeArenaHallOfHonorData;

/// The rankings of all modes, as they were fetched last.
namespace UserData {

extern UserRecord<RankingDatas> lTowerHardRankingData;
extern UserRecord<RankingData> sMyTowerHardRankingData;
extern UserValue<int> nTowerHardTotalRankingCount;
extern UserRecord<RankingDatas> lLabylinthRankingData;

/// Of the arena: the best, those of the last season, and those around the player.
extern UserRecord<RankingDatas> lWorldRankingData, lPrevWorldRankingData, lMyRankingData;
extern StoredRecord<RankingDatas> lRealTimeArenaRankingData;
extern StoredRecord<RankingData> sMyRealTimeArenaRankingData;
extern StoredRecord<RealTimeArenaHallOfHonorData> lRealTimeArenaHallOfHonorData;

extern UserRecord<RankingDatas> lGuildWorldRankingData, lGuildDungeonWorldRankingData, lGuildPVPRankingData;
extern UserRecord<RankingDatas> dGuildRaidRankingData, dGuildRaidMemberRankingData;
extern UserRecord<RankingData> dGuildRaidMyRankingData;
extern UserRecord<RealTimeArenaHallOfHonorData> lGuildRaidHallOfHonorData;

}  // namespace UserData
