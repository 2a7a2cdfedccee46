#pragma once
#include <string>

#include "state/Datas.h"

/// A player who is proposed, or was found by name.
struct OtherUserData : Record {
    int CSN = 0;
    int FriendCount = 0;
    int DefenderHeroHSN = 0, DefenderHeroID = 0, DefenderHeroCostume = 0;  // the hero that stands for them
    int PlayerExp = 0;
    int LoginDate = 0;
    std::string Name;
    int GuildSN = 0, GuildEmblemType = 0;
    std::string GuildName;
    int GuildCoolTime = 0;
    int ArenaPoint = 0;
};
struct OtherUserDatas : KeyedDatas<OtherUserData, &OtherUserData::CSN> {
    void DeleteData(int key) { Datas.Remove(key); }
};

/// One number about another player.
struct OtherUserCommonValueData : Record {
    int nOtherCSN = 0;
    int nValue = 0;
};
struct OtherUserCommonValueDatas
    : KeyedDatas<OtherUserCommonValueData, &OtherUserCommonValueData::nOtherCSN> {
    int GetData(int key) const { return NumberAt(key, &OtherUserCommonValueData::nValue); }
};
