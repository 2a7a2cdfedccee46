#pragma once
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"

/// How a player stands in the arena: in this season, in the last one, and at best.
struct ArenaData : Record {
    int nAttackStage = 0;      // reached in the present list of opponents
    int nRemainResetTime = 0;  // until that list is made anew
    int nAttackSuccessCount = 0, nPrevAttackSuccessCount = 0, nBestAttackSuccessCount = 0;
    int nAttackFailCount = 0, nPrevAttackFailCount = 0, nBestAttackFailCount = 0;
    int nDefenseSuccessCount = 0, nPrevDefenseSuccessCount = 0, nBestDefenseSuccessCount = 0;
    int nDefenseFailCount = 0, nPrevDefenseFailCount = 0, nBestDefenseFailCount = 0;
    int nArenaPoint = 0, nPrevArenaPoint = 0, nBestArenaPoint = 0;
    int nBufferDefenseArenaPoint = 0;
    int nRanking = 0, nPrevArenaRanking = 0, nBestArenaRanking = 0;
    int nWeekRewardArenaPoint = 0;  // the points that the week's reward went by
    int nSeason = 0;
    /// The place among the masters, in thousandths: the best ranks ask for it beside the points.
    int nMasterGradeRatio = 1000, nPrevMasterGradeRatio = 1000, nBestMasterGradeRatio = 1000;
    int nArenaStar = 0;

    int _nArenaRankIndex = 0;
    Ptr<const DataStage_Arena_Rank_Reward::groupData> _findArenaRankReward;

    void FindBaseData() override;
};
