/*
 * Names the fields of a player's standing in the real-time arena for the record's description.
 */
#include "state/arena/RealTimePVPData.h"

#include "engine/base/Describe.h"

DESCRIBE(RealTimePVPData, nCSN, sName, nPlayerExp, nDefenderHeroID, nDefenderHeroCostume, nArenaPoint,
         nWinCount, nLoseCount, nDrawCount, nSeason, nSeasonStartTime, nSeasonEndTime, nBestRanking,
         nBestPoint, nUpdateType, nMatchingCount, nMatchingWaitTime)
