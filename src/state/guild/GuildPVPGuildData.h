#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"
#include "state/stage/GameResult.h"

/// A guild's search for an enemy. Times are GMT seconds.
struct GuildPVPMatchData : Record {
    int nGuildSN = 0;
    int nGuildWarKey = 0;
    int nGuildWarLadderPoint = 0;
    int nGuildWarEnterUsercount = 0;
    int tCreateTime = 0;
    int nMinGuildWarLadderPoint = 0, nMaxGuildWarLadderPoint = 0;  // of those that would do
    int nLastMatchGuildSN = 0, nLastMatchGuildSN2 = 0;
    int nCancelTime = 0;
};

enum class _tagGUILDPVPREWARDSTATUS { READY, HERO_DECK_FIX, END_REWARD };

/// One guild's side of a war.
struct GuildPVPGuildData : Record {
    int nSN = 0;
    int nGuildSN = 0;  // below 1: there is no war
    int nGuildWarKey = 0;
    std::string sGuildName;
    int nOtherGuildSN = 0;
    int nOtherGuildWarKey = 0;
    std::string sOtherGuildName;
    int nEnterUserCount = 0;
    int tStartTime = 0;  // GMT seconds; all phases count from here. Below 1: no enemy yet
    int nTotalAttackCount = 0;
    int nTotalGetScore = 0;
    int nGetScore = 0;  // as the war's lobby has worked it out; never travels
    int nRewardBuffer = 0;
    int nGetConquestStarCount = 0;
    _tagGUILDPVPREWARDSTATUS eRewardStatus = _tagGUILDPVPREWARDSTATUS::READY;
    int nGuildPVPScore = 0;
    _tagGAME_RESULT_TYPE eGuildPVPResult = _tagGAME_RESULT_TYPE::DRAW;
    int nGuildEmblemType = 101, nOtherUserGuildEmblemType = 0;
    std::string sGuildMasterName;
    int nGuildPVPRanking = 0;
    int nGetGuildPVPScore = 0;  // won in this war

    /// Whether the two are the sides of one war.
    bool IsMutualMatch(const GuildPVPGuildData& other) const {
        return nOtherGuildSN >= 1 && other.nOtherGuildSN == nGuildSN &&
               other.nOtherGuildWarKey == nGuildWarKey;
    }
};
struct GuildPVPGuildDatas : Record {
    std::vector<Ptr<GuildPVPGuildData>> Datas;
};
