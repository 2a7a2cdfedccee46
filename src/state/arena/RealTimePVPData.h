#pragma once
#include <string>

#include "engine/base/Record.h"

/// How a player stands in the real-time arena.
struct RealTimePVPData : Record {
    static constexpr int SEASON_HAS_BEGUN = 2;  // as an nUpdateType: the player is to be told so

    int nCSN = 0;
    std::string sName;
    int nPlayerExp = 0;
    int nDefenderHeroID = 0, nDefenderHeroCostume = 0;  // the hero that stands for the player
    int nArenaPoint = 0;
    int nWinCount = 0, nLoseCount = 0, nDrawCount = 0;
    int nSeason = 0, nSeasonStartTime = 0, nSeasonEndTime = 0;
    int nBestRanking = 0, nBestPoint = 0;
    int nUpdateType = 0;
    int nMatchingCount = 0, nMatchingWaitTime = 0;
};
