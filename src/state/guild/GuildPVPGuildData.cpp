/*
 * Describes a guild's search for an enemy, its side of a war and a list of such sides to the
 * shared Record code. Reward status and result are wrapped in Byte, while nGetScore stands behind
 * LOCAL because it never travels.
 */
#include "state/guild/GuildPVPGuildData.h"

#include "engine/base/Describe.h"

DESCRIBE(GuildPVPMatchData, nGuildSN, nGuildWarKey, nGuildWarLadderPoint, nGuildWarEnterUsercount,
         tCreateTime, nMinGuildWarLadderPoint, nMaxGuildWarLadderPoint, nLastMatchGuildSN, nLastMatchGuildSN2,
         nCancelTime)
DESCRIBE(GuildPVPGuildData, nSN, nGuildSN, nGuildWarKey, sGuildName, nOtherGuildSN, nOtherGuildWarKey,
         sOtherGuildName, nEnterUserCount, tStartTime, nTotalAttackCount, nTotalGetScore, nRewardBuffer,
         nGetConquestStarCount, Byte(eRewardStatus), nGuildPVPScore, Byte(eGuildPVPResult), nGuildEmblemType,
         nOtherUserGuildEmblemType, sGuildMasterName, nGuildPVPRanking, nGetGuildPVPScore, LOCAL, nGetScore)
DESCRIBE(GuildPVPGuildDatas, Datas)
