#pragma once
#include <array>
#include <string>

#include "data/hero/DataHero_HeroBase.h"
#include "state/Datas.h"

/// The player's snowball throws.
struct EventSnowData : Record {
    int nReward = 0;
    int nSeason = 0;
    int nElement = 0;
    int nScore = 0, nTotalScore = 0;
};

struct EventSnowRankingData : Record {
    int nNum = 0;  // of the row
    int nCSN = 0;
    int nRanking = 0;
    int nScore = 0;
    std::string sName;
    int nHeroIndex = 0;  // the hero that stands for the player
    int nPlayerExp = 0;

    Ptr<const DataHero_HeroBase::groupData> _heroBaseData;
    int _PlayerLevel = 0;

    void FindBaseData() override;
};

struct EventSnowRankingDatas : Record {
    std::vector<Ptr<EventSnowRankingData>> Datas;

    void Clear() { Datas.clear(); }
    /// A player who came twice stands once: with the later row, in the earlier place.
    void OnDecoded() override;
};

struct EventSnowRankingDataCollection : Record {
    enum eCategory { WorldRanking, GuildRanking, FriendRanking };

    int totalCount = 0;  // of all ranked players
    std::array<Ptr<EventSnowRankingDatas>, 3> Datas{New<EventSnowRankingDatas>(),
                                                    New<EventSnowRankingDatas>(),
                                                    New<EventSnowRankingDatas>()};  // by category

    Ptr<EventSnowRankingDatas> GetEventSnowRankingDatas(int nCategory) const;  // empty for an unknown one
    Ptr<EventSnowRankingData> GetEventSnowMyRankingData() const;               // among the friends, or empty
};
