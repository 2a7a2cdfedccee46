/*
 * Describes the raid stages, looks one up by its index, and lists the bosses of the player's own
 * guild.
 */
#include "state/GuildRaidData.h"

#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "engine/base/Describe.h"
#include "state/UserData.h"

DESCRIBE(GuildRaidData, nGuildSN, nStageIndex, nInfoBossIndex, nDamage, nScore, nIsClear, nSeason, nStartTime,
         nEndTime, nRefreshCnt)
DESCRIBE(GuildRaidDatas, Datas)

Ptr<GuildRaidData> GuildRaidDatas::GetData(int nStageIndex) const {
    auto* found = Datas.Find(nStageIndex);
    return found ? *found : nullptr;
}

std::vector<std::pair<int, int>> GuildRaidBosses() {
    std::vector<std::pair<int, int>> bosses;
    // Gives pairs of stage and boss in the map's order; the list is built anew on each call, so
    // later replies do not change it.
    for (auto& [stage, data] : UserData::dMyGuildRaidDatas->Datas)
        bosses.emplace_back(stage, data->nInfoBossIndex);
    return bosses;
}
