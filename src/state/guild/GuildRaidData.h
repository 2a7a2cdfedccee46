#pragma once
#include "state/Datas.h"

/// A stage of the guild's raid, as the server sends it.
struct GuildRaidData : Record {
    int nGuildSN = 0;
    int nStageIndex = 0;
    int nInfoBossIndex = 0;  // the boss in force: a row of DataGuildbossraid_Guildbossraid_Boss
    int nDamage = 0, nScore = 0, nIsClear = 0;
    int nSeason = 0, nStartTime = 0, nEndTime = 0;
    int nRefreshCnt = 0;
};
struct GuildRaidDatas : KeyedDatas<GuildRaidData, &GuildRaidData::nStageIndex> {
    int GetRefreshCount() const;  // as the first stage has it
};

/// A kind of hero that has fought in the raid, and may not again.
struct GuildRaidDeckUseData : Record {
    int nHeroID = 0;
    int UseCount = 0;
};
struct GuildRaidDeckUseDatas : KeyedDatas<GuildRaidDeckUseData, &GuildRaidDeckUseData::nHeroID> {
    int GetData(int key) const { return NumberAt(key, &GuildRaidDeckUseData::UseCount); }
};

/// What the player has done on one stage of the raid.
struct GuildRaidEnterUserData : Record {
    int nCSN = 0;
    int nGuildSN = 0;
    int nStageIndex = 0;
    int nAttackCount = 0;  // each takes a ticket
    int nScore = 0;
    int nEnterCount = 0;
    int nSeason = 0;
};
struct GuildRaidEnterUserDatas : KeyedDatas<GuildRaidEnterUserData, &GuildRaidEnterUserData::nStageIndex> {
    Ptr<GuildRaidEnterUserData> GetData(int nStageIndex) const {  // under whichever key it came
        return FirstWith(Datas, &GuildRaidEnterUserData::nStageIndex, nStageIndex);
    }
    int GetAttackCount() const;  // on all stages
};
