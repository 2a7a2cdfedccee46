#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

/// A stage of the guild's raid, as the server sends it.
struct GuildRaidData : Record {
    int nGuildSN = 0;
    int nStageIndex = 0;
    int nInfoBossIndex = 0;  // the boss in force: a row of DataGuildbossraid_Guildbossraid_Boss
    int nDamage = 0, nScore = 0, nIsClear = 0;
    int nSeason = 0, nStartTime = 0, nEndTime = 0;
    int nRefreshCnt = 0;
};

/// All of them, by stage, in the order in which the server sent them.
struct GuildRaidDatas : Record {
    OrderedMap<int, Ptr<GuildRaidData>> Datas;

    Ptr<GuildRaidData> GetData(int nStageIndex) const;  // empty when there is none
};
