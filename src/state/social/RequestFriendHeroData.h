#pragma once
#include "data/hero/DataHero_HeroBase.h"
#include "state/Datas.h"
#include "state/hero/HeroData.h"

/// Another player's hero that can be taken along into a stage.
struct RequestFriendHeroData : Record {
    int nCSN = 0;
    int nBotIndex = 0;
    int nIsFriend = 0, nIsFriendBot = 0;
    int FriendHelpTime = 0;  // when it helped last
    int nUse = 0;
    std::string Name;
    Ptr<HeroData> sHeroData = New<HeroData>();

    Ptr<const DataHero_HeroBase::groupData> heroBaseData;

    void FindBaseData() override;
};
struct RequestFriendHeroDatas : Record {
    std::vector<Ptr<RequestFriendHeroData>> Datas;

    Ptr<RequestFriendHeroData> GetData(int key) const {
        return FirstWith(Datas, &RequestFriendHeroData::nCSN, key);
    }
    void SetUseData(const Ptr<RequestFriendHeroData>& sData);  // marks that player's hero as used
};

/// How often a friend has helped.
struct RequestFriendHeroUseData : Record {
    int FriendCSN = 0;
    int UseFriend = 0;
};
struct RequestFriendHeroUseDatas
    : KeyedDatas<RequestFriendHeroUseData, &RequestFriendHeroUseData::FriendCSN> {
    int GetData(int key) const { return NumberAt(key, &RequestFriendHeroUseData::UseFriend); }
};
