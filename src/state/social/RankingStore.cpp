/*
 * Defines the shared holders of all the rankings that the header declares, without logic of its
 * own. The header only forward-declares the record types, so their definitions are brought in
 * here.
 */
#include "state/social/RankingStore.h"

#include "state/social/RankingData.h"

namespace UserData {

UserRecord<RankingDatas> lTowerHardRankingData;
UserRecord<RankingData> sMyTowerHardRankingData;
UserValue<int> nTowerHardTotalRankingCount;
UserRecord<RankingDatas> lLabylinthRankingData;

UserRecord<RankingDatas> lWorldRankingData, lPrevWorldRankingData, lMyRankingData;
StoredRecord<RankingDatas> lRealTimeArenaRankingData;
StoredRecord<RankingData> sMyRealTimeArenaRankingData;
StoredRecord<RealTimeArenaHallOfHonorData> lRealTimeArenaHallOfHonorData;

UserRecord<RankingDatas> lGuildWorldRankingData, lGuildDungeonWorldRankingData, lGuildPVPRankingData;
UserRecord<RankingDatas> dGuildRaidRankingData, dGuildRaidMemberRankingData;
UserRecord<RankingData> dGuildRaidMyRankingData;
// Shares the real-time arena's type, since both are rankings kept by season.
UserRecord<RealTimeArenaHallOfHonorData> lGuildRaidHallOfHonorData;

}  // namespace UserData
