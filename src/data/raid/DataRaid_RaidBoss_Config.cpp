/*
 * Looks up a tuning number by name and stage, from five columns gathered into listConfig.
 */
#include "data/raid/DataRaid_RaidBoss_Config.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataRaid_RaidBoss_Config, raidboss_indexkey, raidboss_config_1, raidboss_config_2,
         raidboss_config_3, raidboss_config_4, raidboss_config_5)
}

TABLE(DataRaid_RaidBoss_Config)
    .Key("raidboss_indexkey")
    .List(&groupData::listConfig, "raidboss_config_{1-5}");

double DataRaid_RaidBoss_Config::GetResource(std::string_view nKeyNo, int nStageNum) {
    auto row = ItemData__BaseRes::GetResource(nKeyNo);
    // Stage 0 is the first column. A missing row, a negative stage and one past the list all give
    // 0, just like a stored 0.
    bool isThere = row && nStageNum >= 0 && nStageNum < static_cast<int>(row->listConfig.size());
    return isThere ? row->listConfig[static_cast<size_t>(nStageNum)] : 0;
}
