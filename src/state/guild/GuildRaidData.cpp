/*
 * Describes the records of the guild raid and draws a few figures from them: the refresh count,
 * the attacks made on all stages together, and the boss of each stage in the player's stored raid.
 */
#include "state/guild/GuildRaidData.h"

#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "engine/base/Describe.h"
#include "state/guild/GuildStore.h"

DESCRIBE(GuildRaidData, nGuildSN, nStageIndex, nInfoBossIndex, nDamage, nScore, nIsClear, nSeason, nStartTime,
         nEndTime, nRefreshCnt)
DESCRIBE(GuildRaidDatas, Datas)
DESCRIBE(GuildRaidDeckUseData, nHeroID, UseCount)
DESCRIBE(GuildRaidDeckUseDatas, Datas)
DESCRIBE(GuildRaidEnterUserData, nCSN, nGuildSN, nStageIndex, nAttackCount, nScore, nEnterCount, nSeason)
DESCRIBE(GuildRaidEnterUserDatas, Datas)

int GuildRaidDatas::GetRefreshCount() const {
    // The check for an empty list must come first, as begin() may not be dereferenced then.
    return Datas.Count() > 0 ? Datas.begin()->second->nRefreshCnt : 0;
}

int GuildRaidEnterUserDatas::GetAttackCount() const {
    int sum = 0;
    for (auto& [stage, entry] : Datas) sum += entry->nAttackCount;
    return sum;
}

// Pairs of stage key and boss index, in the order of the stored stages; empty while no raid data
// is there.
std::vector<std::pair<int, int>> GuildRaidBosses() {
    std::vector<std::pair<int, int>> bosses;
    for (auto& [stage, data] : UserData::dMyGuildRaidDatas->Datas)
        bosses.emplace_back(stage, data->nInfoBossIndex);
    return bosses;
}
