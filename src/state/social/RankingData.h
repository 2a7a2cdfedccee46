#pragma once
#include <string>
#include <vector>

#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/OrderedMap.h"

/// One row of a ranking: of players or of guilds.
struct RankingData : Record {
    int nNum = 0;
    int nCSN = 0;
    int nGuildSN = 0;
    int nRanking = 0;
    int nScore = 0;
    int nFriendCnt = 0;
    int nWinCount = 0, nDefenseWinCount = 0;
    int nHeroIndex = 0;  // the hero shown beside it, or a guild's emblem
    std::string sName;
    int nPlayerExp = 0;
    std::string sGuildName;
    int nLoseCount = 0, nDrawCount = 0;
    int nSeason = 0, nSeasonStartTime = 0, nSeasonEndTime = 0;

    Ptr<const DataHero_HeroBase::groupData> _heroBaseData;
    int _PlayerLevel = 0;

    void FindBaseData() override;
};
struct RankingDatas : Record {
    std::vector<Ptr<RankingData>> Datas;
};

enum class RankType { RealTimeArena, GuildRaid };  // whose hall of honour

/// The rankings of the seasons that are over.
struct RealTimeArenaHallOfHonorData : Record {
    OrderedMap<int, Ptr<RankingDatas>> Datas;  // by season
};
