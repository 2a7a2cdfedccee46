#pragma once
#include "state/Datas.h"

/// How often one hero was in the teams that cleared a stage.
struct StageClearHeroDeckStatsData : Record {
    int nHeroID = 0;
    int nCount = 0;
    int nRank = 0;
};

struct StageClearHeroDeckStatsDatas
    : KeyedDatas<StageClearHeroDeckStatsData, &StageClearHeroDeckStatsData::nHeroID> {
    /// A tower's stages count anew every month: their key is the stage plus (month + 1) times this.
    static constexpr int MONTH_STEP = 1'000'000;

    int nStageIndex = 0;         // that key
    int nTopRankTotalCount = 0;  // of how many teams
};

/// The statistics that were fetched since the login.
struct StageClearStatStageDatas
    : KeyedDatas<StageClearHeroDeckStatsDatas, &StageClearHeroDeckStatsDatas::nStageIndex> {};
