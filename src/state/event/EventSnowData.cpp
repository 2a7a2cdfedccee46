/*
 * Describes the snowball records and completes the ranking rows with what is not sent. A row gets
 * its hero's data and a player level, a list drops repeated players, and the collection hands out
 * a list by category or the player's own row.
 */
#include "state/event/EventSnowData.h"

#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Describe.h"
#include "state/UserData.h"

DESCRIBE(EventSnowData, nReward, nSeason, nElement, nScore, nTotalScore)
DESCRIBE(EventSnowRankingData, nNum, nCSN, nRanking, nScore, sName, nHeroIndex, nPlayerExp, LOCAL,
         _heroBaseData, _PlayerLevel)
DESCRIBE(EventSnowRankingDatas, Datas)
DESCRIBE(EventSnowRankingDataCollection, totalCount, Datas)

void EventSnowRankingData::FindBaseData() {
    constexpr int FIRST_HERO = 1001;
    auto& heroes = DataHero_HeroBase::Instance();
    _heroBaseData = heroes && nHeroIndex >= FIRST_HERO ? heroes->GetResource(nHeroIndex) : nullptr;

    auto& levels = DataMain_PlayerLv::Instance();
    auto level = levels && nPlayerExp > 0 ? levels->GetResourceByPlayerExp(nPlayerExp) : nullptr;
    // Without the table, without experience or without a matching row the player counts as level
    // 1.
    _PlayerLevel = level ? level->excelData.Level : 1;
}

void EventSnowRankingDatas::OnDecoded() {
    OrderedMap<int, Ptr<EventSnowRankingData>> byPlayer;
    // Rows of players 7, 9, 7 come out as the third row, then the second.
    for (auto& row : Datas) byPlayer.Set(row->nCSN, row);
    Datas.clear();
    for (auto& [player, row] : byPlayer) Datas.push_back(row);
}

Ptr<EventSnowRankingDatas> EventSnowRankingDataCollection::GetEventSnowRankingDatas(int nCategory) const {
    return nCategory >= WorldRanking && nCategory <= FriendRanking ? Datas[nCategory] : nullptr;
}

Ptr<EventSnowRankingData> EventSnowRankingDataCollection::GetEventSnowMyRankingData() const {
    return FirstWith(Datas[FriendRanking]->Datas, &EventSnowRankingData::nCSN, UserData::CSN);
}
