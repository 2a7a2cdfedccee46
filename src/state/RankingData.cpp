/*
 * Describes a ranking row, with fields for player and guild alike, and two collections that each
 * hold Datas.
 */
#include "state/RankingData.h"

#include "engine/base/Describe.h"

DESCRIBE(RankingData, nNum, nCSN, nGuildSN, nRanking, nScore, nFriendCnt, nWinCount, nDefenseWinCount,
         nHeroIndex, sName, nPlayerExp, sGuildName, nLoseCount, nDrawCount, nSeason, nSeasonStartTime,
         nSeasonEndTime)
DESCRIBE(RankingDatas, Datas)
DESCRIBE(RealTimeArenaHallOfHonorData, Datas)
