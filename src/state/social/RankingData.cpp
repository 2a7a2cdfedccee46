/*
 * Completes a ranking row once its plain fields are set, adding the hero's table row and the
 * player's level.
 */
#include "state/social/RankingData.h"

#include "data/RowOf.h"
#include "engine/base/Describe.h"
#include "state/social/PlayerLevel.h"

DESCRIBE(RankingData, nNum, nCSN, nGuildSN, nRanking, nScore, nFriendCnt, nWinCount, nDefenseWinCount,
         nHeroIndex, sName, nPlayerExp, sGuildName, nLoseCount, nDrawCount, nSeason, nSeasonStartTime,
         nSeasonEndTime, LOCAL, _heroBaseData, _PlayerLevel)
DESCRIBE(RankingDatas, Datas)
DESCRIBE(RealTimeArenaHallOfHonorData, Datas)

void RankingData::FindBaseData() {
    constexpr int FIRST_HERO = 1001;
    // A guild's emblem such as 101 stays below the limit and gets no hero.
    _heroBaseData = nHeroIndex >= FIRST_HERO ? RowOf<DataHero_HeroBase>(nHeroIndex) : nullptr;
    _PlayerLevel = PlayerLevelOf(nPlayerExp);
}
